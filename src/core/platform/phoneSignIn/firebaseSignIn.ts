import { getAuth, getIdToken, onAuthStateChanged, signOut, type Auth, type User } from '@react-native-firebase/auth';
import { PhoneSignInError, PhoneSignInErrorCode, type PhoneSignIn, type PhoneUser } from './types';

/** The library's public function can't ask for a new code while the last one is still good. */
interface AuthWithResend extends Auth {
  signInWithPhoneNumber(phone: string, forceResend: boolean): Promise<{ confirm(code: string): Promise<unknown> }>;
}

const { UNKNOWN, ...KNOWN } = PhoneSignInErrorCode;

async function asking<Answer>(work: Promise<Answer>): Promise<Answer> {
  try {
    return await work;
  } catch (error) {
    const { code, message } = Object(error) as Partial<PhoneSignInError>;
    throw new PhoneSignInError(Object.values(KNOWN).find(known => known === code) ?? UNKNOWN, message);
  }
}

const toPhoneUser = (user: User | null): PhoneUser | undefined =>
  user?.phoneNumber ? { phoneNumber: user.phoneNumber, getIdToken: () => asking(getIdToken(user)) } : undefined;

/** The service keeps a user for months. Whoever signed in before the newest code was asked for has proven nothing. */
let isProof = false;

async function endSignIn(auth: Auth) {
  // Without a user, the service takes this for an error.
  if (auth.currentUser) await signOut(auth);
}

export const firebaseSignIn: PhoneSignIn = {
  available: true,

  async sendCode(phone) {
    const auth = getAuth() as AuthWithResend;
    isProof = false;
    // Nor would the service report a number that is confirmed once more.
    await asking(endSignIn(auth));
    isProof = true;
    const confirmation = await asking(auth.signInWithPhoneNumber(phone, true));
    return {
      async confirm(code) {
        await asking(confirmation.confirm(code));
        const user = toPhoneUser(auth.currentUser);
        if (!user) throw new PhoneSignInError(UNKNOWN);
        return user;
      },
    };
  },

  onUserChanged: handler => onAuthStateChanged(getAuth(), user => handler(isProof ? toPhoneUser(user) : undefined)),
  signOut: () => endSignIn(getAuth()),
};
