import Play from 'lucide-react-native/icons/play';
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { ButtonSize } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';

interface PlayButtonProps {
  isShow?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** A play icon for a video's thumbnail. Taps pass through it. */
export function PlayButton({ isShow = false, size = ButtonSize.xs, style }: PlayButtonProps) {
  const { color } = useTheme();
  if (!isShow) return null;
  return (
    <View aria-hidden pointerEvents="none" style={style}>
      {/* The outline keeps it visible on white pictures. */}
      <Play size={size} color="rgba(0,0,0,0.4)" strokeWidth={1} fill={color.background.primary} />
    </View>
  );
}
