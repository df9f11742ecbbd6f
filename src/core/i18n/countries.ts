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

type Row = [Language, string, string, string, number, TextKey, string];

const rows: Row[] = [
  ['vi', 'Tiếng Việt', 'VN', 'Asia/Ho_Chi_Minh', 7, 'title_nation_vietnam', '+84'],
  ['en', 'English', 'US', 'America/Chicago', -5, 'title_nation_united_states', '+1'],
  ['cn', '中文（简体)', 'CN', 'Asia/Shanghai', 8, 'title_nation_chinese', '+86'],
  ['ko', '한국어', 'KR', 'Asia/Seoul', 9, 'title_nation_south_korea', '+82'],
  ['jp', '日本語', 'JP', 'Asia/Tokyo', 9, 'title_nation_japanese', '+81'],
  ['ru', 'Русский', 'RU', 'Europe/Moscow', 3, 'title_nation_russian', '+7'],
  ['es', 'Español', 'ES', 'Europe/Madrid', 1, 'title_nation_spanish', '+34'],
  ['uz', 'Oʻzbekcha', 'UZ', 'Asia/Tashkent', 5, 'title_nation_uzbekistan', '+998'],
  ['de', 'Deutsch', 'DE', 'Europe/Berlin', 1, 'title_nation_germany', '+49'],
  ['au', 'English (Australia)', 'AU', 'Australia/Sydney', 10, 'title_nation_australia', '+61'],
  ['id', 'Bahasa Indonesia', 'ID', 'Asia/Jakarta', 7, 'title_nation_indonesia', '+62'],
  ['eg', 'العربية', 'EG', 'Africa/Cairo', 2, 'title_nation_egypt', '+20'],
  ['tw', '繁體中文', 'TW', 'Asia/Taipei', 8, 'title_nation_taiwan', '+886'],
  ['ph', 'Filipino', 'PH', 'Asia/Manila', 8, 'title_nation_philippines', '+63'],
  ['mx', 'Español (México)', 'MX', 'America/Mexico_City', -6, 'title_nation_mexico', '+52'],
  ['ar', 'Español (Argentina)', 'AR', 'America/Argentina/Buenos_Aires', -3, 'title_nation_argentina', '+54'],
  ['in', 'हिन्दी', 'IN', 'Asia/Kolkata', 5.5, 'title_nation_india', '+91'],
  ['gb', 'English (UK)', 'GB', 'Europe/London', 1, 'title_nation_united_kingdom', '+44'],
  ['sa', 'العربية (السعودية)', 'SA', 'Asia/Riyadh', 3, 'title_nation_saudi_arabia', '+966'],
  ['pe', 'Español (Perú)', 'PE', 'America/Lima', -5, 'title_nation_peru', '+51'],
  ['dz', 'العربية (الجزائر)', 'DZ', 'Africa/Algiers', 1, 'title_nation_algeria', '+213'],
  ['iq', 'العربية (العراق)', 'IQ', 'Asia/Baghdad', 3, 'title_nation_iraq', '+964'],
  ['za', 'English (South Africa)', 'ZA', 'Africa/Johannesburg', 2, 'title_nation_south_africa', '+27'],
  ['fr', 'Français', 'FR', 'Europe/Paris', 2, 'title_nation_france', '+33'],
  ['it', 'Italiano', 'IT', 'Europe/Rome', 2, 'title_nation_italy', '+39'],
  ['pt', 'Português', 'PT', 'Europe/Lisbon', 1, 'title_nation_portugal', '+351'],
  ['br', 'Português (Brasil)', 'BR', 'America/Sao_Paulo', -3, 'title_nation_brazil', '+55'],
  ['at', 'Deutsch (Österreich)', 'AT', 'Europe/Vienna', 2, 'title_nation_austria', '+43'],
  ['ch', 'Deutsch (Schweiz)', 'CH', 'Europe/Zurich', 2, 'title_nation_switzerland', '+41'],
  ['li', 'Deutsch (Liechtenstein)', 'LI', 'Europe/Vaduz', 2, 'title_nation_liechtenstein', '+423'],
  ['lu', 'Français (Luxembourg)', 'LU', 'Europe/Luxembourg', 2, 'title_nation_luxembourg', '+352'],
  ['be', 'Français (Belgique)', 'BE', 'Europe/Brussels', 2, 'title_nation_belgium', '+32'],
  ['co', 'Español (Colombia)', 'CO', 'America/Bogota', -5, 'title_nation_colombia', '+57'],
];

export const countryDatas: Country[] = rows.map(
  ([language, title, code, timezone, timezoneOffset, nation, dial_code]) => ({
    language,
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

export function getTimeZoneDisplayByCountryCode(code: string | null | undefined, t: Translate) {
  const offset = getTimeZoneByCountryCode(code);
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
