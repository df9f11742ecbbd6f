import type { KeyboardEvent } from 'react';
import type { ViewProps } from 'react-native';

const steps: Record<string, 1 | -1 | undefined> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Lets those who can't drag change a value step by step: here by the arrow keys. */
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
