import { openKeyValueStore } from '@/core/platform/keyValue';
import { readItem } from '@/core/platform/keyValue/items';

/** The key of the chosen language in the key-value storage. */
export const LANGUAGE = 'DARO_LANGUAGE';

export const DEV_LANGUAGE_SUFFIX = '_dev';

/** The app's own language codes. Most are country codes: "eg" is Arabic, "ar" is Argentina, "in" is India. */
const plainLanguages = {
  VI: 'vi',
  EN: 'en',
  KO: 'ko',
  CN: 'cn',
  JP: 'jp',
  RU: 'ru',
  ES: 'es',
  UZ: 'uz',
  DE: 'de',
  AU: 'au',
  ID: 'id',
  EG: 'eg',
  TW: 'tw',
  PH: 'ph',
  MX: 'mx',
  AR: 'ar',
  IN: 'in',
  GB: 'gb',
  SA: 'sa',
  PE: 'pe',
  DZ: 'dz',
  IQ: 'iq',
  ZA: 'za',
  FR: 'fr',
  IT: 'it',
  BR: 'br',
  AT: 'at',
  CH: 'ch',
  LI: 'li',
  LU: 'lu',
  BE: 'be',
  CO: 'co',
  PT: 'pt',
} as const;

type PlainLanguages = typeof plainLanguages;
type DevLanguages = { readonly [member in keyof PlainLanguages as `${member}_DEV`]: `${PlainLanguages[member]}_dev` };

/** Every language has a developer variant, which shows each text with its key's code in front. */
export const Languages = {
  ...plainLanguages,
  ...(Object.fromEntries(
    Object.entries(plainLanguages).map(([member, code]) => [`${member}_DEV`, code + DEV_LANGUAGE_SUFFIX]),
  ) as DevLanguages),
};

export type Language = (typeof Languages)[keyof typeof Languages];

/** The server's language codes. Developer variants have codes of their own there. */
export const ServerLanguages = {
  ENGLISH: 'en',
  VIETNAMESE: 'vi',
  KOREAN: 'ko',
  CHINESE: 'cn',
  JAPANESE: 'jp',
  RUSSIAN: 'ru',
  SPANISH: 'es',
  GERMANY: 'de',
  AUSTRALIA: 'au',
  UZBEKISTAN: 'uz',
  EGYPT: 'eg',
  INDONESIA: 'id',
  INDIA: 'in',
  UNITED_KINGDOM: 'gb',
  CANADA: 'ca',
  PHILIPPINES: 'ph',
  MEXICO: 'mx',
  ARGENTINA: 'ar',
  COLOMBIA: 'co',
  UAE: 'ae',
  SAUDI_ARABIA: 'sa',
  PERU: 'pe',
  ALGERIA: 'dz',
  IRAQ: 'iq',
  SOUTH_AFRICA: 'za',
  FRANCE: 'fr',
  ITALY: 'it',
  BRAZIL: 'br',
  AUSTRIA: 'at',
  SWITZERLAND: 'ch',
  LIECHTENSTEIN: 'li',
  LUXEMBOURG: 'lu',
  BELGIUM: 'be',
  PORTUGUESE: 'pt',
  ENGLISH_DEV: 'tk',
  VIETNAMESE_DEV: 'va',
  KOREAN_DEV: 'aq',
  CHINESE_DEV: 'udm',
  JAPANESE_DEV: 'im',
  RUSSIAN_DEV: 'rw',
  SPANISH_DEV: 'ss',
  GERMANY_DEV: 'ag',
  AUSTRALIA_DEV: 'aw',
  UZBEKISTAN_DEV: 'io',
  EGYPT_DEV: 'ms',
  INDONESIA_DEV: 'je',
  INDIA_DEV: 'cx',
  UNITED_KINGDOM_DEV: 'cc',
  CANADA_DEV: 'fk',
  PHILIPPINES_DEV: 'pn',
  MEXICO_DEV: 'bl',
  ARGENTINA_DEV: 'nu',
  COLOMBIA_DEV: 'sh',
  UAE_DEV: 'pm',
  SAUDI_ARABIA_DEV: 'sj',
  PERU_DEV: 'eh',
  ALGERIA_DEV: 'nr',
  IRAQ_DEV: 'yt',
  SOUTH_AFRICA_DEV: 'tv',
  FRANCE_DEV: 'ai',
  ITALY_DEV: 'wf',
  BRAZIL_DEV: 'pw',
  AUSTRIA_DEV: 'tc',
  SWITZERLAND_DEV: 'ck',
  LIECHTENSTEIN_DEV: 'mf',
  LUXEMBOURG_DEV: 'sx',
  BELGIUM_DEV: 'kn',
  PORTUGAL_DEV: 'ki',
} as const;

const developerServerCodes: Readonly<Record<string, string>> = {
  vi_dev: ServerLanguages.VIETNAMESE_DEV,
  en_dev: ServerLanguages.ENGLISH_DEV,
  ko_dev: ServerLanguages.KOREAN_DEV,
  cn_dev: ServerLanguages.CHINESE_DEV,
  jp_dev: ServerLanguages.JAPANESE_DEV,
  ru_dev: ServerLanguages.RUSSIAN_DEV,
  es_dev: ServerLanguages.SPANISH_DEV,
  uz_dev: ServerLanguages.UZBEKISTAN_DEV,
  de_dev: ServerLanguages.GERMANY_DEV,
  au_dev: ServerLanguages.AUSTRALIA_DEV,
  id_dev: ServerLanguages.INDONESIA_DEV,
  eg_dev: ServerLanguages.EGYPT_DEV,
  tw_dev: ServerLanguages.CHINESE_DEV,
  ph_dev: ServerLanguages.PHILIPPINES_DEV,
  mx_dev: ServerLanguages.MEXICO_DEV,
  ar_dev: ServerLanguages.ARGENTINA_DEV,
  in_dev: ServerLanguages.INDIA_DEV,
  gb_dev: ServerLanguages.UNITED_KINGDOM_DEV,
  sa_dev: ServerLanguages.SAUDI_ARABIA_DEV,
  pe_dev: ServerLanguages.PERU_DEV,
  dz_dev: ServerLanguages.ALGERIA_DEV,
  iq_dev: ServerLanguages.IRAQ_DEV,
  za_dev: ServerLanguages.SOUTH_AFRICA_DEV,
  fr_dev: ServerLanguages.FRANCE_DEV,
  it_dev: ServerLanguages.ITALY_DEV,
  br_dev: ServerLanguages.BRAZIL_DEV,
  at_dev: ServerLanguages.AUSTRIA_DEV,
  ch_dev: ServerLanguages.SWITZERLAND_DEV,
  li_dev: ServerLanguages.LIECHTENSTEIN_DEV,
  lu_dev: ServerLanguages.LUXEMBOURG_DEV,
  be_dev: ServerLanguages.BELGIUM_DEV,
  co_dev: ServerLanguages.COLOMBIA_DEV,
  pt_dev: ServerLanguages.PORTUGAL_DEV,
};

/** The three-letter codes of the translator on the device. */
export const LanguageCode = { VI: 'vie', KO: 'kor', EN: 'eng', CN: 'cmn' } as const;

/** The language at first start: English, whatever the device's language is. */
export const getDeviceLang = (): Language => Languages.EN;

/** The chosen language, which may be a developer variant. Read from the store directly, as i18n lies below storage. */
export const getCurrentLanguage = (): string =>
  readItem<string>(openKeyValueStore('default'), LANGUAGE) || getDeviceLang();

/** The language without its variant: "ko" for "ko_dev". Without a code, that of the app. */
export const getCorrectLanguage = (language?: string | null): string =>
  (language ?? getCurrentLanguage()).split(/[_-]/)[0]!;

export const isDevLanguage = (language?: string | null) => !!language?.includes(DEV_LANGUAGE_SUFFIX);

export const getDevLanguage = (language: string) =>
  isDevLanguage(language) ? language : language + DEV_LANGUAGE_SUFFIX;

export const getDevLanguageDisplay = (title: string) => `${title} (Dev)`;

const locales: Readonly<Record<string, string>> = {
  [Languages.VI]: 'vi',
  [Languages.EN]: 'en',
  [Languages.KO]: 'ko',
  [Languages.CN]: 'zh',
  [Languages.JP]: 'ja',
  [Languages.RU]: 'ru',
  [Languages.ES]: 'es',
  [Languages.DE]: 'de',
  [Languages.ID]: 'id',
  // Arabic, written with Western digits here.
  [Languages.EG]: 'ar-EG-u-nu-latn',
  [Languages.PT]: 'pt',
};

/** The BCP 47 locale for platform APIs. A language without a table gets English. */
export const localeOf = (language: string) => locales[getCorrectLanguage(language)] ?? 'en';

/** Of the languages that have texts, only Arabic is read from right to left. */
export const isRightToLeft = (language: string) => getCorrectLanguage(language) === Languages.EG;

/** What every request tells the server about the user's language. */
export function getLanguageSendServer(): string {
  const language = getCurrentLanguage();
  return isDevLanguage(language) ? (developerServerCodes[language] ?? ServerLanguages.KOREAN) : language;
}

/** The languages that people can choose, in the order of the list. */
export const getLanguageDatas = (): Language[] => [
  Languages.EN,
  Languages.KO,
  Languages.VI,
  Languages.CN,
  Languages.JP,
  Languages.ES,
  Languages.ID,
  Languages.EG,
  Languages.PT,
  Languages.DE,
];

export interface TargetLanguageHolder {
  target_language?: string | null;
  user?: { target_language?: string | null } | null;
}

/** The language that a person's messages are translated into. */
export const getTargetLanguage = (profile: TargetLanguageHolder) =>
  profile.user?.target_language || profile.target_language;
