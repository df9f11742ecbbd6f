import type { KeyValueStore } from './types';

export type PlainStore = Omit<KeyValueStore, 'onChange'>;

/** Adds change listeners to a plain store. Call `tell` for changes made elsewhere, such as in another tab. */
export function withChanges(plain: PlainStore): KeyValueStore & { tell(key: string): void; tellAll(): void } {
  const listeners = new Map<string, Set<() => void>>();
  const tell = (key: string) => {
    for (const listener of listeners.get(key) ?? []) listener();
  };
  return {
    get: plain.get,
    keys: plain.keys,
    set(key, text) {
      plain.set(key, text);
      tell(key);
    },
    delete(key) {
      plain.delete(key);
      tell(key);
    },
    onChange(key, listener) {
      // Wrapped so that the same function can be subscribed twice and unsubscribed separately.
      const own = () => listener();
      const ofKey = listeners.get(key) ?? new Set();
      listeners.set(key, ofKey.add(own));
      return () => {
        ofKey.delete(own);
        if (ofKey.size === 0 && listeners.get(key) === ofKey) listeners.delete(key);
      };
    },
    tell,
    tellAll: () => [...listeners.keys()].forEach(tell),
  };
}
