import { reloadIfReplaced } from '@/core/platform/laterScript';
import './format';
import type { MarkupText } from './format';
import { getCurrentLanguage, Languages, localeOf } from './languages';
import { setPageLanguage } from './pageLanguage';
import { LanguageResources, type TextKey, type TextTable } from './tables';
import { en } from './tables/en';

/**
 * Looks a text up. An unknown key is returned as it is; the languages' own names rely on that. So only a key of the
 * tables surely gives a text of ours.
 */
export interface Translate {
  (key: TextKey): MarkupText;
  (key: string): string;
}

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
  return { language, t: ((key: string) => own(table, key) ?? own(en, key) ?? key) as Translate };
}

/** Returns true if this call loaded the table. A language without a table shows English. */
async function load(language: string) {
  if (tables.has(language) || !Object.hasOwn(LanguageResources, language)) return false;
  try {
    tables.set(language, await LanguageResources[language]!());
    return true;
  } catch (error) {
    console.warn('The texts of this language could not be loaded; English stands in.', language, error);
    reloadIfReplaced();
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
 * All texts come from here: functions call `i18n.t`, components `useTranslation()`. English is bundled; other tables
 * load on first use (`ready` at start).
 */
const i18n = {
  /** Settles when the initial language's table has loaded. The splash screen waits for it. */
  ready: loadMissingTexts(),

  /** Call it when the connection is back: a browser can't download a table while offline. */
  loadMissingTexts,

  t: ((key: string) => current.t(key)) as Translate,

  get language() {
    return current.language;
  },

  current: () => current,

  /** Switches the language without storing the choice. If calls overlap, the last one wins. */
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
