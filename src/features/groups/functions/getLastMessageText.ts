import type { Translate } from '@/core/i18n/i18n';
import { isMe } from '@/core/storage/signInKeys';
import type { GroupModel } from '@/core/storage/tables/groups';
import { getHistoryTitle, getLastMessageDisplay, isCorrection } from '@/features/chat/functions/messageTexts';
import { getTranslatedTexts } from '@/features/messages/functions/translatedTexts';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';

/** A chat's newest message on one line, translated if somebody else wrote it and it comes with a translation. */
export function getLastMessageText(message: GroupModel['latest_message'] | undefined, t: Translate): string {
  if (!message) return '';
  // It takes the place of the message that people would look for, so it says what it is.
  if (message.creator && isCorrection(message.content)) {
    return getHistoryTitle(message).format(getUserDisplayName(message.creator));
  }
  // A recalled or hidden message may still carry its translations.
  const mayBeTranslated = !isMe(message.creator_id) && !message.is_recalled && !message.is_hide;
  const translated = mayBeTranslated ? getTranslatedTexts(message) : undefined;
  if (translated?.hasTranslate) return translated.translateTextList.map(text => ` ${text}`).join('');
  return getLastMessageDisplay(message, t);
}

/** Of a locked chat, a list tells what its notifications tell: that something new is there. The PIN protects the rest. */
export const getLockedText = ({ current_message_id, latest_seen }: Partial<GroupModel>, t: Translate): string =>
  (current_message_id ?? 0) > (latest_seen ?? 0) ? t('title_chat_last_message_locked') : '';
