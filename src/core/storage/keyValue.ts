import { openKeyValueStore } from '@/core/platform/keyValue';
import type { KeyValueStore } from '@/core/platform/keyValue/types';
import { Platform } from '@/core/utils/platformInfo';

/**
 * The store of settings, marks and small caches. Most values lie in it as a `LocalStorageItem`; a few writers keep plain
 * text under keys of their own, which only they read: "URI_CACHE_...", "FONT_SCALE", "PAYMENT_METHOD",
 * "HOME_ADDRESS_SELECTED", "MAP_MY_BADGE_OVERVIEW" and the planner's days.
 */
export const storage = openKeyValueStore('default');

export interface LocalStorageItem<T = unknown> {
  value?: T;
  /** In milliseconds since the epoch; null for a value that stays. */
  expiry: number | null;
}

const PICTURE_CACHE = 'URI_CACHE_';
const MESSAGE_MARKS = 'DARO_LAST_FETCH_MESSAGE';

function deleteKeys(isMeant: (key: string) => boolean): number {
  const keys = storage.keys().filter(isMeant);
  for (const key of keys) storage.delete(key);
  return keys.length;
}

/** Pictures can be fetched again, so they make room for what can't. */
function writeText(store: KeyValueStore, key: string, text: string) {
  try {
    store.set(key, text);
  } catch (error) {
    if (deleteKeys(other => other.startsWith(PICTURE_CACHE)) === 0) throw error;
    store.set(key, text);
  }
}

function parse(text: string): { json: unknown } | undefined {
  try {
    return { json: JSON.parse(text) };
  } catch {
    return undefined;
  }
}

/** Writes and reads the items of one store. */
export const itemsIn = (store: KeyValueStore) => ({
  /** Writing no value resets the key. The time to live is in milliseconds; without one the value stays. */
  set(key: string, value?: unknown, timeToLive?: number) {
    const item: LocalStorageItem = { value, expiry: timeToLive ? Date.now() + timeToLive : null };
    writeText(store, key, JSON.stringify(item));
  },

  /** Nothing for a key without a value, null for a value whose time has passed, the text itself where it is no item. */
  get<T>(key: string): T | null | undefined {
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
  },
});

const defaultItems = itemsIn(storage);
export const { set: setLocalStorageItem, get: getLocalStorageItem } = defaultItems;

/** The setter and the getter of one key. */
export const accessorsOf = <T>(key: string, items = defaultItems) =>
  [(value?: T | null) => items.set(key, value ?? undefined), () => items.get<T>(key)] as const;

/** Kept keys are beginnings: one entry also keeps the keys that continue it. */
export const isKeptKey = (key: string, keptKeys: readonly string[]) =>
  [PICTURE_CACHE, ...keptKeys].some(kept => key.startsWith(kept));

/** Whether signing out deletes the key. In a browser, only what begins with "DARO" is asked about. */
export const needRemoveKey = (key: string, keptKeys: readonly string[]) =>
  (Platform.isNative || key.startsWith('DARO')) && !isKeptKey(key, keptKeys);

export const clearLocalStorageExcludeKey = (keptKeys: readonly string[]) =>
  void deleteKeys(key => needRemoveKey(key, keptKeys));

/** The next sync then fetches every group's messages in full. */
export const clearLastFetchMessages = () => void deleteKeys(key => key.startsWith(MESSAGE_MARKS));
