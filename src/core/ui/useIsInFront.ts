import { use } from 'react';
import { NavigationContext } from '@react-navigation/core';

/**
 * Asks whether the component's screen is the one in front. News on the event bus reach the screens below it, too.
 * Outside of any screen, the answer is yes.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}
