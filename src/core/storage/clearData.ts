import { socialApi } from '@/core/network/services/registry';
import { openKeyValueStore } from '@/core/platform/keyValue';
import type { KeyValueStore, KeyValueStoreName } from '@/core/platform/keyValue/types';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { nextGeneration } from '@/core/utils/generation';
import { database } from './database/database';
import { clearLastFetchMessages, storage } from './keyValue';
import { saveNeedClearData, setLastFetchGroup } from './settings';

/** The stores of features that are kept on the device, in the order in which they are emptied. */
const FEATURE_STORES: KeyValueStoreName[] = ['Chat-Store', 'Vererizi-Store', 'Map-Store', 'Social-Store'];

/** How far the planner has asked, day by day. The days' own entries may stay: the next answers replace them. */
const PLANNER_MARKS = 'LAST_FETCH_CALENDAR';

const deleteKeys = (store: KeyValueStore, beginning = '') => {
  for (const key of store.keys()) if (key.startsWith(beginning)) store.delete(key);
};

const resets = new Set<() => void>();

/** For a feature's store: how it goes back to its beginnings, so that it doesn't write its old state back. */
export function onLocalDataCleared(reset: () => void) {
  resets.add(reset);
}

/** Empties the features' stores, in memory and on the device. Answers whether all of them are empty. */
export async function clearZustandStore(): Promise<boolean> {
  try {
    for (const reset of resets) reset();
    for (const name of FEATURE_STORES) deleteKeys(openKeyValueStore(name));
    return true;
  } catch (error) {
    console.error('CheckDB: a store was not emptied', error);
    return false;
  }
}

/** Empties every table and tells the lists that show them. Answers whether they are empty. */
export async function clearDatabase(): Promise<boolean> {
  try {
    await database.reset();
    myEmitter.emit(EmitEventConstant.CLEAR_DATA_BASE, {});
    return true;
  } catch (error) {
    console.error('CheckDB: the database was not emptied', error);
    return false;
  }
}

/** Without their rows the marks would lie: the next fetches must ask for everything. */
function forgetMarks() {
  clearLastFetchMessages();
  deleteKeys(storage, PLANNER_MARKS);
  setLastFetchGroup(undefined, true);
}

/**
 * Throws away what this device keeps of chats, planner and people, because the server or an update asks for it. The
 * person stays signed in. Unless everything is gone, the wish for it stays, here and at the server.
 */
export async function clearAppDatabase(): Promise<void> {
  nextGeneration();
  // Also beforehand: a fetch that begins while the tables are being emptied would ask for the changes only.
  forgetMarks();
  const areStoresEmpty = await clearZustandStore();
  const isDatabaseEmpty = await clearDatabase();
  forgetMarks();
  if (!areStoresEmpty || !isDatabaseEmpty) return;
  saveNeedClearData(false);
  socialApi.updateNeedClear({ need_clear_data: false }).catch(() => {});
}
