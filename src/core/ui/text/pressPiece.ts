import type { TextProps } from 'react-native';

/** Makes a part of a text something to tap. */
export const pressPiece = (onPress: () => void, onLongPress?: () => void): TextProps => ({
  onPress,
  onLongPress,
  accessibilityRole: 'link',
});
