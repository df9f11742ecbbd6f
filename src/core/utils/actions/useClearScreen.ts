import { useState } from 'react';
import { navigationRef, routersRef } from '@/core/navigation/navigation';
import type { ScreenName } from '@/core/navigation/screenConstant';
import { interactions } from '@/core/platform/interactions';
import { useDidMount } from '../hooks/useDidMount';
import { wait } from '../timing';

/** Removes screens from the stack so that going back skips them, such as the form that led here. */
export function useClearScreen(names: readonly ScreenName[]) {
  const [passed] = useState(() =>
    (routersRef.current ?? []).filter(({ name }) => names.includes(name as ScreenName)).map(({ key }) => key),
  );

  function clear() {
    const state = navigationRef.isReady() ? navigationRef.getRootState() : undefined;
    // Somebody quick may have opened one of these screens again, which must stay.
    const routes = state?.routes.filter(route => !passed.includes(route.key));
    if (state && routes?.length && routes.length < state.routes.length) {
      navigationRef.resetRoot({ ...state, routes, index: routes.length - 1 });
    }
  }

  useDidMount(() => {
    if (passed.length === 0) return undefined;
    // Let the new screen finish opening first.
    const callOff = interactions.runAfter(() => void wait(200).then(clear));
    // Whoever goes back before that would land on one of them.
    return () => {
      callOff();
      clear();
    };
  });
}
