import type { KeyValueStore } from './types';

/** How most values are stored: as JSON, with an expiry. */
export interface LocalStorageItem<T = unknown> {
  value?: T;
  /** In milliseconds since the epoch; null for a value that stays. */
  expiry: number | null;
}

function parse(text: string): { json: unknown } | undefined {
  try {
    return { json: JSON.parse(text) };
  } catch {
    return undefined;
  }
}

/** Undefined for a key without a value, null for an expired value, and the raw text if it isn't JSON. */
export function readItem<T>(store: KeyValueStore, key: string): T | null | undefined {
  const text = store.get(key);
  if (!text) return undefined;
  const parsed = parse(text);
  if (!parsed) return text as T;

  const item = parsed.json as LocalStorageItem<T> | null;
  if (typeof item !== 'object' || item === null) return undefined;
  if (item.expiry && Date.now() > item.expiry) {
    store.delete(key);
    return null;
  }
  return item.value;
}
