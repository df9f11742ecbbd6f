export interface PhoneUser {
  /** International form, with its "+". */
  phoneNumber: string;
  /** A token that proves ownership of the number to the back-end. */
  getIdToken(): Promise<string>;
}

export interface PhoneConfirmation {
  /** Signs the number in. Fails with a `PhoneSignInError`. */
  confirm(code: string): Promise<PhoneUser>;
}

export const PhoneSignInErrorCode = {
  TOO_MANY_REQUESTS: 'auth/too-many-requests',
  INVALID_CODE: 'auth/invalid-verification-code',
  /** The build has no account with a sign-in service. */
  UNAVAILABLE: 'auth/unavailable',
  UNKNOWN: 'auth/unknown',
} as const;

export class PhoneSignInError extends Error {
  constructor(
    readonly code: (typeof PhoneSignInErrorCode)[keyof typeof PhoneSignInErrorCode],
    message: string = code,
  ) {
    super(message);
    this.name = 'PhoneSignInError';
  }
}

/** Verifies a phone number with a code that is sent to it. */
export interface PhoneSignIn {
  /** False unless the build has an account with a sign-in service. */
  readonly available: boolean;
  /** Sends a code, a new one each time. Whoever was signed in is signed out: only the new code proves the number. */
  sendCode(phone: string): Promise<PhoneConfirmation>;
  /** Calls the handler with the current user immediately and on every change. Returns an unsubscribe function. */
  onUserChanged(handler: (user: PhoneUser | undefined) => void): () => void;
  signOut(): Promise<void>;
}
