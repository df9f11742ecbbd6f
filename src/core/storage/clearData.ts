import { openKeyValueStore } from '@/core/platform/keyValue';
import type { KeyValueStore, KeyValueStoreName } from '@/core/platform/keyValue/types';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { nextGeneration } from '@/core/utils/generation';
import { database } from './database/database';
import { forgetPersonal } from './personal';
import { forgetFetchMarks } from './settings';

/** The features' persisted stores, in the order in which they are cleared. */
export const FEATURE_STORES = [
  'Chat-Store',
  'Vererizi-Store',
  'Map-Store',
  'Social-Store',
] as const satisfies KeyValueStoreName[];

const deleteKeys = (store: KeyValueStore) => {
  for (const key of store.keys()) store.delete(key);
};

/** Clears the features' stores, in memory and on disk. Returns whether it succeeded. */
export async function clearZustandStore(): Promise<boolean> {
  try {
    forgetPersonal();
    for (const name of FEATURE_STORES) deleteKeys(openKeyValueStore(name));
    return true;
  } catch (error) {
    console.error('CheckDB: a store was not emptied', error);
    return false;
  }
}

/** Empties every table and emits `CLEAR_DATA_BASE`. Returns whether it succeeded. */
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

/** Deletes the fetched chats, planner items and people, with their sync marks. Returns whether all of it is gone. */
export async function clearFetchedData(): Promise<boolean> {
  nextGeneration();
  // Also reset first: a fetch that starts while the tables are being emptied would request only changes.
  forgetFetchMarks();
  const areStoresEmpty = await clearZustandStore();
  const isDatabaseEmpty = await clearDatabase();
  forgetFetchMarks();
  return areStoresEmpty && isDatabaseEmpty;
}
