import type { Backup } from './types';

const DATABASE = 'vemochat-secrets';
const STORE = 'backup';
const KEY = 'text';

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open(DATABASE);
    request.addEventListener('upgradeneeded', () => request.result.createObjectStore(STORE));
    request.addEventListener('success', () => resolve(request.result));
    request.addEventListener('error', () => reject(request.error));
  });
}

/** Requests to open a database are served in order, and so are the transactions that follow them. */
async function transact(mode: IDBTransactionMode, work: (store: IDBObjectStore) => IDBRequest): Promise<unknown> {
  const database = await open();
  try {
    return await new Promise((resolve, reject) => {
      // A strict transaction completes only after the data has been flushed to the disk.
      const transaction = database.transaction(STORE, mode, { durability: 'strict' });
      const request = work(transaction.objectStore(STORE));
      transaction.addEventListener('complete', () => resolve(request.result));
      transaction.addEventListener('abort', () => reject(transaction.error));
    });
  } finally {
    database.close();
  }
}

export const indexedDbBackup: Backup = {
  read: async () => (await transact('readonly', store => store.get(KEY))) as string | undefined,
  async write(text) {
    await transact('readwrite', store => (text === undefined ? store.delete(KEY) : store.put(text, KEY)));
  },
};
