import { setTokenTemp } from '@/core/storage/signInKeys';
import type { Watcher } from '@/core/store/watchers';
import * as account from './accountWorkers';
import { watchLogout } from './logout';
import * as signIn from './signIn';

/** The token of a reset is a sign-in to the account: one that was given up must not lie here for good. */
// oxlint-disable-next-line require-yield
const forgetUnfinishedReset: Watcher = function* () {
  setTokenTemp();
};

/** Everything that happens to accounts, started with the application's store. */
export const accountWatchers: readonly Watcher[] = [
  forgetUnfinishedReset,
  signIn.watchCheckAuth,
  signIn.watchLoginTovik,
  signIn.watchLogin,
  account.handleRegister,
  account.handleRegisterValidate,
  account.handleForgotPassword,
  account.handleForgotPasswordValidate,
  account.handleSetupPassword,
  account.handleChangePasswordValidate,
  watchLogout,
  account.handleDeleteAccount,
  account.handleDeleteAccountReason,
  account.handleValidatePassword,
  account.handleChangePhoneNumber,
  account.handleChangePhoneNumberValidate,
  account.handleCheckCanDeleteAccount,
  signIn.watchLoginAnonymous,
];
