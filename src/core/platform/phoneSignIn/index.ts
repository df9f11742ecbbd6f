import { PhoneSignInError, PhoneSignInErrorCode, type PhoneSignIn } from './types';

/** Needs an account with a sign-in service, which this build doesn't have. */
export const phoneSignIn: PhoneSignIn = {
  available: false,
  async sendCode() {
    throw new PhoneSignInError(PhoneSignInErrorCode.UNAVAILABLE);
  },
  onUserChanged(handler) {
    handler(undefined);
    return () => {};
  },
  async signOut() {},
};
