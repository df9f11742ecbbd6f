import { useState } from 'react';
import { navigationRef, routersRef } from '@/core/navigation/navigation';
import type { ScreenName } from '@/core/navigation/screenConstant';
import { interactions } from '@/core/platform/interactions';
import { useDidMount } from '../hooks/useDidMount';
import { wait } from '../timing';

/** Removes screens from the stack so that going back skips them, such as the form that led here. */
export function useClearScreen(names: readonly ScreenName[]) {
  const isLeft = (route: { name: string }) => !names.includes(route.name as ScreenName);
  const [isNeeded] = useState(() => routersRef.current?.some(route => !isLeft(route)) ?? false);

  async function clear() {
    // Let the new screen finish opening first.
    await wait(200);
    const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
    const routes = state?.routes.filter(isLeft);
    if (state && routes?.length) navigationRef.resetRoot({ ...state, routes, index: routes.length - 1 });
  }

  useDidMount(() => (isNeeded ? interactions.runAfter(() => void clear()) : undefined));
}
