import { atMost } from '../atMost';
import { openExpoDriver } from './expoDriver';
import { typed } from './problems';
import { BROWSER_SETTINGS } from './settings';
import { DatabaseError, type OpenDatabase } from './types';

/** The lock held by the tab that has this origin's databases open. They all share one file store. */
const OWNER = 'database-owner';
const PATIENCE = 5000;

/** A private window deletes the files ten minutes after their last use. */
const USE_EVERY = 60_000;

let owned = false;
/** For each open database, by name: a function that waits for its pending writes. */
const writers = new Map<string, () => Promise<void>>();

/** Two concurrent first opens would start the library twice, and each would write into the other's files. */
const inTurn = atMost(1);

export const openDatabase: OpenDatabase = (name, options = {}) =>
  typed(() =>
    inTurn(async () => {
      const { takeOver = false, finishWrites, lookAfterFiles } = options;
      if (!isSecureContext) throw new DatabaseError('notSecure', 'The page needs HTTPS');
      // A second tab must not try to open: its worker would wait in vain for the files.
      if (!owned) await becomeOwner(takeOver);
      const driver = await openExpoDriver(`${name}.db`, BROWSER_SETTINGS, options);
      // Not before: what waits for a database that never opens would keep the app from the other tabs.
      if (finishWrites) writers.set(name, finishWrites);
      const timer = setInterval(() => lookAfterFiles?.().catch(() => undefined), USE_EVERY);
      return {
        ...driver,
        close() {
          clearInterval(timer);
          return driver.close();
        },
      };
    }),
  );

async function becomeOwner(takeOver: boolean) {
  const channel = new BroadcastChannel(OWNER);
  if (takeOver) channel.postMessage('release');
  await new Promise<void>((resolve, reject) => {
    const refuse = async () => {
      channel.close();
      // Chromium also refuses locks if it began on a full disk. It then gives no files either, until it is restarted.
      const problem = await navigator.storage.getDirectory?.().catch((error: Error) => error.name);
      reject(
        problem === 'InvalidStateError'
          ? new DatabaseError('full', 'The browser has had no room for its own files')
          : new DatabaseError('openElsewhere', 'Another tab has the database open'),
      );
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
  channel.onmessage = async () => {
    await Promise.allSettled([...writers.values()].map(finishWrites => finishWrites()));
    // Only unloading the page releases the files. After the reload it shows that the app is open elsewhere.
    window.location.reload();
  };
}
