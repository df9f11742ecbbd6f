import type { MessageContent } from '@/core/network/answers/messages';
import { makeTextHighlight, plainText } from '@/core/utils/markup';
import { getSocialStore2 } from '@/features/friends/data/databaseSocialStore';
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

/** Who wrote the message. Members live in the database, so mostly the message itself must tell. */
export function getMessageNameDisplay(message: WrittenMessage): string {
  const member = getChatStore().getGroupMember(message.group_id ?? '', message.creator_id ?? '');
  return getNameDisplay(member ?? { member_id: message.creator_id, user: message.creator });
}

/** The people whom a line of history is about: without any, `fallback` or whoever wrote it; `highlight` names a single one. */
export async function getHighlightActorMessage(
  message: WrittenMessage,
  fallback?: string,
  highlight?: string,
): Promise<string> {
  const userIds = (message.content?.data as { members?: string[] | null } | undefined)?.members ?? [];
  if (userIds.length === 0) return fallback || getHighlightCreatorMessage(message);
  if (highlight && userIds.length === 1) return makeTextHighlight(plainText(highlight));
  const users = await getSocialStore2().getUserByIds(userIds);
  return users.map(makeChatNameHighlight).join(', ');
}
