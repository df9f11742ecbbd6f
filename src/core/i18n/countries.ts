import { getCountryOffset } from './countryOffset';
import { countryRows } from './countryRows';
import i18n, { type Translate } from './i18n';
import { getCorrectLanguage, getDevLanguageDisplay, isDevLanguage, type Language } from './languages';
import type { TextKey } from './tables';

export interface Country {
  /** The app's code of the language spoken there. A profile's country is stored as this code. */
  language: Language;
  /** The language's own name, the same in every language. */
  title: string;
  code: string;
  timezone: string;
  /** Hours from UTC as the server stores them for working times; they don't follow daylight saving. */
  timezoneOffset: number;
  nation: TextKey;
  dial_code: string;
}

export const countryDatas: Country[] = Object.entries(countryRows).map(
  ([language, [title, code, timezone, timezoneOffset, nation, dial_code]]) => ({
    language: language as Language,
    title,
    code,
    timezone,
    timezoneOffset,
    nation,
    dial_code,
  }),
);

export const SupportedCountries = countryDatas.map(({ code }) => code);

export enum CountriesCode {
  KR = 'KR',
  VN = 'VN',
  US = 'US',
  CN = 'CN',
  JP = 'JP',
  RU = 'RU',
  ES = 'ES',
  UZ = 'UZ',
  DE = 'DE',
  AU = 'AU',
  ID = 'ID',
  EG = 'EG',
}

/** The server's numbers for countries in area filters; readable both ways. */
export enum CountriesId {
  KR = 1,
  VN,
  US,
  CN,
  JP,
  RU,
  ES,
  UZ,
  DE,
  AU,
  ID,
  EG,
}

/* oxlint-disable typescript/no-duplicate-enum-values -- countries share offsets */
/** Hours from UTC. In a reverse lookup, an offset that two countries share gives the later one. */
export enum TimeZone {
  KR = 9,
  US = -5,
  VN = 7,
  CN = 8,
  JP = 9,
  RU = 3,
  ES = 1,
  UZ = 5,
  DE = 1,
  AU = 10,
}
/* oxlint-enable typescript/no-duplicate-enum-values */

/** Countries that use the newer one-time code flow, in the order of the country picker. */
export const newOTPSupportedCountries =
  'KR VN JP TW ES US UZ DE EG ID PH MX AR IN GB SA PE DZ IQ ZA FR IT BR AT CH LI LU BE CO'.split(' ');

export const isCountrySupportNewOtp = (code: string) => newOTPSupportedCountries.includes(code);

export const getCountryByCode = (code?: string | null) => countryDatas.find(country => country.code === code);

export const getCountryByDialCode = (dialCode?: string | null) =>
  countryDatas.find(country => country.dial_code === dialCode);

const countryOfLanguage = (language: string) => countryDatas.find(country => country.language === language);

const languagesWithCountry = new Set(['ko', 'vi', 'cn', 'jp', 'ru', 'es']);

/** For a language spoken in many countries, the United States. */
export function getCountryByLanguage(): Country {
  const language = getCorrectLanguage();
  return countryOfLanguage(languagesWithCountry.has(language) ? language : 'en')!;
}

/** An unknown code reads as Korea, the country that the service started in. */
export const getCountryName = (code?: string | null) =>
  i18n.t(getCountryByCode(code)?.nation ?? 'title_nation_south_korea');

export type LanguageData = Partial<Country> & { title: string };

/** A language's row in the pickers. A developer variant uses its base language's name. */
export function getLanguageDataByKey(language?: string | null): LanguageData {
  const country = countryOfLanguage(getCorrectLanguage(language));
  const title = country ? i18n.t(country.title) : '';
  return { ...country, title: isDevLanguage(language) ? getDevLanguageDisplay(title) : title };
}

/** A profile's country, stored as a language code, as an ISO code. */
export const getCountryCode = (language?: string | null) => getLanguageDataByKey(language).code ?? 'US';

export const getTimezoneByLanguage = (language?: string | null) => getLanguageDataByKey(language).timezone;

export const getTimeZoneByCountryCode = (code?: string | null) => getCountryByCode(code)?.timezoneOffset ?? TimeZone.KR;

/** `today` is "YYYY-MM-DD", as the offset changes with summer time. */
export function getTimeZoneDisplayByCountryCode(code: string | null | undefined, t: Translate, today: string) {
  const offset = getCountryOffset(code, Date.parse(today)) ?? TimeZone.KR;
  return t('title_choose_timezone_gmt').format(offset > 0 ? `+${offset}` : offset);
}

/** The current time in that zone, "HH:mm". Falls back to the device's zone if the zone is unknown. */
export function getTimeByTimezone(timezone?: string): string {
  const clock = (timeZone?: string) =>
    new Intl.DateTimeFormat('en-GB', { hour: '2-digit', minute: '2-digit', hourCycle: 'h23', timeZone }).format();
  try {
    return clock(timezone || undefined);
  } catch {
    return clock();
  }
}

export interface CountryHolder {
  country?: string | null;
  user?: { country?: string | null } | null;
}

export const getProfileCountry = (profile: CountryHolder) => profile.user?.country || profile.country;
