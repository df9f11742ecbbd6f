import { NavigationContext } from '@react-navigation/core';
import { use } from 'react';

/**
 * Asks whether the component's screen is the one in front. News on the event bus reach the screens below it, too.
 * Outside of any screen, the answer is yes.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}
