import { eq } from 'drizzle-orm';
import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { remove, update } from '@/core/storage/database/operations';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { MessageState } from '../../constants/messageTypes';
import { getChatStore } from '../store/chatStore';
import { isBeingSent } from './sendMessage';

/** The server hasn't confirmed a message that has no number. */
const isUnconfirmed = eq(messageSchema.message_id, 0);

/** The placeholders of album uploads, which resume by themselves. */
function uploadingMessageIds() {
  const albums = Object.values(getChatStore().uploadAlbums.byGroupId).flatMap(group => Object.values(group));
  return new Set(albums.flatMap(({ byId }) => Object.values(byId).map(({ messageId }) => messageId)));
}

/** Marks as failed what was being sent when the app ended. Attempts stay: the server may have these messages. */
export async function markInterruptedMessages(): Promise<void> {
  const isSending = eq(messageSchema.state, MessageState.STATE_SENDING);
  const rows = await database.query(messageSchema, isUnconfirmed, isSending).fetch();
  const uploading = uploadingMessageIds();
  const interrupted = rows.filter(({ id }) => !isBeingSent(id) && !uploading.has(id));
  if (interrupted.length === 0) return;
  // A placeholder is useless without its upload.
  const isOrphan = ({ content }: MessageModel) => !!(content.data as { upload_id?: string } | undefined)?.upload_id;
  const idsOf = (messages: readonly MessageModel[]) => messages.map(({ id }) => id);
  await database.write(
    remove(messageSchema, idsOf(interrupted.filter(isOrphan))),
    update(messageSchema, idsOf(interrupted), message => void (message.state = MessageState.STATE_FAILED)),
  );
}

/** In the order in which they were written. */
export async function findFailedMessages() {
  await markInterruptedMessages();
  const isFailed = eq(messageSchema.state, MessageState.STATE_FAILED);
  const rows = await database.query(messageSchema, isUnconfirmed, isFailed, sortBy(messageSchema.created_at)).fetch();
  return rows as (MessageModel & { group_id: string })[];
}
