import { getDevLanguage, isDevLanguage } from '@/core/i18n/languages';
import { insertAtPosition } from '@/core/utils/objects';

/** The list with the language's developer twin behind it, which shows every text with its key. */
export function withDevLanguage(languages: readonly string[], code: string): readonly string[] {
  const position = languages.indexOf(code);
  const twin = getDevLanguage(code);
  if (isDevLanguage(code) || position < 0 || languages.includes(twin)) return languages;
  return insertAtPosition([...languages], position + 1, twin);
}
