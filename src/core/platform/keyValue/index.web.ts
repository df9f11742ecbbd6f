import { type PlainStore, withChanges } from './changes';
import { memoryStore } from './memoryStore';
import type { KeyValueStore, OpenKeyValueStore } from './types';

/** Undefined if the user has blocked site data: even reading `localStorage` throws then. */
function pageStorage(): Storage | undefined {
  try {
    return globalThis.localStorage ?? undefined;
  } catch {
    return undefined;
  }
}

function overPageStorage(storage: Storage, space: string): PlainStore {
  return {
    get: key => storage.getItem(space + key) ?? undefined,
    set: (key, text) => storage.setItem(space + key, text),
    delete: key => storage.removeItem(space + key),
    keys: () =>
      Object.keys(storage)
        .filter(key => key.startsWith(space))
        .map(key => key.slice(space.length)),
  };
}

const opened = new Map<string, KeyValueStore>();

/** Opens a store by any name, for other platform services. */
export function openStore(name: string): KeyValueStore {
  const known = opened.get(name);
  if (known) return known;

  // Prefixed, because other pages of the same origin share `localStorage`.
  const space = `vemochat/${name}/`;
  const storage = pageStorage();
  const store = withChanges(storage ? overPageStorage(storage, space) : memoryStore());
  opened.set(name, store);

  // This event only fires for changes made by other tabs.
  globalThis.addEventListener?.('storage', event => {
    if (event.storageArea !== storage) return;
    if (event.key === null) store.tellAll();
    else if (event.key.startsWith(space)) store.tell(event.key.slice(space.length));
  });
  return store;
}

export const openKeyValueStore: OpenKeyValueStore = openStore;
