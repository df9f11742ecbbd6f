/*
 * Pins how phone numbers are completed, displayed, split and validated, using the real metadata of
 * libphonenumber-js, so a change in its numbering rules can show up here. The user's own number is
 * shared state that supplies the country when no calling code is given; it is reset after each
 * test. The stored numbers run through formatting, parsing and validation in turn, so that these
 * agree on each one.
 */
import { afterEach, describe, expect, test } from 'vitest';
import { getCountryByCode } from '@/core/i18n/countries';
import { registerOwnPhone } from '@/core/i18n/ownPhone';
import {
  formatPhone,
  formatPhoneInput,
  getCorrectPhone,
  getPhoneLengthValidate,
  isValidPhone,
  parsePhoneFromString,
  removeFirstPlus,
  yupPhone,
  yupPhoneNormal,
} from './phone';

// Without this, a number registered by one test would decide the country in the next; with none,
// +82 is the fallback.
afterEach(() => registerOwnPhone(() => undefined));

describe('from what was typed to the whole number', () => {
  // Digits that begin like the calling code are ambiguous, and validity decides. For 842123456
  // with +84, +842123456 is invalid but +84842123456 is valid, so the code is added. 84842123456
  // is valid with just a plus and stays. For 8491 neither form is valid, so it is taken as an
  // international number still being typed.
  test.each([
    ['Korean, national', '+82', '01012345678', '+821012345678'],
    ['Korean, stored', '82', '821012345678', '+821012345678'],
    ['Vietnamese, national', '+84', '0912345678', '+84912345678'],
    ['Vietnamese, beginning like the calling code', '+84', '0842123456', '+84842123456'],
    ['the same without its zero', '+84', '842123456', '+84842123456'],
    ['the same, stored', '+84', '84842123456', '+84842123456'],
    ['Indian, beginning like the calling code', '+91', '9123456789', '+919123456789'],
    ['Australian, national', '+61', '0412 345 678', '+61412345678'],
    ['pasted with dashes', '+82', '010-1234-5678', '+821012345678'],
    ['typed with its plus', '+82', '+84912345678', '+84912345678'],
    ['not finished yet', '+84', '8491', '+8491'],
    ['no code at all', '', '84912345678', '+84912345678'],
    ['with its code and the national zero', '+82', '+82 010-5555-0111', '+821055550111'],
    ['with the zero in brackets', '+82', '+49 (0)151 23456789', '+4915123456789'],
    ['Italian, where the zero belongs to it', '+82', '+39 06 6982', '+39066982'],
    ['called from abroad', '+82', '0084 912 345 678', '+84912345678'],
    ['Russian, with the 8 that comes first there', '+7', '8 (912) 345-67-89', '+79123456789'],
    ['in Arabic digits', '+82', '٠١٠-١٢٣٤-٥٦٧٨', '+821012345678'],
    ['in full-width digits', '+82', '＋８２　１０－１２３４－５６７８', '+821012345678'],
    ['nothing', '+82', '', ''],
  ])('%s', (_, code, phone, international) => {
    expect(getCorrectPhone(code, phone)).toBe(international);
  });

  test('without a code, a national number is one of the own country', () => {
    registerOwnPhone(() => '84912345678');
    expect(getCorrectPhone(undefined, '0912345678')).toBe('+84912345678');
    registerOwnPhone(() => '79123456780');
    // The digits are first tried as an international number, but +89123456789 isn't one, so the
    // own country's rule for the leading 8 applies.
    expect(getCorrectPhone(undefined, '8 (912) 345-67-89')).toBe('+79123456789');
  });
});

describe('reading stored numbers', () => {
  // The columns are the case, the stored digits, the display form, the country and the national
  // form.
  test.each([
    ['Korean mobile', '821012345678', '010-1234-5678', 'KR', '10-1234-5678'],
    ['Korean landline', '8221234567', '02-123-4567', 'KR', '2-123-4567'],
    ['Korean service number', '8215881234', '1588-1234', 'KR', '1588-1234'],
    ['Vietnamese', '84912345678', '(+84) 912-345-678', 'VN', '912-345-678'],
    ['Vietnamese, beginning like the calling code', '84842123456', '(+84) 842-123-456', 'VN', '842-123-456'],
    ['Australian landline', '61298765432', '(+61) 2-9876-5432', 'AU', '2-9876-5432'],
    ['Australian', '61412345678', '(+61) 412-345-678', 'AU', '412-345-678'],
  ])('%s', (_, stored, shown, code, national) => {
    // Each code in the table must exist in the country list, or the following lines fail on
    // undefined.
    const country = getCountryByCode(code)!;
    expect(formatPhone(stored)).toBe(shown);
    expect(formatPhone(`+${stored}`, country)).toBe(shown);
    expect(formatPhone(`+${stored}`, country, true)).toBe(national);
    expect(formatPhone(stored, country, true)).toBe(national);
    // Cutting two characters fits because the calling codes here, 82, 84 and 61, have two digits.
    // What is left may still begin like the code: 842123456 isn't valid as +842123456, so it is
    // read as national.
    expect(formatPhone(stored.slice(2), country, true)).toBe(national);
    expect(parsePhoneFromString(stored)).toEqual({
      phone: stored.slice(2),
      phoneCode: country.dial_code,
      number: `+${stored}`,
    });
    expect(isValidPhone(country.dial_code, stored.slice(2))).toBe(true);
  });

  // The asterisk ends formatting at once; the others match the rule of two to six digits.
  test.each(['(+84) ******678', '113', '000', '116117'])('a masked or a short number stays as it is: %s', number => {
    expect(formatPhone(number)).toBe(number);
  });

  test('what is no number', () => {
    expect([formatPhone(' '), formatPhone(null), formatPhoneInput('', '')]).toEqual(['', '', '']);
    // An empty `phoneCode` is how callers recognise text that is no number.
    expect([parsePhoneFromString(''), parsePhoneFromString('hello')]).toEqual([
      { phone: '', phoneCode: '' },
      { phone: '', phoneCode: '' },
    ]);
    // The national part keeps the zero as it was written, so callers that need it without one must
    // remove it.
    expect(parsePhoneFromString('+8201012345678')).toMatchObject({ phone: '01012345678', phoneCode: '+82' });
  });

  test('small helpers', () => {
    // The first argument has no effect, since the input is always read as Korean.
    expect(formatPhoneInput('', ' 1012345678')).toBe('+82 10 1234 5678');
    expect(formatPhone('01012345678', null, true)).toBe('010-1234-5678');
    expect([removeFirstPlus('+82'), removeFirstPlus(undefined)]).toEqual(['82', undefined]);
    // The lengths include the plus: +821012345678 has 13 characters, +84912345678 has 12.
    expect(['+82', '+84'].map(getPhoneLengthValidate)).toEqual([13, 12]);
  });
});

describe('phone fields of forms', () => {
  // The English message, so these tests depend on English being the active language.
  const invalid = 'This is not a valid phone number.';

  test('the rule follows the calling code that the form has at that moment', () => {
    // The rule is created once and called with different forms, which shows that the code is read
    // at each call.
    const rule = yupPhone();
    expect(rule('0912345678', { phoneCode: '+84' })).toBe(true);
    expect(rule('0912345678', { phoneCode: '+82' })).toBe(invalid);
    // An empty code counts as none, so +82 applies.
    expect(rule('01012345678', { phoneCode: '' })).toBe(true);
    // A code given to the rule itself wins over the form's.
    expect(yupPhone('KR', '+82')('01012345678', { phoneCode: '+84' })).toBe(true);
    expect(rule('')).toBe(invalid);
  });

  test('a number of no known country only needs its length', () => {
    // Nine characters are the least, and a missing value counts as length 0.
    expect(['123456789', '12345678', undefined].map(value => yupPhoneNormal()(value))).toEqual([
      true,
      invalid,
      invalid,
    ]);
  });
});
