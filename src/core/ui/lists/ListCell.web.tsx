import { useLayoutEffect, useRef, type Ref } from 'react';
import { View, type ViewProps } from 'react-native';

/**
 * A browser reports a row's size a moment later. By then the row may have gone or show another item, and the list throws
 * an error at a size for a row that it no longer has.
 */
export function ListCell({ onLayout, ...props }: ViewProps & { ref?: Ref<View> }) {
  const listener = useRef<typeof onLayout>(undefined);
  useLayoutEffect(() => {
    listener.current = onLayout;
    return () => void (listener.current = undefined);
  }, [onLayout]);
  return <View {...props} onLayout={event => listener.current?.(event)} />;
}
