import { useState, useSyncExternalStore } from 'react';

interface Store<State> {
  getState(): State;
  subscribe(listener: () => void): () => void;
}

/**
 * Builds a snapshot getter that tracks which fields a component reads, and returns a new object only when one of them
 * changes.
 */
function watchReadFields<State extends object>({ getState }: Store<State>) {
  const read = new Map<keyof State, unknown>();
  const viewOf = () =>
    Object.defineProperties(
      {},
      Object.fromEntries(
        (Object.keys(getState()) as (keyof State)[]).map(field => {
          const get = () => {
            const value = getState()[field];
            read.set(field, value);
            return value;
          };
          return [field, { get, enumerable: true }];
        }),
      ),
    ) as State;
  let view = viewOf();
  return () => {
    const state = getState();
    if ([...read].some(([field, value]) => state[field] !== value)) {
      read.clear();
      view = viewOf();
    }
    return view;
  };
}

/** A store's state. The component re-renders only when a field that it has read changes. */
export function useReadFields<State extends object>(store: Store<State>): State {
  const [current] = useState(() => watchReadFields(store));
  return useSyncExternalStore(store.subscribe, current, current);
}
