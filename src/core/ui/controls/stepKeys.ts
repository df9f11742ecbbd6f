import type { ViewProps } from 'react-native';

/** Lets those who can't drag change a value step by step: here by the screen reader's own gestures. */
export const stepKeys = (step: (by: 1 | -1) => void): ViewProps => ({
  accessible: true,
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1),
});
