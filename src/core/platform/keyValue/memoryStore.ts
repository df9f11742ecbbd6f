/*
 * Makes a plain store from a Map, using the given one itself rather than a copy.
 */
import type { PlainStore } from './changes';

export function memoryStore(entries = new Map<string, string>()): PlainStore {
  return {
    get: key => entries.get(key),
    set: (key, text) => void entries.set(key, text),
    delete: key => void entries.delete(key),
    keys: () => [...entries.keys()],
  };
}
