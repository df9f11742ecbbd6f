/*
 * Loads a list on mount and on each refresh, and derives the screen state from what has been
 * stored.
 */
import { useRef, useState } from 'react';
import { asFailure } from '@/core/network/failure';
import { ScreenStateType, type ScreenState } from '@/core/ui/lists/screenStates';
import { showError } from '@/core/utils/feedback';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';

/** A list that the server gives whole. Only the newest request's answer counts, and a failure keeps what is shown. */
export function useWholeList<Item>(load: () => Promise<readonly Item[]>) {
  // With neither field set the first load is still open. Items take precedence over a message.
  const [{ items, message }, setState] = useState<{ items?: readonly Item[]; message?: string }>({});
  const asked = useRef(0);

  async function refresh() {
    // Of two overlapping calls, 1 and 2, only call 2 may store its result or show its error.
    const question = ++asked.current;
    const isNewest = () => question === asked.current;
    try {
      const loaded = await load();
      if (isNewest()) setState({ items: loaded });
    } catch (error) {
      if (!isNewest()) return;
      const failure = asFailure(error);
      showError(failure.message);
      // The error takes over the screen only if no list was ever loaded.
      setState(before => (before.items ? before : { message: failure.message }));
    }
  }
  useEffectFetchApi(refresh);

  const screenState: ScreenState = items
    ? { type: ScreenStateType.CONTENT }
    : message === undefined
      ? { type: ScreenStateType.LOADING }
      : { type: ScreenStateType.ERROR, message };
  return { items: items ?? [], screenState, refresh };
}
