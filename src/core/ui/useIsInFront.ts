import { NavigationContext } from '@react-navigation/core';
import { createContext, use, useCallback, useSyncExternalStore } from 'react';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';

/**
 * Returns a function that checks whether the component's screen is focused; true outside any screen. Use it in event
 * bus listeners, which also fire on covered screens.
 */
export function useIsInFront() {
  const navigation = use(NavigationContext);
  return () => navigation?.isFocused() ?? true;
}

/** False for what stands on a hidden page of a screen, which stays mounted. */
export const PageInView = createContext(true);

/**
 * Whether the component can be seen, as a value that is kept current. Unlike `useIsFocused` it also works outside any
 * screen, as in a modal, and it knows of hidden pages.
 */
export function useIsInView(): boolean {
  const isPageInView = use(PageInView);
  const navigation = use(NavigationContext);
  const follow = useCallback(
    (change: () => void) => {
      const stops = [navigation?.addListener('focus', change), navigation?.addListener('blur', change)];
      return () => stops.forEach(stop => stop?.());
    },
    [navigation],
  );
  const isFocused = useSyncExternalStore(follow, () => navigation?.isFocused() ?? true);
  return isPageInView && isFocused;
}

/** Whether the person can see the component now: it is in view, and the app isn't in the background. */
export function useIsLooking(): boolean {
  const isInView = useIsInView();
  return useAppState() === AppStateType.ACTIVE && isInView;
}
