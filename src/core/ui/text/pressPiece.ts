import type { TextProps } from 'react-native';

/** Props that make a nested text pressable. */
export const pressPiece = (onPress: () => void, onLongPress?: () => void): TextProps => ({
  onPress,
  onLongPress,
  accessibilityRole: 'link',
});
