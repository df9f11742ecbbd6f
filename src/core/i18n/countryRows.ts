/*
 * Holds the fixed data that ties each language of the app to one country. `countries.ts` turns the
 * rows into `countryDatas`, and `countryOffset.ts` searches them by country code for a time zone.
 * Both keep or follow the order written here, and lookups take the first match, so a code or
 * calling code may occur only once. The key type comes from `languageRows`, so a language without
 * a row, or a row without a language, doesn't compile. Both imports are types only and load
 * nothing at run time.
 */
import type { languageRows } from './languageRows';
import type { TextKey } from './tables';

/**
 * Readers take the columns by position, so swapping two of the same type still compiles but mixes
 * up the data. The offset may be a fraction, such as 5.5, and must stay within half a day of the
 * zone's real one: `getCountryOffset` uses it to tell which day a clock time belongs to. The
 * calling code includes its "+", since `getCurrentCountry` adds one to the digits before it
 * searches.
 */
type Row = readonly [
  title: string,
  code: string,
  timezone: string,
  timezoneOffset: number,
  nation: TextKey,
  dial_code: string,
];

/** Each language's own name and its country, in the order of the country lists. `Country` explains the columns. */
export const countryRows: Readonly<Record<keyof typeof languageRows, Row>> = {
  vi: ['Tiếng Việt', 'VN', 'Asia/Ho_Chi_Minh', 7, 'title_nation_vietnam', '+84'],
  en: ['English', 'US', 'America/Chicago', -5, 'title_nation_united_states', '+1'],
  cn: ['中文（简体)', 'CN', 'Asia/Shanghai', 8, 'title_nation_chinese', '+86'],
  ko: ['한국어', 'KR', 'Asia/Seoul', 9, 'title_nation_south_korea', '+82'],
  jp: ['日本語', 'JP', 'Asia/Tokyo', 9, 'title_nation_japanese', '+81'],
  ru: ['Русский', 'RU', 'Europe/Moscow', 3, 'title_nation_russian', '+7'],
  es: ['Español', 'ES', 'Europe/Madrid', 1, 'title_nation_spanish', '+34'],
  uz: ['Oʻzbekcha', 'UZ', 'Asia/Tashkent', 5, 'title_nation_uzbekistan', '+998'],
  de: ['Deutsch', 'DE', 'Europe/Berlin', 1, 'title_nation_germany', '+49'],
  au: ['English (Australia)', 'AU', 'Australia/Sydney', 10, 'title_nation_australia', '+61'],
  id: ['Bahasa Indonesia', 'ID', 'Asia/Jakarta', 7, 'title_nation_indonesia', '+62'],
  eg: ['العربية', 'EG', 'Africa/Cairo', 2, 'title_nation_egypt', '+20'],
  tw: ['繁體中文', 'TW', 'Asia/Taipei', 8, 'title_nation_taiwan', '+886'],
  ph: ['Filipino', 'PH', 'Asia/Manila', 8, 'title_nation_philippines', '+63'],
  mx: ['Español (México)', 'MX', 'America/Mexico_City', -6, 'title_nation_mexico', '+52'],
  ar: ['Español (Argentina)', 'AR', 'America/Argentina/Buenos_Aires', -3, 'title_nation_argentina', '+54'],
  in: ['हिन्दी', 'IN', 'Asia/Kolkata', 5.5, 'title_nation_india', '+91'],
  gb: ['English (UK)', 'GB', 'Europe/London', 1, 'title_nation_united_kingdom', '+44'],
  sa: ['العربية (السعودية)', 'SA', 'Asia/Riyadh', 3, 'title_nation_saudi_arabia', '+966'],
  pe: ['Español (Perú)', 'PE', 'America/Lima', -5, 'title_nation_peru', '+51'],
  dz: ['العربية (الجزائر)', 'DZ', 'Africa/Algiers', 1, 'title_nation_algeria', '+213'],
  iq: ['العربية (العراق)', 'IQ', 'Asia/Baghdad', 3, 'title_nation_iraq', '+964'],
  za: ['English (South Africa)', 'ZA', 'Africa/Johannesburg', 2, 'title_nation_south_africa', '+27'],
  fr: ['Français', 'FR', 'Europe/Paris', 2, 'title_nation_france', '+33'],
  it: ['Italiano', 'IT', 'Europe/Rome', 2, 'title_nation_italy', '+39'],
  pt: ['Português', 'PT', 'Europe/Lisbon', 1, 'title_nation_portugal', '+351'],
  br: ['Português (Brasil)', 'BR', 'America/Sao_Paulo', -3, 'title_nation_brazil', '+55'],
  at: ['Deutsch (Österreich)', 'AT', 'Europe/Vienna', 2, 'title_nation_austria', '+43'],
  ch: ['Deutsch (Schweiz)', 'CH', 'Europe/Zurich', 2, 'title_nation_switzerland', '+41'],
  li: ['Deutsch (Liechtenstein)', 'LI', 'Europe/Vaduz', 2, 'title_nation_liechtenstein', '+423'],
  lu: ['Français (Luxembourg)', 'LU', 'Europe/Luxembourg', 2, 'title_nation_luxembourg', '+352'],
  be: ['Français (Belgique)', 'BE', 'Europe/Brussels', 2, 'title_nation_belgium', '+32'],
  co: ['Español (Colombia)', 'CO', 'America/Bogota', -5, 'title_nation_colombia', '+57'],
};
