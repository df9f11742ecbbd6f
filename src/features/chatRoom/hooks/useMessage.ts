import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { withCreators, type ChatMessage } from '@/features/chat/data/members/observePeople';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** One stored message with its creator, kept current. The server isn't asked. Unsent messages have no number to ask by. */
export function useMessage(
  groupId: string | null | undefined,
  messageId: number | string | null | undefined,
): ChatMessage | undefined {
  const number = Number(messageId);
  const observe = () => withCreators(getChatStore2().getMessage(groupId!, number).observe());
  return useLiveQuery(groupId && number ? { key: `${groupId} ${number}`, observe } : undefined)?.[0];
}
