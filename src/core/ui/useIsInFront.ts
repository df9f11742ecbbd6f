import { NavigationContext } from '@react-navigation/core';
import { use, useCallback, useSyncExternalStore } from 'react';

/**
 * Returns a function that checks whether the component's screen is focused; true outside any screen. Use it in event
 * bus listeners, which also fire on covered screens.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}

/** The same as a value that is kept current. Unlike `useIsFocused` it also works outside any screen, as in a modal. */
export function useIsScreenInFront(): boolean {
  const navigation = use(NavigationContext);
  const follow = useCallback(
    (change: () => void) => {
      const stops = [navigation?.addListener('focus', change), navigation?.addListener('blur', change)];
      return () => stops.forEach(stop => stop?.());
    },
    [navigation],
  );
  return useSyncExternalStore(follow, () => navigation?.isFocused() ?? true);
}
