import { and, eq } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import { isLocalUrl } from '@/core/network/mediaUrls';
import { chatApi } from '@/core/network/services/registry';
import { uploadFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { cloneObject } from '@/core/utils/objects';
import { MessageState, MessageType } from '../../constants/messageTypes';
import { isBeingSent, withdraw } from '../sending/sendMessage';
import { cancelUpload } from '../sending/uploadProgress';
import { getChatStore } from '../store/chatStore';
import { getChatStore2 } from '../store/databaseChatStore';

type MessageId = number | string;

/** What fails here leaves the message as it was, and nobody is told. */
async function quietly(change: () => Promise<unknown>): Promise<void> {
  try {
    await change();
  } catch (error) {
    console.debug('CheckMessage: a message was not changed', asFailure(error).reason);
  }
}

/**
 * Stores a message as the server has answered it, since only the server knows in which order things have happened. Where
 * it answers nothing, the change itself is made here.
 */
const take = async (answer: MessageRecord | undefined, change: () => Promise<unknown>) =>
  answer?.id ? getChatStore2().createOrUpdateMessages([answer]) : change();

interface EditedMessage {
  group_id?: string | null;
  message_id?: number;
  content?: object | null;
}

/** Files that are on this device still are new, whatever id they were given here. */
const withoutLocalIds = (files: readonly UploadFile[]) =>
  files.map(file => (isLocalUrl(file.url ?? file.uri) ? { ...file, id: undefined } : file));

/** Sends a message anew in its edited form. If a picture doesn't go up, nothing is changed, and the person is told. */
export async function editMessage(message: EditedMessage): Promise<void> {
  const isWanted = latest();
  showLoading();
  await quietly(async () => {
    const edited = cloneObject(message);
    const content = edited.content as { files?: UploadFile[] } | null | undefined;
    if (content?.files?.length) {
      try {
        await uploadFile(withoutLocalIds(content.files), content, 'files');
      } catch (error) {
        showError(asFailure(error).message);
        return;
      }
    }
    if (!isWanted()) return;
    const answer = await chatApi.editMessage(edited);
    if (isWanted()) await getChatStore2().createOrUpdateMessages([answer]);
  });
  hideLoading();
}

/** A number names a message of the chat; what the server hasn't numbered yet goes by the id of its row. */
async function findMessage(groupId: string, messageId: MessageId): Promise<MessageModel | undefined> {
  const number = Number(messageId);
  if (number === 0) return undefined;
  const isMeant = Number.isInteger(number)
    ? and(eq(messageSchema.message_id, number), eq(messageSchema.group_id, groupId))
    : eq(messageSchema.id, String(messageId));
  const [message] = await database.query(messageSchema, isMeant!).fetch();
  return message;
}

/** Photos that go into an album are announced when they are there, so there is nothing to take back yet. */
const isUploadingAlbum = ({ id, type, state }: MessageModel) =>
  type === MessageType.ALBUM && state === MessageState.STATE_SENDING && !isBeingSent(id);

async function stopAlbumUpload(message: MessageModel) {
  const data = message.content.data as { id?: string; group_id?: string; upload_id?: string } | undefined;
  if (data?.upload_id) {
    const upload = { groupId: data.group_id ?? '', albumId: data.id ?? '', id: data.upload_id, messageId: message.id };
    getChatStore().updateUploadAlbumSuccess(upload, true);
    cancelUpload(data.upload_id);
  }
  await getChatStore2().deleteMessage(message.id);
}

const unsent = new Set<string | null>([MessageState.STATE_SENDING, MessageState.STATE_FAILED]);

/**
 * The id under which this device has sent a message, when it knows no number. The row itself may be gone: it gives way to
 * the server's while the person is still looking at it.
 */
function unnumberedRow(message: MessageModel | undefined, messageId: MessageId): string | undefined {
  if (message) return unsent.has(message.state) ? message.id : undefined;
  return Number.isNaN(Number(messageId)) ? String(messageId) : undefined;
}

/** Takes such a message off this device. Answers by which name the server knows it, if it does. */
async function discard(rowId: string): Promise<MessageId> {
  await getChatStore2().deleteMessage(rowId);
  const sent = await withdraw(rowId);
  return sent?.message_id ?? rowId;
}

/**
 * Takes a message back for everybody. One that has no number is named by the id of its row. `onDone` is called when the
 * server has done it.
 */
export const recallMessage = (groupId: string, messageId: MessageId, onDone?: () => void): Promise<void> =>
  quietly(async () => {
    const isWanted = latest();
    const message = await findMessage(groupId, messageId);
    if (message && isUploadingAlbum(message)) {
      await stopAlbumUpload(message);
      onDone?.();
      return;
    }
    const rowId = unnumberedRow(message, messageId);
    const number = rowId ? await discard(rowId) : message?.message_id;
    if (!number || !isWanted()) return;
    try {
      const answer = await chatApi.recallMessage({ message_id: number, group_id: groupId });
      const mark = async () => Number.isInteger(number) && getChatStore2().recallMessage(groupId, number);
      if (isWanted()) await take(answer, mark);
    } catch (error) {
      // The server has never had it: then it is gone already.
      if (!rowId || asFailure(error).code !== ResponseCode.NOT_FOUND) throw error;
    }
    onDone?.();
  });

/** Hides a message from everybody, or shows it again. */
export async function toggleHideMessage(groupId: string, messageId: number, isHidden: boolean): Promise<void> {
  showLoading();
  await quietly(async () => {
    const isWanted = latest();
    const answer = await chatApi.toggleHideMessage({ group_id: groupId, message_id: messageId, is_hide: isHidden });
    if (isWanted()) await take(answer, () => getChatStore2().toggleHideMessage(groupId, messageId, isHidden));
  });
  hideLoading();
}

/** The chat itself follows with the server's word of the change. */
export const unpinMessage = (groupId: string, messageId: number) =>
  quietly(() => chatApi.unpinMessage({ message_id: messageId, group_id: groupId }));

export const reactMessage = (groupId: string, messageId: number, reaction: string) =>
  quietly(async () => {
    const isWanted = latest();
    const answer = await chatApi.reactMessage({ message_id: messageId, group_id: groupId, reaction_type: reaction });
    if (isWanted()) await take(answer, () => getChatStore2().updateMessageReaction(groupId, messageId, reaction));
  });

/** Sends a message now that waits for its time. */
export const sendScheduleNow = (groupId: string, messageId: number) =>
  quietly(() => chatApi.sendScheduleNow({ group_id: groupId, message_id: messageId }));
