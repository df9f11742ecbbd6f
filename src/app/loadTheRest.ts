import i18n from '@/core/i18n/i18n';
import { interactions } from '@/core/platform/interactions';
import { reachability } from '@/core/platform/reachability';
import { database } from '@/core/storage/database/database';
import { databaseEvents } from '@/core/storage/database/lifecycle';
import { showMyAlert } from '@/core/utils/feedback';
import { laterScriptArrived, preloadLaterCode } from '@/core/utils/laterCode';
import { Platform } from '@/core/utils/platformInfo';
import { wait } from '@/core/utils/timing';

/** Time for the first screen to read its rows and show them. What somebody opens sooner doesn't wait for this. */
const HEAD_START = 700;
const RETRY_AFTER = 10_000;

const idle = () => new Promise<void>(resolve => interactions.runAfter(resolve));
const warn = (error: unknown) => console.warn('CheckCode: the rest of the app is not loaded yet', error);

let onFirstScreen: () => void;
const firstScreen = new Promise<void>(resolve => (onFirstScreen = resolve));

/** The navigator calls this when the splash screen has gone. Later calls do nothing. */
export const afterFirstScreen = () => onFirstScreen();

/** Resolves when the network comes back, or after a timeout, since no event fires when a failed server recovers. */
function nextChance() {
  let wasOffline = false;
  let stop: () => void;
  const isBack = new Promise<void>(resolve => {
    stop = reachability.onReport(({ isInternetReachable }) => {
      if (isInternetReachable && wasOffline) resolve();
      wasOffline = !isInternetReachable;
    });
  });
  return Promise.race([isBack, wait(RETRY_AFTER)]).finally(() => stop());
}

/**
 * Once the first screen is shown, starts the features' remaining work. A browser also loads every screen and modal, so
 * that they open at once and offline. Retries until it succeeds.
 */
export async function loadTheRest(joinLaterWork: () => Promise<void>) {
  // A screen that opens early, or is retried by hand, needs its workers right away.
  laterScriptArrived.then(joinLaterWork).catch(warn);

  await firstScreen;
  databaseEvents.damaged$.subscribe(() =>
    showMyAlert({ message: i18n.t('msg_app_storage_damaged'), outlivesScreen: true }),
  );
  await wait(HEAD_START);
  // An empty write waits for the reads before it.
  await database.write().catch(() => {});
  await idle();
  database.checkpoint().catch(error => console.debug('CheckDB: the log stays until the next start', error));

  while (true) {
    try {
      await joinLaterWork();
      // The development server would build a bundle for each of them.
      if (Platform.OS === 'web' && !__DEV__) await preloadLaterCode(() => wait(0));
      return;
    } catch (error) {
      warn(error);
      await nextChance();
    }
  }
}
