import type { KeyboardEvent } from 'react';

/** People press boxes, switches and tabs with the space bar; the platform lets only buttons be pressed so. */
export const spaceKey = (press?: () => void): object | undefined =>
  press && {
    onKeyDownCapture(event: KeyboardEvent) {
      if (event.key !== ' ' || event.target !== event.currentTarget) return;
      event.preventDefault();
      if (!event.repeat) press();
    },
  };
