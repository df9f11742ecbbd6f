/*
 * Signs a phone number in through two requests to the local back-end, one that starts and one that
 * confirms. The signed-in user lives in this module's memory, so a page reload forgets it. Changes
 * go through setUser, which stores the user before it tells the listeners.
 */
import { END_POINT } from '../endpoints';
import { PhoneSignInError, PhoneSignInErrorCode, type PhoneSignIn, type PhoneUser } from './types';

const { INVALID_CODE, TOO_MANY_REQUESTS, UNKNOWN } = PhoneSignInErrorCode;

/** The local back-end stands in for the sign-in service. These are its codes for wrong, expired and too many tries. */
const ERRORS = new Map([
  [2900, INVALID_CODE],
  [2901, INVALID_CODE],
  [429, TOO_MANY_REQUESTS],
]);

interface Answer {
  code: number;
  message?: string;
  data?: { token?: string };
}

async function ask(step: 'start' | 'confirm', body: object) {
  let answer: Answer;
  try {
    const response = await fetch(`${END_POINT.API_URL}/test/phone-sign-in/${step}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    });
    answer = await response.json();
  } catch {
    throw new PhoneSignInError(UNKNOWN);
  }
  // The code in the body decides, not the HTTP status: 2901 becomes INVALID_CODE, and a code
  // outside the map becomes UNKNOWN.
  if (answer.code !== 200) throw new PhoneSignInError(ERRORS.get(answer.code) ?? UNKNOWN, answer.message);
  return answer.data;
}

let current: PhoneUser | undefined;
const listeners = new Set<(user: PhoneUser | undefined) => void>();

function setUser(user: PhoneUser | undefined) {
  current = user;
  listeners.forEach(listener => listener(user));
}

export const phoneSignIn: PhoneSignIn = {
  available: true,

  async sendCode(phone) {
    // Comes before the request, so the old user is gone even if no new code can be sent.
    if (current) setUser(undefined);
    await ask('start', { phone });
    return {
      async confirm(code) {
        const token = (await ask('confirm', { phone, code }))?.token;
        if (!token) throw new PhoneSignInError(UNKNOWN);
        const user: PhoneUser = { phoneNumber: phone, getIdToken: async () => token };
        setUser(user);
        return user;
      },
    };
  },

  onUserChanged(handler) {
    // A new function for each call lets the same handler subscribe twice, and each unsubscribe
    // removes only its own entry.
    const listener = (user: PhoneUser | undefined) => handler(user);
    listeners.add(listener);
    listener(current);
    return () => void listeners.delete(listener);
  },

  async signOut() {
    if (current) setUser(undefined);
  },
};
