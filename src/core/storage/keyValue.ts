import { openKeyValueStore } from '@/core/platform/keyValue';
import { readItem, type LocalStorageItem } from '@/core/platform/keyValue/items';
import type { KeyValueStore } from '@/core/platform/keyValue/types';
import { Platform } from '@/core/utils/platformInfo';

/**
 * The store for settings, sync marks and small caches. Most values are wrapped in a `LocalStorageItem`. These keys hold
 * plain strings and are read only by their owners: "URI_CACHE_...", "FONT_SCALE", "PAYMENT_METHOD",
 * "HOME_ADDRESS_SELECTED", "MAP_MY_BADGE_OVERVIEW" and the planner's days.
 */
export const storage = openKeyValueStore('default');

const PICTURE_CACHE = 'URI_CACHE_';
const MESSAGE_MARKS = 'DARO_LAST_FETCH_MESSAGE';

/** The prefix of the planner's sync marks. */
export const LAST_FETCH_CALENDAR = 'LAST_FETCH_CALENDAR';

function deleteKeys(isMeant: (key: string) => boolean): number {
  const keys = storage.keys().filter(isMeant);
  for (const key of keys) storage.delete(key);
  return keys.length;
}

/** If the write fails (storage full), evicts the picture cache, which can be refetched, and retries. */
function writeText(store: KeyValueStore, key: string, text: string) {
  try {
    store.set(key, text);
  } catch (error) {
    if (deleteKeys(other => other.startsWith(PICTURE_CACHE)) === 0) throw error;
    store.set(key, text);
  }
}

/** Writes and reads the items of one store. */
export const itemsIn = (store: KeyValueStore) => ({
  /** Omitting the value resets the key. `timeToLive` is in milliseconds; without it the value never expires. */
  set(key: string, value?: unknown, timeToLive?: number) {
    const item: LocalStorageItem = { value, expiry: timeToLive ? Date.now() + timeToLive : null };
    writeText(store, key, JSON.stringify(item));
  },

  get: <T>(key: string) => readItem<T>(store, key),
});

const defaultItems = itemsIn(storage);
export const { set: setLocalStorageItem, get: getLocalStorageItem } = defaultItems;

/** The setter and the getter of one key. */
export const accessorsOf = <T>(key: string, items = defaultItems) =>
  [(value?: T | null) => items.set(key, value ?? undefined), () => items.get<T>(key)] as const;

/** `keptKeys` are prefixes: each entry keeps all keys that start with it. */
export const isKeptKey = (key: string, keptKeys: readonly string[]) =>
  [PICTURE_CACHE, ...keptKeys].some(kept => key.startsWith(kept));

/** Whether sign-out deletes the key. In a browser, this only covers keys that start with "DARO". */
export const needRemoveKey = (key: string, keptKeys: readonly string[]) =>
  (Platform.isNative || key.startsWith('DARO')) && !isKeptKey(key, keptKeys);

export const clearLocalStorageExcludeKey = (keptKeys: readonly string[]) =>
  void deleteKeys(key => needRemoveKey(key, keptKeys));

/** The next sync then fetches every group's messages in full. */
export const clearLastFetchMessages = () => void deleteKeys(key => key.startsWith(MESSAGE_MARKS));

/** The next sync then fetches each of the planner's ranges in full. */
export const clearPlannerMarks = () => void deleteKeys(key => key.startsWith(LAST_FETCH_CALENDAR));
