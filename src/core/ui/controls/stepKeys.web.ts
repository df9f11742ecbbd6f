import type { KeyboardEvent } from 'react';
import type { ViewProps } from 'react-native';

const steps: Record<string, 1 | -1 | undefined> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Lets keyboard users change a draggable value with the arrow keys. */
export const stepKeys = (step: (by: 1 | -1) => void) =>
  ({
    tabIndex: 0,
    onKeyDown(event: KeyboardEvent) {
      const by = steps[event.key];
      if (!by) return;
      event.preventDefault();
      step(by);
    },
  }) as ViewProps;
