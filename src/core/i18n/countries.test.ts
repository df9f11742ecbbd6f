/*
 * Checks how a language code, a calling code or the person's own number leads to a country, and
 * what the lookups fall back to. The stored language and the phone getter are state that the tests
 * share, so tests that depend on them set them first, and the clean-up resets both.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setLocalStorageItem } from '@/core/storage/keyValue';
import {
  countryDatas,
  getCountryCode,
  getCountryName,
  getLanguageDataByKey,
  getTimeByTimezone,
  getTimeZoneDisplayByCountryCode,
  newOTPSupportedCountries,
  TimeZone,
} from './countries';
import { getCurrentCountry } from './currentCountry';
import i18n from './i18n';
import { getCorrectLanguage, getDevLanguage, getLanguageSendServer, getTargetLanguage } from './languages';
import { registerOwnPhone } from './ownPhone';

const useLanguage = (language?: string) => setLocalStorageItem('DARO_LANGUAGE', language);

afterEach(() => {
  useLanguage();
  registerOwnPhone(() => undefined);
  vi.useRealTimers();
});

test.each([
  [undefined, 'en'],
  ['jp', 'jp'],
  ['tw', 'tw'],
  ['jp_dev', 'im'],
  ['ko_dev', 'aq'],
  ['tw_dev', 'udm'],
  ['pt_dev', 'ki'],
  ['xx_dev', 'ko'],
])('with the language %s the server is told "%s"', (language, told) => {
  useLanguage(language);
  expect(getLanguageSendServer()).toBe(told);
});

test('a language without its variant', () => {
  useLanguage('ko_dev');
  // The stored language counts only for the undefined argument, so the last result is "ko"; an
  // empty string stays empty.
  expect(['pt_dev', 'en-US', 'vi', '', undefined].map(getCorrectLanguage)).toEqual(['pt', 'en', 'vi', '', 'ko']);
  expect(['ko', 'ko_dev'].map(getDevLanguage)).toEqual(['ko_dev', 'ko_dev']);
});

test("a person's target language is the account's, else the profile's", () => {
  expect(getTargetLanguage({ target_language: 'ko', user: { target_language: 'vi' } })).toBe('vi');
  expect(getTargetLanguage({ target_language: 'ko', user: { target_language: '' } })).toBe('ko');
});

// The columns are calling code, own number, stored language and expected country. "+084" isn't a
// common code without its plus, so it is looked up as given and finds no row. A number with
// calling code 65 finds none either, and the language isn't asked then; "+0" doesn't parse, so
// there it is.
test.each([
  ['a code with or without "+"', '84', undefined, undefined, 'VN'],
  ['', '+84', undefined, undefined, 'VN'],
  ['any other code only as the table writes it', '+998', undefined, undefined, 'UZ'],
  ['', '998', undefined, undefined, undefined],
  ['a code that no country has', '+084', undefined, undefined, undefined],
  ["the person's own number before the language", undefined, '821012345678', 'en', 'KR'],
  ['a number from a country that is not in the table', undefined, '6581234567', 'ko', undefined],
  ['without a number, the language', undefined, undefined, 'vi_dev', 'VN'],
  ['a number that is none', undefined, '0', 'vi', 'VN'],
  ['a language of many countries', undefined, '', 'de', 'US'],
])('current country: %s (%s, %s, %s)', (_, dialCode, phone, language, code) => {
  useLanguage(language);
  registerOwnPhone(() => phone);
  expect(getCurrentCountry(dialCode)?.code).toBe(code);
});

test('names of countries and languages', async () => {
  await i18n.changeLanguage('vi');
  expect([getCountryName('DE'), getCountryName('XX')]).toEqual(['Đức', 'Hàn Quốc']);
  await i18n.changeLanguage('en');
  expect(getLanguageDataByKey('cn_dev')).toMatchObject({ code: 'CN', title: '中文（简体) (Dev)' });
  expect(getLanguageDataByKey('xx')).toEqual({ title: '' });
  expect(['ko_dev', 'xx'].map(getCountryCode)).toEqual(['KR', 'US']);
});

// At midnight UTC, Sydney's clock shows 11:00 in January, so AU gives 11 and not its stored 10.
// Mexico City shows 18:00 of the day before, and the stored -6 turns that into 18 - 24 = -6.
test.each([
  ['KR', '(GMT +9)'],
  ['IN', '(GMT +5.5)'],
  ['MX', '(GMT -6)'],
  ['XX', '(GMT +9)'],
  ['AU', '(GMT +11)'],
])('time zone of %s in January', (code, shown) => {
  expect(getTimeZoneDisplayByCountryCode(code, i18n.t, '2026-01-15')).toBe(shown);
});

test('the clock in another zone', () => {
  // In Seoul this is five past midnight of the next day, which must read "00" and not "24".
  vi.useFakeTimers({ now: new Date('2024-07-01T15:05:00Z') });
  expect(getTimeByTimezone('Asia/Seoul')).toBe('00:05');
  expect(getTimeByTimezone('America/Bogota')).toBe('10:05');
  expect(getTimeByTimezone('Mars/Olympus')).toBe(getTimeByTimezone());
});

test('the tables agree with each other', () => {
  for (const field of ['language', 'code', 'dial_code'] as const) {
    // The lookups take the first match, so a repeated value would make the later row unreachable.
    expect(new Set(countryDatas.map(country => country[field])).size).toBe(33);
  }
  const codes = countryDatas.map(({ code }) => code);
  expect(codes.filter(code => !newOTPSupportedCountries.includes(code))).toEqual(['CN', 'RU', 'AU', 'PT']);
  // KR and JP share 9, and the later member overwrites the reverse entry.
  expect(TimeZone[9]).toBe('JP');
});
