/*
 * Checks the helpers behind the account's forms, mostly with tables of input and expected result.
 * A table's first column only completes the test's title, so the test ignores it. Expected
 * messages are looked up by key, which keeps the tests independent of their wording.
 */
import { expect, test } from 'vitest';
import i18n from '@/core/i18n/i18n';
import { withDevLanguage } from './languageList';
import { isValidPasswordSetting, yupConfirmPasswordSetting, yupPasswordSetting } from './passwordRules';
import { digitsBehindCursor, placeBefore, readTypedNumber, splitWholeNumber } from './phoneField';
import { readPhoneSignInProblem } from './phoneSignInProblem';
import { readReferral } from './referral';

// CHARACTER stands for a password that is too short, and LENGTH for one that is long enough but
// lacks a kind of character. "sunda7!" has seven characters and gives CHARACTER; "sunday-7" has
// eight and gives LENGTH, as its hyphen doesn't count as a sign.
test.each([
  ['letters, a digit and a sign', 'sunday7!', 'VALID'],
  ['a capital letter in place of a sign', 'Sundays7', 'VALID'],
  ['a hyphen, which is no sign', 'sunday-7', 'LENGTH'],
  ['letters alone', 'abcdefghijkl', 'LENGTH'],
  ['one character too few', 'sunda7!', 'CHARACTER'],
  ['letters outside ASCII, which only make it longer', 'пароль7!', 'LENGTH'],
  ['nothing', '', 'OTHER'],
])('a password of %s', (_, password, kind) => {
  expect(isValidPasswordSetting(password)).toBe(kind);
  expect(yupPasswordSetting()(password) === true).toBe(kind === 'VALID');
});

test('a repeated password must be the same to the last character', () => {
  const rule = yupConfirmPasswordSetting();
  expect(rule('Sundays7', { password: 'Sundays7' })).toBe(true);
  expect(rule('sundays7', { password: 'Sundays7' })).toBe(i18n.t('invalid_password_confirm'));
});

// The last column is the split of the cleaned number, not of the typed text. "+8210" stays whole,
// so a number typed by hand isn't taken apart halfway.
test.each([
  ['a national number', '010-1234-5678', '01012345678', undefined],
  ['letters among the digits', '010 abc 12', '01012', undefined],
  ['Arabic digits', '٠١٠-١٢٣٤', '0101234', undefined],
  ['a whole number, pasted', '+82 10-1234-5678', '+821012345678', { phoneCode: '+82', phone: '1012345678' }],
  ['a whole number that isn’t complete yet', '+8210', '+8210', undefined],
])('a phone field takes %s', (_, typed, number, whole) => {
  expect(readTypedNumber(typed)).toBe(number);
  expect(splitWholeNumber(number)).toEqual(whole);
});

// The second call finds "ko_dev" in the list and changes nothing. "ru" isn't in the list, so its
// twin has no place to go.
test('a developer language stands behind its own, once', () => {
  const languages = ['en', 'ko', 'vi'];
  const added = withDevLanguage(withDevLanguage(languages, 'ko'), 'ko');
  expect(added).toEqual(['en', 'ko', 'ko_dev', 'vi']);
  expect(withDevLanguage(added, 'ko_dev')).toEqual(added);
  expect(withDevLanguage(languages, 'ru')).toEqual(languages);
});

test.each([
  ['in its code', { code: 'auth/invalid-verification-code' }, 'invalid_verify_otp_incorrect', true],
  ['only in its text', new Error('[auth/too-many-requests] later'), 'invalid_verify_otp_too_many_requests', false],
  ['nowhere', undefined, 'error_verify_otp_try_again', false],
])('the phone service names its problem %s', (_, error, text, isWrongCode) => {
  expect(readPhoneSignInProblem(error)).toEqual({ text: i18n.t(text), isWrongCode });
});

// The path decides, not the query: a chat link with a `user_id` is no referral. `toEqual` would
// also accept a `refer_user_id` that is present but undefined.
test.each([
  ['a code and a person', 'https://vemo.example/referral/AB12?user_id=7', { refer_code: 'AB12', refer_user_id: '7' }],
  ['a code alone', 'https://vemo.example/referral/AB12', { refer_code: 'AB12' }],
  ['another place in the app', 'https://vemo.example/chat/7?user_id=7', undefined],
  ['nothing at all', 'not a link', undefined],
])('a link names %s', (_, url, referral) => {
  expect(readReferral(url)).toEqual(referral);
});

// The cursor is a place in the text before the change, and the digits behind it are what must stay
// the same. Place 5 in "202-550-143" has five digits behind it; once the 7 is in, place 6 of
// "202-575-0143" has them. Where a dash leaves two places to choose from, the later one counts: 4
// and not 3, so the next press of the delete key reaches a digit.
test.each([
  ['the digit before the cursor is taken away', '202-555-0143', '202-55-0143', 6, '202-550-143', 5],
  ['a digit is put in', '202-550-143', '202-5750-143', 5, '202-575-0143', 6],
  ['the delete key takes the dash behind the cursor', '202-775-0143', '202775-0143', 3, '202-775-0143', 4],
  ['somebody types at the end', '202-555', '202-5550', 7, '202-555-0', 9],
])('a number keeps its cursor when %s', (_, before, typed, cursor, shown, place) => {
  expect(placeBefore(digitsBehindCursor(before, typed, cursor), shown)).toBe(place);
});
