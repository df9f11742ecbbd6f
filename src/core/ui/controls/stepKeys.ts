import type { ViewProps } from 'react-native';

/** Lets screen reader users change a draggable value with the increment and decrement actions. */
export const stepKeys = (step: (by: 1 | -1) => void): ViewProps => ({
  accessible: true,
  accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
  onAccessibilityAction: ({ nativeEvent }) => step(nativeEvent.actionName === 'increment' ? 1 : -1),
});
