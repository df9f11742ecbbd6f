import { View, type ViewProps } from 'react-native';
import { useOptionsGestures } from '@/features/messages/hooks/useOptionsGestures';

/** Wraps a chat's row or card, so that the right mouse button and the menu key do what a long press does. */
export function OptionsArea({ onOpen, ...props }: ViewProps & { onOpen?: () => void }) {
  const { gestures } = useOptionsGestures(onOpen);
  return <View {...props} {...gestures} />;
}
