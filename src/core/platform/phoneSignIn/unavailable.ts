/*
 * Refuses to send a code and reports once that nobody is signed in, as that can't change.
 */
import { PhoneSignInError, PhoneSignInErrorCode, type PhoneSignIn } from './types';

export const unavailable: PhoneSignIn = {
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
