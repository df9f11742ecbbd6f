import { useState, useSyncExternalStore } from 'react';
import { chatStore, getChatStore } from '../data/store/chatStore';

type Store = ReturnType<typeof getChatStore>;
type Field = keyof Store;

/**
 * Builds a snapshot getter that tracks which fields a component reads, and returns a new object only when one of them
 * changes.
 */
function watchReadFields() {
  const read = new Map<Field, unknown>();
  const viewOf = (): Store =>
    Object.defineProperties(
      {},
      Object.fromEntries(
        (Object.keys(getChatStore()) as Field[]).map(field => {
          const get = () => {
            const value = getChatStore()[field];
            read.set(field, value);
            return value;
          };
          return [field, { get, enumerable: true }];
        }),
      ),
    ) as Store;
  let view = viewOf();
  return () => {
    const store = getChatStore();
    if ([...read].some(([field, value]) => store[field] !== value)) {
      read.clear();
      view = viewOf();
    }
    return view;
  };
}

/** The chat store for components. A component re-renders only when a field that it has read changes. */
export function useChatStore(): Store {
  const [current] = useState(watchReadFields);
  return useSyncExternalStore(chatStore.subscribe, current, current);
}
