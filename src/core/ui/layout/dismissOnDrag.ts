import type { ScrollViewProps } from 'react-native';

/** For what scrolls: a finger that drags it puts the keyboard away. */
export const dismissOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> = {
  keyboardDismissMode: 'on-drag',
};
