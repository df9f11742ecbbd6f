import type { FullTable, TextTable } from './tables';
import { en } from './tables/en';

export const DEV_LANGUAGE_SUFFIX = '_dev';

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

interface Language {
  /** The server's code of the developer variant. */
  developerCode: string;
}

interface SpokenLanguage extends Language {
  /** The BCP 47 locale, by which the device writes numbers and dates. */
  locale: string;
  isRightToLeft?: true;
  /** False for a language that isn't in the list, and only comes with a person's profile. */
  isOffered?: false;
}

interface Translated extends SpokenLanguage {
  texts: () => Promise<FullTable>;
}

/** What the table lacks shows in English. */
interface PartlyTranslated extends SpokenLanguage {
  someTexts: () => Promise<TextTable>;
}

/**
 * The languages that have texts, in the order in which people choose one. English is bundled; every other table is
 * loaded when its language is first used.
 */
export const spokenLanguages = {
  en: {
    locale: 'en',
    developerCode: ServerLanguages.ENGLISH_DEV,
    texts: async () => en,
  },
  ko: {
    locale: 'ko',
    developerCode: ServerLanguages.KOREAN_DEV,
    texts: async () => (await import('./tables/ko')).ko,
  },
  vi: {
    locale: 'vi',
    developerCode: ServerLanguages.VIETNAMESE_DEV,
    texts: async () => (await import('./tables/vi')).vi,
  },
  cn: {
    locale: 'zh',
    developerCode: ServerLanguages.CHINESE_DEV,
    texts: async () => (await import('./tables/cn')).cn,
  },
  jp: {
    locale: 'ja',
    developerCode: ServerLanguages.JAPANESE_DEV,
    texts: async () => (await import('./tables/jp')).jp,
  },
  es: {
    locale: 'es',
    developerCode: ServerLanguages.SPANISH_DEV,
    texts: async () => (await import('./tables/es')).es,
  },
  id: {
    locale: 'id',
    developerCode: ServerLanguages.INDONESIA_DEV,
    texts: async () => (await import('./tables/id')).id,
  },
  eg: {
    // Arabic is written with Western digits here.
    locale: 'ar-EG-u-nu-latn',
    developerCode: ServerLanguages.EGYPT_DEV,
    isRightToLeft: true,
    texts: async () => (await import('./tables/eg')).eg,
  },
  pt: {
    locale: 'pt',
    developerCode: ServerLanguages.PORTUGAL_DEV,
    someTexts: async () => (await import('./tables/pt')).pt,
  },
  de: {
    locale: 'de',
    developerCode: ServerLanguages.GERMANY_DEV,
    someTexts: async () => (await import('./tables/de')).de,
  },
  ru: {
    locale: 'ru',
    developerCode: ServerLanguages.RUSSIAN_DEV,
    isOffered: false,
    someTexts: async () => (await import('./tables/ru')).ru,
  },
} satisfies Record<string, Translated | PartlyTranslated>;

/** All languages, by the app's own codes. Most are country codes: "eg" is Arabic, "ar" is Argentina, "in" is India. */
export const languageRows = {
  // These have no texts, and show in English.
  uz: { developerCode: ServerLanguages.UZBEKISTAN_DEV },
  au: { developerCode: ServerLanguages.AUSTRALIA_DEV },
  tw: { developerCode: ServerLanguages.CHINESE_DEV },
  ph: { developerCode: ServerLanguages.PHILIPPINES_DEV },
  mx: { developerCode: ServerLanguages.MEXICO_DEV },
  ar: { developerCode: ServerLanguages.ARGENTINA_DEV },
  in: { developerCode: ServerLanguages.INDIA_DEV },
  gb: { developerCode: ServerLanguages.UNITED_KINGDOM_DEV },
  sa: { developerCode: ServerLanguages.SAUDI_ARABIA_DEV },
  pe: { developerCode: ServerLanguages.PERU_DEV },
  dz: { developerCode: ServerLanguages.ALGERIA_DEV },
  iq: { developerCode: ServerLanguages.IRAQ_DEV },
  za: { developerCode: ServerLanguages.SOUTH_AFRICA_DEV },
  fr: { developerCode: ServerLanguages.FRANCE_DEV },
  it: { developerCode: ServerLanguages.ITALY_DEV },
  br: { developerCode: ServerLanguages.BRAZIL_DEV },
  at: { developerCode: ServerLanguages.AUSTRIA_DEV },
  ch: { developerCode: ServerLanguages.SWITZERLAND_DEV },
  li: { developerCode: ServerLanguages.LIECHTENSTEIN_DEV },
  lu: { developerCode: ServerLanguages.LUXEMBOURG_DEV },
  be: { developerCode: ServerLanguages.BELGIUM_DEV },
  co: { developerCode: ServerLanguages.COLOMBIA_DEV },
  ...spokenLanguages,
};

/** A language without texts has only its `developerCode`. */
export const findLanguage = (code: string): Partial<SpokenLanguage> | undefined =>
  (languageRows as Readonly<Record<string, Partial<SpokenLanguage>>>)[code];

/** The languages that people can choose, in the order of the list. */
export const offeredLanguages = () =>
  (Object.keys(spokenLanguages) as (keyof typeof spokenLanguages)[]).filter(
    code => findLanguage(code)?.isOffered !== false,
  );

/** The ISO 639 code of a language that has texts: "ja" for "jp". Any other code comes back as it is. */
export const isoLanguage = (code: string) => findLanguage(code)?.locale?.split('-')[0] ?? code;
