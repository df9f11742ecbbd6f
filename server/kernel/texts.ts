import { spokenLanguages } from '@/core/i18n/languageRows';
import { sentences, type TextKey } from './sentences';
import { translations } from './translations';

export type { TextKey };

const languages = new Set(['tw', ...Object.keys(spokenLanguages)]);

/** The app's code of a language; the developers' own tables have codes of their own, and read English. */
export const knownLanguage = (code: string): string => (languages.has(code) ? code : 'en');

/** In the app's language codes. A sentence that a language lacks is said in English. */
export const say = (key: TextKey, language: string): string => translations[language]?.[key] ?? sentences[key];
