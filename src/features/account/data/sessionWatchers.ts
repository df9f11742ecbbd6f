import { setTokenTemp } from '@/core/storage/signInKeys';
import type { Watcher } from '@/core/store/watchers';
import { watchLogout } from './logout';
import { watchLogin } from './signIn';

/** A password reset's token is a sign-in to the account, so an abandoned one must not stay on the device. */
// oxlint-disable-next-line require-yield
const forgetUnfinishedReset: Watcher = function* () {
  setTokenTemp();
};

/**
 * These run from the start. Even if no other code can be downloaded, a sign-out must empty the device, and a guest's
 * login form must answer.
 */
export const sessionWatchers: readonly Watcher[] = [forgetUnfinishedReset, watchLogout, watchLogin];
