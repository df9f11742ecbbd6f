import type { KeyboardEvent } from 'react';

/** Makes the space bar activate checkboxes, switches and tabs: react-native-web only does that for buttons. */
export const spaceKey = (press?: () => void): object | undefined =>
  press && {
    onKeyDownCapture(event: KeyboardEvent) {
      if (event.key !== ' ' || event.target !== event.currentTarget) return;
      event.preventDefault();
      if (!event.repeat) press();
    },
  };
