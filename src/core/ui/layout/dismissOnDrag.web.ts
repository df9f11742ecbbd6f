import { Keyboard } from 'react-native';
import type { ScrollViewProps } from 'react-native';

/**
 * In react-native-web, "on-drag" fires on any scroll, including the browser scrolling a focused field into view, which
 * would blur the field immediately.
 */
export const dismissOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> = {
  onTouchMove({ target }) {
    if ((target as unknown) !== document.activeElement) Keyboard.dismiss();
  },
};
