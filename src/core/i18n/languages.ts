import { openKeyValueStore } from '@/core/platform/keyValue';
import { readItem } from '@/core/platform/keyValue/items';
import { inDirection, isReversed } from './format';
import { DEV_LANGUAGE_SUFFIX, findLanguage, languageRows, offeredLanguages, ServerLanguages } from './languageRows';

/** The key of the chosen language in the key-value storage. */
export const LANGUAGE = 'DARO_LANGUAGE';

type PlainLanguage = keyof typeof languageRows;

type PlainLanguages = { readonly [code in PlainLanguage as Uppercase<code>]: code };
type DevLanguages = { readonly [code in PlainLanguage as `${Uppercase<code>}_DEV`]: `${code}_dev` };

const namesWith = (ending: string) =>
  Object.keys(languageRows).map(code => [(code + ending).toUpperCase(), code + ending]);

/** Every language has a developer variant, which shows each text with its key's code in front. */
export const Languages = Object.fromEntries([...namesWith(''), ...namesWith(DEV_LANGUAGE_SUFFIX)]) as PlainLanguages &
  DevLanguages;

export type Language = (typeof Languages)[keyof typeof Languages];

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

/** The BCP 47 locale for platform APIs. A language without a table gets English. */
export const localeOf = (language: string) => findLanguage(getCorrectLanguage(language))?.locale ?? 'en';

export const isRightToLeft = (language: string) => !!findLanguage(getCorrectLanguage(language))?.isRightToLeft;

/**
 * Gives a line the direction of the text that fills it. By itself, a browser takes it from the first letter. A line that is
 * too long is cut at the end of its direction, and a text that runs the other way would lose its beginning there.
 */
export const inDirectionOf = (text: string, line: string) =>
  inDirection(line, isReversed(text) ?? isRightToLeft(getCurrentLanguage()));

/** Texts in a row, such as a name and what that person says. The last one may be long. */
export const inReadingOrder = (texts: readonly string[], separator: string) =>
  inDirectionOf(texts.at(-1) ?? '', texts.join(separator));

/** For a name among others in a line. One that runs against the app's language would change their order. */
export function setApart(name: string): string {
  const own = isRightToLeft(getCurrentLanguage());
  return (isReversed(name) ?? own) === own ? name : `\u2068${name}\u2069`;
}

/** What every request tells the server about the user's language. */
export function getLanguageSendServer(): string {
  const language = getCurrentLanguage();
  if (!isDevLanguage(language)) return language;
  return findLanguage(language.slice(0, -DEV_LANGUAGE_SUFFIX.length))?.developerCode ?? ServerLanguages.KOREAN;
}

/** The languages that people can choose, in the order of the list. */
export const getLanguageDatas = (): Language[] => offeredLanguages();

export interface TargetLanguageHolder {
  target_language?: string | null;
  user?: { target_language?: string | null } | null;
}

/** The language that a person's messages are translated into. */
export const getTargetLanguage = (profile: TargetLanguageHolder) =>
  profile.user?.target_language || profile.target_language;
