/** Code that is not part of the start. It runs when it is first needed; a browser has to download it first. */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { fetchLaterScript, reloadIfReplaced } from '@/core/platform/laterScript';

/** A function around an `import()`. */
export type Load<T> = () => Promise<T>;

interface LoadState<T> {
  value?: T;
  hasFailed?: boolean;
}

let onArrival: () => void;

/** Resolves the first time that the shared script has been downloaded, whoever asked for it. */
export const laterScriptArrived = new Promise<void>(resolve => (onArrival = resolve));

const pieces = new Set<() => Promise<unknown>>();

function piece<T>(importIt: Load<T>) {
  const state = createStore<LoadState<T>>(() => ({}));

  /** After a failure, the next call tries again. */
  async function load(): Promise<T> {
    const known = state.getState();
    if (known.value !== undefined) return known.value;
    if (known.hasFailed) state.setState({}, true);
    try {
      const value = await importIt();
      state.setState({ value }, true);
      return value;
    } catch (error) {
      state.setState({ hasFailed: true });
      throw error;
    }
  }

  /** While the code is only being preloaded, a reload would interrupt whatever the person is doing. */
  const loadForUse = () =>
    load().catch(error => {
      reloadIfReplaced();
      throw error;
    });

  pieces.add(load);
  return { state, load: loadForUse };
}

export interface LaterCode<T> {
  state: Pick<StoreApi<LoadState<T>>, 'getState' | 'getInitialState' | 'subscribe'>;
  load: Load<T>;
}

/** Use this rather than a bare `import()`: it downloads the shared script first, and is preloaded for use offline. */
export const laterCode = <T>(importIt: Load<T>): LaterCode<T> =>
  piece(async () => {
    await fetchLaterScript();
    onArrival();
    return importIt();
  });

/** For the files in `core/navigation/firstScreens.ts`. Each has a script of its own, and needs no shared one. */
export const firstScreenCode = <T>(importIt: Load<T>): LaterCode<T> => piece(importIt);

/**
 * Loads every piece, also those that loaded pieces declare, with `pause` before each. Rejects if any of them failed.
 */
export async function preloadLaterCode(pause: () => Promise<unknown>) {
  const errors: unknown[] = [];
  for (const load of pieces) {
    await pause();
    await load().catch(error => errors.push(error));
  }
  if (errors.length > 0) throw errors[0];
}
