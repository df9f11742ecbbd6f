import './format';
import { getCurrentLanguage, Languages, localeOf } from './languages';
import { setPageLanguage } from './pageLanguage';
import { LanguageResources, type TextKey, type TextTable } from './tables';
import { en } from './tables/en';

/** Looks a text up. What no table holds comes back as it was given: languages' own names rely on it. */
export type Translate = (key: TextKey | (string & {})) => string;

export interface Translation {
  readonly t: Translate;
  readonly language: string;
}

const tables = new Map<string, TextTable>([[Languages.EN, en]]);
const listeners = new Set<() => void>();

const own = (table: TextTable | undefined, key: string) =>
  table && Object.hasOwn(table, key) ? table[key as TextKey] : undefined;

function translationFor(language: string): Translation {
  const table = tables.get(language);
  return { language, t: key => own(table, key) ?? own(en, key) ?? key };
}

/** True when the language's texts have just arrived; a language without a table shows English. */
async function load(language: string) {
  if (tables.has(language) || !Object.hasOwn(LanguageResources, language)) return false;
  try {
    tables.set(language, await LanguageResources[language]!());
    return true;
  } catch (error) {
    console.warn('The texts of this language could not be loaded; English stands in.', language, error);
    return false;
  }
}

function show(language: string) {
  current = translationFor(language);
  setPageLanguage(localeOf(language));
  listeners.forEach(listener => listener());
}

async function loadMissingTexts() {
  const language = wanted;
  if ((await load(language)) && wanted === language) show(language);
}

let current = translationFor(getCurrentLanguage());
let wanted = current.language;
setPageLanguage(localeOf(wanted));

/**
 * Every text that the app shows comes from here. Functions ask `i18n.t`, components `useTranslation()`.
 * English is there at once; another language's texts come when it is first used (`ready` at start).
 */
const i18n = {
  /** Settles when the start language's texts are there: the splash screen waits for it. */
  ready: loadMissingTexts(),

  /** A browser can't fetch a language's texts while it is offline: to be called when the connection is back. */
  loadMissingTexts,

  t: ((key: string) => current.t(key)) as Translate,

  get language() {
    return current.language;
  },

  current: () => current,

  /** Only shows the language: storing the choice is the caller's step. The newest wish wins. */
  async changeLanguage(language: string) {
    wanted = language;
    await load(language);
    if (wanted === language) show(language);
  },

  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

export default i18n;
