import { atMost } from '@/core/utils/atMost';
import { openExpoDriver } from './expoDriver';
import { typed } from './problems';
import { DatabaseError, type OpenDatabase } from './types';

/** Held by the tab that has the databases of this address open: all of them stand in one store of files. */
const OWNER = 'database-owner';
const PATIENCE = 5000;

const SETTINGS = [
  // One owner needs no locks, and so the log of writes works without shared memory: five times faster than a journal.
  'pragma locking_mode = exclusive',
  'pragma journal_mode = wal',
  'pragma synchronous = normal',
  // The library has six files for everything.
  'pragma temp_store = memory',
].join('; ');

let owned = false;

/** Two first openings at once would start the library twice, and each would write into the other's files. */
const inTurn = atMost(1);

export const openDatabase: OpenDatabase = (name, { takeOver = false } = {}) =>
  typed(() =>
    inTurn(async () => {
      // A second tab must not even try: after a failed opening the library stays broken until the page is loaded again.
      if (!owned) await becomeOwner(takeOver);
      return openExpoDriver(`${name}.db`, SETTINGS);
    }),
  );

async function becomeOwner(takeOver: boolean) {
  const channel = new BroadcastChannel(OWNER);
  if (takeOver) channel.postMessage('release');
  await new Promise<void>((resolve, reject) => {
    const refuse = () => {
      channel.close();
      reject(new DatabaseError('openElsewhere', 'Another tab has the database open'));
    };
    navigator.locks
      .request(OWNER, takeOver ? { signal: AbortSignal.timeout(PATIENCE) } : { ifAvailable: true }, lock => {
        if (!lock) return refuse();
        owned = true;
        resolve();
        // Held until the page is left.
        return new Promise<void>(() => {});
      })
      .catch(refuse);
  });
  // The files are let go only with the page: loading it again shows there that the app is open elsewhere.
  channel.onmessage = () => window.location.reload();
}
