import { DEV_LANGUAGE_SUFFIX } from './languages';
// Shared by several tables. Metro would put it into the later script, which a language can't wait for.
import './tables/dayFirstDates';
import { en } from './tables/en';

/** A key of the text tables. Keys also come as plain strings in data, so lookups accept any string. */
export type TextKey = keyof typeof en;

/** One language's texts. What a table lacks shows in English. */
export type TextTable = { readonly [key in TextKey]?: string };

type Load = () => Promise<TextTable>;

/** English is bundled; every other table is loaded when its language is first used. */
const plainTables: Readonly<Record<string, Load>> = {
  vi: async () => (await import('./tables/vi')).vi,
  en: async () => en,
  ko: async () => (await import('./tables/ko')).ko,
  cn: async () => (await import('./tables/cn')).cn,
  jp: async () => (await import('./tables/jp')).jp,
  ru: async () => (await import('./tables/ru')).ru,
  es: async () => (await import('./tables/es')).es,
  id: async () => (await import('./tables/id')).id,
  eg: async () => (await import('./tables/eg')).eg,
  pt: async () => (await import('./tables/pt')).pt,
  de: async () => (await import('./tables/de')).de,
};

const developerTwin = (language: string, load: Load): Load => {
  return async () => {
    const [{ developerTable }, table] = await Promise.all([import('./developerTable'), load()]);
    return developerTable(language, table);
  };
};

/** The languages that have a table, developer variants last. */
export const LanguageResources: Readonly<Record<string, Load>> = {
  ...plainTables,
  ...Object.fromEntries(
    Object.entries(plainTables).map(([language, load]) => [
      language + DEV_LANGUAGE_SUFFIX,
      developerTwin(language, load),
    ]),
  ),
};
