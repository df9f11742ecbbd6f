import { NavigationContext } from '@react-navigation/core';
import { use } from 'react';

/**
 * Returns a function that checks whether the component's screen is focused; true outside any screen. Use it in event
 * bus listeners, which also fire on covered screens.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}
