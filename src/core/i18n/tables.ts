import { DEV_LANGUAGE_SUFFIX, spokenLanguages } from './languageRows';
// Shared by several tables. Metro would put it into the later script, which a language can't wait for.
import './tables/dayFirstDates';
import type { en } from './tables/en';

/** A key of the text tables. Keys also come as plain strings in data, so lookups accept any string. */
export type TextKey = keyof typeof en;

/** Some of a language's texts. What a table lacks shows in English. */
export type TextTable = { readonly [key in TextKey]?: string };

/** All texts of a language: a missing one is a compile error. */
export type FullTable = { readonly [key in TextKey]: string };

type Load = () => Promise<TextTable>;

const developerTwin = (language: string, load: Load): Load => {
  return async () => {
    const [{ developerTable }, table] = await Promise.all([import('./developerTable'), load()]);
    return developerTable(language, table);
  };
};

const plainTables = Object.entries(spokenLanguages).map(([language, row]): [string, Load] => [
  language,
  'texts' in row ? row.texts : row.someTexts,
]);

/** The languages that have a table, developer variants last. */
export const LanguageResources: Readonly<Record<string, Load>> = Object.fromEntries([
  ...plainTables,
  ...plainTables.map(([language, load]) => [language + DEV_LANGUAGE_SUFFIX, developerTwin(language, load)]),
]);
