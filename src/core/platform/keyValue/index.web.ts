import { type PlainStore, withChanges } from './changes';
import { memoryStore } from './memoryStore';
import type { KeyValueStore, OpenKeyValueStore } from './types';

/** Nothing when the person has forbidden this page to keep anything: even reading the property fails then. */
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

/** Other stores than the app's named ones, for other device services. */
export function openStore(name: string): KeyValueStore {
  const known = opened.get(name);
  if (known) return known;

  // Other pages of the same host may keep things, too.
  const space = `vemochat/${name}/`;
  const storage = pageStorage();
  const store = withChanges(storage ? overPageStorage(storage, space) : memoryStore());
  opened.set(name, store);

  // The browser tells this page only what other tabs have changed.
  globalThis.addEventListener?.('storage', event => {
    if (event.storageArea !== storage) return;
    if (event.key === null) store.tellAll();
    else if (event.key.startsWith(space)) store.tell(event.key.slice(space.length));
  });
  return store;
}

export const openKeyValueStore: OpenKeyValueStore = openStore;
