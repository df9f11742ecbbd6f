import type { ScrollViewProps } from 'react-native';

/** Scroll view props that dismiss the keyboard on drag. */
export const dismissOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> = {
  keyboardDismissMode: 'on-drag',
};
