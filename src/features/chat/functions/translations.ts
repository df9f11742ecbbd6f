import { getUid } from '@/core/storage/signInKeys';

type ByLanguage<T> = Readonly<Record<string, T | null | undefined>> | null | undefined;

export interface Translations {
  translation_message?: ByLanguage<string>;
  /** By language: the ids of the users that the translation is for. */
  translation_member?: ByLanguage<readonly string[]>;
}

export const findTranslationListKeyByUid = (members: Translations['translation_member'], userId: string | undefined) =>
  Object.entries(members ?? {}).flatMap(([language, userIds]) =>
    userId !== undefined && userIds?.includes(userId) ? language : [],
  );

export const findTranslationKeyByUid = (members: Translations['translation_member'], userId: string | undefined) =>
  findTranslationListKeyByUid(members, userId)[0] ?? '';

/** The message in the person's language; empty when it wasn't translated for them. */
export const getTranslateTextContent = ({ translation_message, translation_member }: Translations): string =>
  translation_message?.[findTranslationKeyByUid(translation_member, getUid())] || '';

export interface TranslationResult {
  translateTextList: string[];
  hasTranslate: boolean;
}

/** The translations shown under a message. Its sender sees one for each language that lists them. */
export function getTranslateTextContentList(
  translations: Translations,
  isMine: boolean,
  untranslated = '',
): TranslationResult {
  if (!isMine) {
    const text = getTranslateTextContent(translations);
    return { translateTextList: [text || untranslated].filter(Boolean), hasTranslate: text !== '' };
  }
  const languages = findTranslationListKeyByUid(translations.translation_member, getUid());
  const texts = languages.flatMap(language => translations.translation_message?.[language] || []);
  return { translateTextList: texts, hasTranslate: texts.length > 0 };
}
