import { Keyboard } from 'react-native';
import type { ScrollViewProps } from 'react-native';

/**
 * The platform's own "on-drag" takes any scrolling for a drag, also that by which the browser brings the focused field
 * into view: the field would lose the focus as soon as it has it.
 */
export const dismissOnDrag: Pick<ScrollViewProps, 'keyboardDismissMode' | 'onTouchMove'> = {
  onTouchMove({ target }) {
    if ((target as unknown) !== document.activeElement) Keyboard.dismiss();
  },
};
