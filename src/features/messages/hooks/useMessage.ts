import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { withCreators, type ChatMessage } from '@/features/chat/data/members/observePeople';
import { getChatStore2 } from '@/features/chat/data/store/databaseChatStore';

/** One stored message with its creator, kept current: null if there is none, and undefined until that is known. */
export function useStoredMessage(
  groupId: string | null | undefined,
  messageId: number | string | null | undefined,
): ChatMessage | null | undefined {
  const number = Number(messageId);
  const observe = () => withCreators(getChatStore2().getMessage(groupId!, number).observe());
  const rows = useLiveQuery(groupId && number ? { key: `${groupId} ${number}`, observe } : undefined);
  return rows && (rows[0] ?? null);
}

/** The server isn't asked. Unsent messages have no number to ask by. */
export const useMessage = (...message: Parameters<typeof useStoredMessage>): ChatMessage | undefined =>
  useStoredMessage(...message) ?? undefined;
