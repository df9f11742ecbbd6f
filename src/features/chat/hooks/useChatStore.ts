import { useState, useSyncExternalStore } from 'react';
import { chatStore, getChatStore } from '../data/store/chatStore';

type Store = ReturnType<typeof getChatStore>;
type Field = keyof Store;

/** Tells from outside React which fields a component has read, and gives it a new object when one of them changes. */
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

/** The chat store for components: they are drawn again when a field changes that they read at their last drawing. */
export function useChatStore(): Store {
  const [current] = useState(watchReadFields);
  return useSyncExternalStore(chatStore.subscribe, current, current);
}
