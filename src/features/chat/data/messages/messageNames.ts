import type { MarkupText } from '@/core/i18n/format';
import { HistoryData, type MessageContent } from '@/core/network/answers/messages';
import { tryDecode } from '@/core/network/shapes';
import { joinMarkup, makeTextHighlight, plainText } from '@/core/utils/markup';
import { getUserByIds } from '@/features/people/data/getUserByIds';
import {
  getHighlightCreatorMessage,
  getNameDisplay,
  makeChatNameHighlight,
  type NamedUser,
} from '../../functions/names';
import { getChatStore } from '../store/chatStore';

interface WrittenMessage {
  group_id?: string | null;
  creator_id?: string | null;
  creator?: NamedUser | null;
  content?: MessageContent | null;
}

/**
 * The sender's display name. The persisted store rarely has the member, so it usually comes from the message's
 * `creator`.
 */
export function getMessageNameDisplay(message: WrittenMessage): string {
  const member = getChatStore().getGroupMember(message.group_id ?? '', message.creator_id ?? '');
  return getNameDisplay(member ?? { member_id: message.creator_id, user: message.creator });
}

/**
 * The names of the members that a history line is about. Without any, `fallback` or the line's creator. `highlight`
 * replaces the name of a single member.
 */
export async function getHighlightActorMessage(
  message: WrittenMessage,
  fallback?: MarkupText,
  highlight?: string,
): Promise<MarkupText> {
  const userIds = tryDecode(HistoryData, message.content?.data)?.members ?? [];
  if (userIds.length === 0) return fallback || getHighlightCreatorMessage(message);
  if (highlight && userIds.length === 1) return makeTextHighlight(plainText(highlight));
  const users = await getUserByIds(userIds);
  return joinMarkup(users.map(makeChatNameHighlight), ', ');
}
