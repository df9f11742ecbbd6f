import { and, eq, sql } from 'drizzle-orm';
import type { MessageRecord } from '@/core/network/answers/messages';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import { isNetworkConnected } from '@/core/network/reachability';
import { chatApi } from '@/core/network/services/registry';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { remove, update } from '@/core/storage/database/operations';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { latest } from '@/core/utils/generation';
import { cloneObject, removeNullValue } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { MessageState } from '../../constants/messageTypes';
import { isPersonGroup } from '../../functions/groupKind';
import { needWaitUploadFile } from '../../functions/groupMarks';
import { storeMessages, type MessageInput } from '../messages/storeMessages';
import { FileStore } from './fileStore';
import { storeDelivered } from './storeDelivered';
import { cancelUpload, getUploadControllers } from './uploadProgress';

/** A message that was just written, or the row of one that has failed. */
export type SubmittedMessage = MessageInput & { type?: string | null; state?: string | null };

/** Neither is called for a message that failed because the device is offline or a file didn't go up. */
export interface SendCallbacks {
  onSuccess?: (isSent: true) => void;
  onFailure?: (error: unknown) => void;
}

/** A caller's fault makes no failure of what has succeeded. */
export function tellSuccess({ onSuccess }: SendCallbacks) {
  try {
    onSuccess?.(true);
  } catch (error) {
    console.error('CheckSend: a caller failed', error);
  }
}

/** What is being sent, by the id of its row; the server's record at the end, when it has taken the message. */
const underWay = new Map<string, Promise<MessageRecord | undefined>>();
/** Those among them that the person has taken back meanwhile. */
const withdrawn = new Set<string>();

export const isBeingSent = (id: string) => underWay.has(id);

/** Stops the sending of a message, and ends with it: the server's record says that it came too late. */
export async function withdraw(id: string): Promise<MessageRecord | undefined> {
  if (!underWay.has(id)) return undefined;
  withdrawn.add(id);
  cancelUpload(id);
  return underWay.get(id);
}

/**
 * Shows a message in its chat at once, and sends it. What fails stays there, marked, and is sent again when the device is
 * connected anew. Ends when all of that has ended, and never fails.
 */
export async function submitMessage(message: SubmittedMessage, callbacks: SendCallbacks = {}): Promise<void> {
  const { id } = message;
  // A tap on "send again" and the sending after a new connection may meet.
  if (underWay.has(id)) return;
  const sending = send(message, callbacks)
    .catch((error: unknown) => {
      console.error('CheckSend: a message was not sent', error);
      return undefined;
    })
    .then(async answer => {
      // Its row may have been written only after it was taken away.
      if (withdrawn.has(id)) await database.write(remove(messageSchema, id)).catch(() => {});
      return answer;
    });
  underWay.set(id, sending);
  await sending;
  underWay.delete(id);
  withdrawn.delete(id);
}

async function send(message: SubmittedMessage, callbacks: SendCallbacks) {
  const { id } = message;
  const isWanted = latest();
  const isStopped = () => !isWanted() || withdrawn.has(id);
  let answer: MessageRecord | undefined;
  try {
    if ((await isGone(message)) || !isWanted()) return undefined;
    await database.write(storeMessages([message]));

    const record = cloneObject(message);
    const isReady = isNetworkConnected() && (await uploadFiles(record));
    if (isStopped()) return undefined;
    if (!isReady) {
      await markFailed(id);
      return undefined;
    }
    clearMessageBeforeSend(record);
    answer = await inTurn(message.group_id ?? '', async () => (isStopped() ? undefined : chatApi.sendMessage(record)));
  } catch (error) {
    if (isStopped()) return undefined;
    // Where nothing can be stored, the caller must hear of it all the more.
    await keepRefused(message, error).catch(() => {});
    callbacks.onFailure?.(error);
    return undefined;
  }
  if (!answer || !isWanted()) return undefined;
  // From here on the message is the server's, and nothing that happens on this device makes it a failed one.
  if (!withdrawn.has(id)) tellSuccess(callbacks);
  await database.write(remove(messageSchema, id), storeDelivered([answer], { isSent: true }));
  return answer;
}

/** A failed message that has no row any more was deleted, or has arrived after all. */
async function isGone({ id, state }: SubmittedMessage): Promise<boolean> {
  if (state !== MessageState.STATE_FAILED) return false;
  const rows = await database.query(messageSchema, eq(messageSchema.id, id)).fetch();
  return rows.length === 0;
}

const setFailed = (id: string) =>
  update(messageSchema, id, message => void (message.state = MessageState.STATE_FAILED));
const markFailed = (id: string) => database.write(setFailed(id));

/** In a chat that is gone here and at the server nobody would see the failed message, and it would be tried for ever. */
function keepRefused({ id, group_id }: SubmittedMessage, error: unknown) {
  if (asFailure(error).code !== ResponseCode.NOT_FOUND || isPersonGroup(group_id)) return markFailed(id);
  const hasNoChat = sql`not exists (select 1 from ${groupSchema} where ${eq(groupSchema.id, group_id ?? '')})`;
  return database.write(remove(messageSchema, and(eq(messageSchema.id, id), hasNoChat)!), setFailed(id));
}

/** Puts the server's files in the place of the device's. False when one didn't go up: then none counts. */
async function uploadFiles(message: SubmittedMessage): Promise<boolean> {
  const content = message.content as { files?: UploadFile[] };
  if (!needWaitUploadFile({ type: message.type, content })) return true;
  const stop = new AbortController();
  getUploadControllers().set(message.id, new Set([stop]));
  const files = await Promise.all(
    content.files!.map(file => FileStore.handleUploadFileChat(file, FileSource.CHAT, stop)),
  );
  getUploadControllers().delete(message.id);
  content.files = files as UploadFile[];
  return !files.some(isEmpty);
}

/** Takes out what only this device has to know. Changes the given record. */
export function clearMessageBeforeSend(message: object) {
  const record = message as { state?: unknown; content?: { files?: { localPath?: unknown }[] } };
  delete record.state;
  for (const file of record.content?.files ?? []) delete file.localPath;
  removeNullValue(record);
}

const lines = new Map<string, Promise<unknown>>();

/** What is ready for a chat goes out one after the other, or texts that were typed quickly could arrive in any order. */
function inTurn<T>(groupId: string, post: () => Promise<T>): Promise<T> {
  const before = lines.get(groupId) ?? Promise.resolve();
  const own = before.then(post);
  const end = own
    .catch(() => {})
    .then(() => {
      if (lines.get(groupId) === end) lines.delete(groupId);
    });
  lines.set(groupId, end);
  return own;
}
