import { eq } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { messageSchema } from '@/core/storage/tables/messages';
import { confirmedNumbers } from '@/features/chat/data/sending/attempts';
import { useStoredMessage } from '@/features/messages/hooks/useMessage';

/**
 * A message by its number. One that isn't sent yet is named by its row's id, and is followed to the server's copy once
 * that replaces the row. Null if there is no such message.
 */
export function useNote(groupId: string, messageId: number | string) {
  const rowId = Number.isNaN(Number(messageId)) ? String(messageId) : undefined;
  const rows = useLiveQuery(rowId ? database.query(messageSchema, eq(messageSchema.id, rowId)) : undefined);
  const confirmed = rowId && rows?.length === 0 ? confirmedNumbers.get(rowId) : undefined;
  const sent = useStoredMessage(groupId, rowId ? confirmed : messageId);
  const isGone = rowId && !confirmed ? rows?.length === 0 : sent === null;
  return sent ?? rows?.[0] ?? (isGone ? null : undefined);
}
