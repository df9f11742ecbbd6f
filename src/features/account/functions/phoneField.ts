import { getCountryByDialCode, type Country } from '@/core/i18n/countries';
import { digitsOf } from '@/core/utils/digits';
import { formatPhone, isValidPhone, parsePhoneFromString } from '@/core/utils/phone';
import { isAddress } from './emailRule';

/** What a phone field takes from what was typed or pasted: digits, and a "+" in front for a whole number. */
export function readTypedNumber(text: string) {
  const digits = digitsOf(text);
  return /^\s*[+＋]/.test(text) ? `+${digits}` : digits;
}

/** A whole number with its own calling code, taken apart once it is complete. */
export function splitWholeNumber(number: string): { phone: string; phoneCode: string } | undefined {
  if (!number.startsWith('+')) return undefined;
  const { phone, phoneCode } = parsePhoneFromString(number);
  return getCountryByDialCode(phoneCode) && isValidPhone(phoneCode, number) ? { phone, phoneCode } : undefined;
}

/** What a password manager saves the account under: the number with its "+". An e-mail address doesn't sign in. */
export const userNameOf = (account: string | null | undefined) =>
  account && !isAddress(account) ? parsePhoneFromString(account).number : undefined;

export const showTypedNumber = (number: string, country: Country | undefined) =>
  number.startsWith('+') ? number : formatPhone(number, country, true);

const countDigits = (text: string) => digitsOf(text).length;

/** How many digits stand behind the cursor, after `before` has become `typed` at the cursor's old place. */
export function digitsBehindCursor(before: string, typed: string, cursor: number): number {
  const behind = before.slice(cursor);
  // The delete key takes what stands behind the cursor.
  return countDigits(typed.endsWith(behind) ? behind : behind.slice(1));
}

/** The place in a number that has so many digits behind it. */
export function placeBefore(digits: number, shown: string): number {
  let place = shown.length;
  while (place > 0 && countDigits(shown.slice(place)) < digits) place -= 1;
  return place;
}
