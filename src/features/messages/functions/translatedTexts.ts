import { dictionary, id, list, record, text, tryDecode } from '@/core/network/shapes';
import { getTranslateTextContentList, type TranslationResult } from '@/features/chat/functions/translations';
import { isOwnMessage } from './withheld';

/** A stored message, a chat's `latest_message`, or one that isn't sent yet. */
export interface TranslatedMessage {
  message_id?: number | null;
  type?: string | null;
  state?: string | null;
  creator_id?: string | null;
  creator?: { id?: string | null; original_id?: string | null } | null;
  content?: Record<string, unknown> | null;
}

const translations = { translation_message: dictionary(text), translation_member: dictionary(list(id)) };
const Content = record({}, { message: text, ...translations });
/** A post keeps its text and translations under `content.data`. */
const Data = record({}, { content: text, ...translations });

function read(message: TranslatedMessage | null | undefined) {
  const content = tryDecode(Content, message?.content);
  const data = tryDecode(Data, message?.content?.data);
  return {
    untranslated: content?.message || data?.content || '',
    translation_message: content?.translation_message ?? data?.translation_message,
    translation_member: content?.translation_member ?? data?.translation_member,
  };
}

/** The translations that the server has made for the person. */
export function getTranslatedTexts(
  message: TranslatedMessage | null | undefined,
): TranslationResult & { untranslated: string } {
  const { untranslated, ...translated } = read(message);
  return { untranslated, ...getTranslateTextContentList(translated, isOwnMessage(message ?? {}), untranslated) };
}

/** What is copied or posted: the translations, then the message's own text, one to a line. */
export function getActionText(message: TranslatedMessage | null | undefined): string {
  const { hasTranslate, translateTextList } = getTranslatedTexts(message);
  const own = tryDecode(text, message?.content?.message) ?? '';
  return hasTranslate ? [...translateTextList, own].join('\n') : own;
}
