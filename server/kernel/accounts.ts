import { createHash, randomBytes, timingSafeEqual } from 'node:crypto';
import { parsePhoneNumberFromString } from 'libphonenumber-js/min';
import { countryRows } from '@/core/i18n/countryRows';

export const sha256 = (text: string): string => createHash('sha256').update(text).digest('hex');

/** Random, and of no meaning. */
export const randomToken = (): string => randomBytes(32).toString('base64url');

export const isSame = (one: string, other: string): boolean => {
  const [a, b] = [Buffer.from(one), Buffer.from(other)];
  return a.length === b.length && timingSafeEqual(a, b);
};

/** The form in which a device sends a password or a PIN: it never leaves the device in clear. */
export const createPassword = (password: string, salt: string): string => sha256(password + salt);

/** What a login proves its password with, once. The server keeps the first of the two hashes. */
export const loginProof = (storedPassword: string, verifyCode: string): string => sha256(storedPassword + verifyCode);

/** A number's digits with the country's code in front: callers send it with and without "+". */
export const phoneDigits = (text: string): string => text.replace(/\D/g, '');

export const isPhone = (digits: string): boolean => parsePhoneNumberFromString(`+${digits}`)?.isValid() ?? false;

/** "82" for a Korean number. */
export const callingCode = (digits: string): string | undefined =>
  parsePhoneNumberFromString(`+${digits}`)?.countryCallingCode;

/** The app's code of the country that a number comes from, if the app lists that country. */
export function countryOfPhone(digits: string): string | undefined {
  const dialCode = `+${callingCode(digits)}`;
  return Object.entries(countryRows).find(([, row]) => row.at(-1) === dialCode)?.[0];
}

export const isEmail = (text: string): boolean => /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);

/** One spelling for each address and number that a code can go to. */
export const normalTarget = (target: string): string =>
  target.includes('@') ? target.trim().toLowerCase() : phoneDigits(target);
