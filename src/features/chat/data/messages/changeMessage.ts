import { and, eq } from 'drizzle-orm';
import { asFailure, reasonOf } from '@/core/network/failure';
import { chatApi } from '@/core/network/services/registry';
import { uploadFile } from '@/core/network/upload/mergeUploads';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { getUid } from '@/core/storage/signInKeys';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { startLoading } from '@/core/utils/feedback';
import { isLocalUrl } from '@/core/utils/files/mediaUrls';
import { latest } from '@/core/utils/generation';
import { inTurn } from '@/core/utils/inTurn';
import { cloneObject } from '@/core/utils/objects';
import { MessageState, MessageType } from '../../constants/messageTypes';
import { isBeingSent, withdraw } from '../sending/sendMessage';
import { cancelUpload } from '../sending/uploadProgress';
import { getChatStore } from '../store/chatStore';
import { getChatStore2 } from '../store/databaseChatStore';
import { pullMessages } from './fetchMessages';

type MessageId = number | string;

/**
 * A change that fails leaves the message as it was. The person is told, also when only the connection is missing: they
 * may believe that nobody can read the message any more.
 */
async function orTell(change: () => Promise<unknown>): Promise<void> {
  const isWanted = latest();
  try {
    await change();
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
  }
}

/** What a message is to be named by. It has its number for good only once it has gone out. */
export const handleOf = ({ id, message_id }: Pick<MessageModel, 'id' | 'message_id'>): MessageId =>
  message_id > 0 ? message_id : id;

async function findRow(id: string): Promise<MessageModel | undefined> {
  const [message] = await database.query(messageSchema, eq(messageSchema.id, id)).fetch();
  return message;
}

/** The message as it is on the server now, by the id of its row: a scheduled one gets another number when it goes out. */
export async function fetchMessage(groupId: string, id: string): Promise<MessageModel | undefined> {
  await pullMessages(groupId);
  const message = await findRow(id);
  return message?.is_recalled ? undefined : message;
}

/**
 * Whether a scheduled message has gone out, as far as this device knows. It has another number since, and the next one
 * that is scheduled gets the old one.
 */
export const hasGoneOut = async ({ id, message_id }: Pick<MessageModel, 'id' | 'message_id'>) =>
  message_id < 0 && (await findRow(id))?.message_id !== message_id;

interface EditedMessage {
  /** The id of its row. A scheduled message can't be edited without it. */
  id?: string;
  group_id?: string | null;
  message_id?: number;
  content?: object | null;
  schedule_at?: string;
}

/** Local files are new, even if they already have an id of this device. */
const withoutLocalIds = (files: readonly UploadFile[]) =>
  files.map(file => (isLocalUrl(file.url ?? file.uri) ? { ...file, id: undefined } : file));

/** Posts the edited message, and resolves to whether the server took it. If not, the caller says so in its own words. */
export async function editMessage({ id = '', ...message }: EditedMessage): Promise<boolean> {
  const isWanted = latest();
  let isSaved = false;
  const endLoading = startLoading();
  try {
    const { group_id, message_id = 0 } = message;
    if (message_id < 0) {
      await pullMessages(group_id ?? '');
      if (!isWanted() || (await hasGoneOut({ id, message_id }))) return false;
    }
    const edited = cloneObject(message);
    const content = edited.content as { files?: UploadFile[] } | null | undefined;
    if (content?.files?.length) await uploadFile(withoutLocalIds(content.files), content, 'files');
    if (!isWanted()) return false;
    const answer = await chatApi.editMessage(edited);
    isSaved = true;
    if (isWanted()) await getChatStore2().createOrUpdateMessages([answer]);
  } catch (error) {
    console.debug('CheckMessage: an edit was not saved', reasonOf(error));
  } finally {
    endLoading();
  }
  return isSaved;
}

/** By its number in the chat, or by its row's id if the server hasn't numbered it yet. */
async function findMessage(groupId: string, messageId: MessageId): Promise<MessageModel | undefined> {
  const number = Number(messageId);
  if (!Number.isInteger(number)) return findRow(String(messageId));
  if (number === 0) return undefined;
  const isMeant = and(eq(messageSchema.message_id, number), eq(messageSchema.group_id, groupId))!;
  const [message] = await database.query(messageSchema, isMeant).fetch();
  return message;
}

/**
 * With the number that it has now. A scheduled message may have gone out without this device hearing of it, and the next
 * one that is scheduled has got its old number.
 */
async function findNumbered(groupId: string, messageId: MessageId): Promise<MessageModel | undefined> {
  const message = await findMessage(groupId, messageId);
  if (!message || message.message_id >= 0) return message;
  await pullMessages(groupId);
  return findRow(message.id);
}

/** An album message is posted only after its photos are uploaded, so the server has nothing to recall yet. */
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

/**
 * Recalls a message for everybody. One without a number is named by the id of its row, which may have been replaced by
 * the server's while the person was looking at it. `onDone` is called once nobody can read the message any more.
 */
export const recallMessage = (groupId: string, messageId: MessageId, onDone?: () => void): Promise<void> =>
  orTell(async () => {
    const isWanted = latest();
    const message = await findNumbered(groupId, messageId);
    if (message && isUploadingAlbum(message)) {
      await stopAlbumUpload(message);
      onDone?.();
      return;
    }
    const isRowId = Number.isNaN(Number(messageId));
    const number = message?.message_id || (isRowId ? await withdraw(String(messageId)) : undefined);
    if (number === undefined || !isWanted()) return;
    if (number !== 0) {
      await chatApi.recallMessage({ message_id: number, group_id: groupId });
      if (isWanted()) await getChatStore2().recallMessage(groupId, number);
    }
    onDone?.();
  });

interface Change {
  post(): Promise<unknown>;
  apply(): Promise<unknown>;
  isShownBy(row: MessageModel): boolean;
}

/**
 * Posts a change whose response says nothing, then makes it in the row. Changes to one message run in order. A version
 * that has arrived meanwhile without the change may be earlier or later than it, so then the server is asked.
 */
function postAndApply(groupId: string, messageId: number, change: Change) {
  const isWanted = latest();
  const versionOf = (row?: MessageModel) => JSON.stringify([row?.updated_at, row?.is_hide, row?.reactions]);
  return inTurn(`${groupId} ${messageId}`, async () => {
    const version = versionOf(await findMessage(groupId, messageId));
    if (!isWanted()) return;
    await change.post();
    // Let what has arrived so far be written.
    await database.write();
    const row = await findMessage(groupId, messageId);
    if (!row || !isWanted()) return;
    if (versionOf(row) === version) await change.apply();
    else if (!change.isShownBy(row)) await pullMessages(groupId);
  });
}

/** Hides a message from everybody, or shows it again. */
export async function toggleHideMessage(groupId: string, messageId: number, isHidden: boolean): Promise<void> {
  const endLoading = startLoading();
  await orTell(() =>
    postAndApply(groupId, messageId, {
      post: () => chatApi.toggleHideMessage({ group_id: groupId, message_id: messageId, is_hide: isHidden }),
      apply: () => getChatStore2().toggleHideMessage(groupId, messageId, isHidden),
      isShownBy: ({ is_hide }) => !!is_hide === isHidden,
    }),
  );
  endLoading();
}

/** The chat is updated when the server's event about the change arrives. */
export const unpinMessage = (groupId: string, messageId: number) =>
  orTell(() => chatApi.unpinMessage({ message_id: messageId, group_id: groupId }));

export const reactMessage = (groupId: string, messageId: number, reaction: string) =>
  orTell(() =>
    postAndApply(groupId, messageId, {
      post: () => chatApi.reactMessage({ message_id: messageId, group_id: groupId, reaction_type: reaction }),
      apply: () => getChatStore2().updateMessageReaction(groupId, messageId, reaction),
      isShownBy: ({ reactions }) => reactions.last_react?.[getUid() ?? ''] === reaction,
    }),
  );

/** Sends a scheduled message now. */
export const sendScheduleNow = (groupId: string, id: string) =>
  orTell(async () => {
    const isWanted = latest();
    const message_id = (await findNumbered(groupId, id))?.message_id ?? 0;
    if (message_id < 0 && isWanted()) await chatApi.sendScheduleNow({ group_id: groupId, message_id });
  });
