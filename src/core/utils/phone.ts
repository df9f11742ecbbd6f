import { AsYouType, isValidPhoneNumber, parsePhoneNumberFromString, type CountryCode } from 'libphonenumber-js/max';
import { getCurrentCountry } from '@/core/i18n/currentCountry';
import i18n from '@/core/i18n/i18n';
import { withPlainDigits } from './digits';

type Text = string | null | undefined;

/**
 * Numbers are sent and stored in international form without "+" and without the national leading zero: a Korean
 * 010-xxxx-xxxx as 8210xxxxxxxx. The library's full metadata is needed: with the small set, a third of the Vietnamese
 * numbers that begin with 084 would be read as already having the calling code.
 */
export const DEFAULT_PHONE_CODE = '+82';
export const DEFAULT_COUNTRY_CODE = 'KR';

export interface PhoneCountry {
  dial_code: string;
  code: string;
}

export function removeFirstZero<T extends Text>(text: T) {
  return text?.startsWith('0') ? text.slice(1) : text;
}

export function removeFirstPlus<T extends Text>(text: T) {
  return text?.startsWith('+') ? text.slice(1) : text;
}

/** A number with its calling code is also written with the national zero: +82 010-… or +49 (0)151 … */
function withoutNationalZero(international: string): string {
  const parsed = parsePhoneNumberFromString(international);
  return parsed && international.startsWith(`+${parsed.countryCallingCode}0`) ? parsed.number : international;
}

/** Countries where another digit than 0 comes before a national number, as the 8 does in Russia. */
function fromNational(phone: string, dialCode: string): string | undefined {
  const parsed = parsePhoneNumberFromString(phone, { defaultCallingCode: dialCode.slice(1) });
  return parsed?.number.startsWith(dialCode) && parsed.isValid() ? parsed.number : undefined;
}

/** "+", calling code and national number, from what was typed or stored. */
export function getCorrectPhone(phoneCode: Text, typed: Text): string {
  const phone = withPlainDigits(typed ?? '')
    .replace(/[\s()./\p{Pd}]/gu, '')
    .replace('＋', '+');
  if (!phone) return '';
  if (phone.startsWith('+')) return withoutNationalZero(phone);
  if (phone.startsWith('00')) {
    const international = withoutNationalZero(`+${phone.slice(2)}`);
    if (isValidPhoneNumber(international)) return international;
  }
  const national = removeFirstZero(phone);
  const asTyped = `+${phone}`;
  const code = removeFirstPlus(phoneCode);
  if (code && phone.startsWith(code)) {
    // A national number may begin like the calling code, in Vietnam 84x.
    const completed = `+${code}${national}`;
    return !isValidPhoneNumber(asTyped) && isValidPhoneNumber(completed) ? completed : asTyped;
  }
  const dialCode = code ? `+${code}` : (getCurrentCountry()?.dial_code ?? DEFAULT_PHONE_CODE);
  if (phone.startsWith('0')) return dialCode + national;
  if (!code && isValidPhoneNumber(asTyped)) return asTyped;
  return fromNational(phone, dialCode) ?? (code ? dialCode + national : asTyped);
}

/** From this length on, an international number with this calling code counts as complete in the friend search. */
export const getPhoneLengthValidate = (phoneCode: Text) => (phoneCode === DEFAULT_PHONE_CODE ? 13 : 12);

const canGrow = (phone: string) => [...'0123456789'].some(digit => isValidPhoneNumber(phone + digit));

/**
 * Whether the friend search looks an international number up. A Korean one is valid before its last digit is typed, and
 * in Singapore or Norway whole ones are shorter than the least length.
 */
export const isWholePhone = (phone: string) =>
  isValidPhoneNumber(phone) &&
  (phone.length >= getPhoneLengthValidate(parsePhoneFromString(phone).phoneCode) || !canGrow(phone));

/** Drops the leading zero that replaced Korea's calling code from short service numbers such as 1588-xxxx. */
export const getCorrectPhoneIfSwitchPath = (text: string, limit = 10) =>
  text.length <= limit ? removeFirstZero(text) : text;

/** A national number may begin with the digits of the calling code, so the whole number has to be checked. */
const holdsCallingCode = (phone: string, dialCode: string) =>
  `+${phone}`.startsWith(dialCode) && isValidPhoneNumber(`+${phone}`) && !isValidPhoneNumber(dialCode + phone);

/** Emergency and service numbers are dialled as they are, in the country where one is. */
export const isShortNumber = (number: string) => /^\d{2,6}$/.test(number);

/** For display: 010-xxxx-xxxx for Korea, else "(+84)" and the digit groups. `isNationalOnly` omits the calling code. */
export function formatPhone(phone: Text, country?: PhoneCountry | null, isNationalOnly = false): string {
  const given = phone?.trim();
  if (!given) return '';
  // A back-end may mask the numbers of other people itself.
  if (given.includes('*')) return given;
  if (!isNationalOnly && isShortNumber(given)) return given;
  const dialCode = country?.dial_code ?? DEFAULT_PHONE_CODE;
  const isStored = !isNationalOnly || holdsCallingCode(given, dialCode);
  const input = /^[+0]/.test(given) ? given : `${isStored ? '+' : dialCode}${given}`;
  const region = (country?.code ?? DEFAULT_COUNTRY_CODE) as CountryCode;
  const grouped = new AsYouType(region).input(input).replaceAll(' ', '-');
  if (isNationalOnly) {
    return grouped
      .replace(/\+\d+-/g, '')
      .replace(dialCode, '')
      .trim();
  }
  const shown = grouped.replace(/(\+\d+)-/g, '($1) ').replace(`(${DEFAULT_PHONE_CODE}) `, '0');
  return getCorrectPhoneIfSwitchPath(shown);
}

/** A Korean national number while it is typed, in international form. */
export const formatPhoneInput = (_phoneCode: Text, phone: Text) =>
  phone ? new AsYouType(DEFAULT_COUNTRY_CODE).input(DEFAULT_PHONE_CODE + phone.trim()) : '';

export interface ParsedPhone {
  /** The national part as it was written, a leading zero included. */
  phone: string;
  /** "+82", or empty when the text is no number. */
  phoneCode: string;
  number?: string;
}

export function parsePhoneFromString(text: Text): ParsedPhone {
  const international = text && `+${removeFirstPlus(text)}`;
  const parsed = international ? parsePhoneNumberFromString(international) : undefined;
  if (!international || !parsed) return { phone: '', phoneCode: '' };
  const phoneCode = `+${parsed.countryCallingCode}`;
  return { phone: international.slice(phoneCode.length), phoneCode, number: parsed.number };
}

export const isValidPhone = (phoneCode: Text, phone: Text) =>
  isValidPhoneNumber(getCorrectPhone(phoneCode ?? DEFAULT_PHONE_CODE, phone));

type FormRule = (value: Text, form?: { phoneCode?: Text }) => true | string;

/** A form's rule for a phone field. Without a calling code of its own it follows the form's `phoneCode`. */
export const yupPhone =
  (_countryCode?: string, phoneCode?: string): FormRule =>
  (value, form) =>
    isValidPhone(phoneCode || form?.phoneCode || DEFAULT_PHONE_CODE, value) || i18n.t('invalid_phone_number_format');

/** For numbers of which no country is known. */
export const yupPhoneNormal = (): FormRule => value =>
  (value?.length ?? 0) >= 9 || i18n.t('invalid_phone_number_format');
