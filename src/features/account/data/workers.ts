import type { Watcher } from '@/core/store/watchers';
import * as account from './accountWorkers';
import { referralWatchers } from './referralRequests';
import * as signIn from './signIn';

/** Signing in, registration and changes to the account. */
export const accountWatchers: readonly Watcher[] = [
  signIn.watchCheckAuth,
  signIn.watchLoginTovik,
  account.handleRegister,
  account.handleRegisterValidate,
  account.handleForgotPassword,
  account.handleForgotPasswordValidate,
  account.handleSetupPassword,
  account.handleChangePasswordValidate,
  account.handleDeleteAccount,
  account.handleDeleteAccountReason,
  account.handleValidatePassword,
  account.handleChangePhoneNumber,
  account.handleChangePhoneNumberValidate,
  account.handleCheckCanDeleteAccount,
  signIn.watchLoginAnonymous,
  ...referralWatchers,
];
