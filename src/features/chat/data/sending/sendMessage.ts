import type { MessageRecord } from '@/core/network/answers/messages';
import { ResponseCode } from '@/core/network/envelope';
import { brokenFailure, hasNoAnswer, isRefusal, reasonOf } from '@/core/network/failure';
import { resendLater } from '@/core/network/jobs/resendJobs';
import { isNetworkConnected } from '@/core/network/reachability';
import { chatApi } from '@/core/network/services/registry';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { remove } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { messageSchema } from '@/core/storage/tables/messages';
import { latest } from '@/core/utils/generation';
import { inTurn } from '@/core/utils/inTurn';
import { cloneObject, removeNullValue } from '@/core/utils/objects';
import { isEmpty } from '@/core/utils/values';
import { isPersonGroup } from '../../functions/groupKind';
import { needWaitUploadFile } from '../../functions/groupMarks';
import { whileKept } from '../groups/leftChats';
import { pullMessages } from '../messages/fetchMessages';
import { storeDelivered } from '../messages/storeDelivered';
import { attemptOf, confirmedNumbers, withdrawnRows } from './attempts';
import { FileStore } from './fileStore';
import { codeOf, lookForCopies } from './lookForCopies';
import {
  beginAttempt,
  cancelAttempt,
  hasUnansweredEqual,
  keepUploaded,
  markFailed,
  markFailedOrDrop,
  readUploaded,
  saveRow,
  withdrawRow,
  type RowStatus,
  type SubmittedMessage,
} from './temporaryRows';
import { cancelUpload, getUploadControllers } from './uploadProgress';

/*
 * A lost response is no failure: the server may have the message. So nothing is posted a second time before the chat's
 * new messages have been fetched and searched for it. `attempts.ts` tells how a message is recognised.
 */

/** None is called for a message that failed because the device is offline or a file wasn't uploaded. */
export interface SendCallbacks {
  /** Called as soon as the message is stored on this device. From then on, it can't get lost. */
  onSaved?: () => void;
  onSuccess?: (isSent: true) => void;
  onFailure?: (error: unknown) => void;
  /** Called before `onFailure` if the message couldn't even be saved: it is in no chat and will never be resent. */
  onNotSaved?: (error: unknown) => void;
}

/** The message is already sent, so an error thrown by `onSuccess` must not mark it as failed. */
export function tellSuccess({ onSuccess }: SendCallbacks) {
  try {
    onSuccess?.(true);
  } catch (error) {
    console.error('CheckSend: a caller failed', error);
  }
}

/** The running sends, by the id of their row. */
const underWay = new Map<string, Promise<void>>();
/** The ids of the rows for which `withdraw` is running. */
const withdrawing = new Set<string>();

/**
 * By chat, the last failure without an answer. The messages that were waiting behind that one fail with it: they would
 * overtake it, or wait for a dead connection one after the other. They are resent in order.
 */
const unanswered = personal(new Map<string, unknown>());

export const isBeingSent = (id: string) => underWay.has(id);

interface SendOptions extends SendCallbacks {
  /** The message is uploaded and posted once this has ended, which keeps files that are sent singly in order. */
  after?: Promise<unknown>;
}

/**
 * Shows a message in its chat at once, and sends it. One that fails stays there, marked, and is resent after the next
 * connection. Resolves when all of that has ended, and never rejects.
 */
export async function submitMessage(message: SubmittedMessage, options: SendOptions = {}): Promise<void> {
  const { id } = message;
  // A tap on "retry" and the resend after a new connection may overlap.
  if (underWay.has(id)) return;
  const sending = new Sending(message, options)
    .run()
    .catch((error: unknown) => console.error('CheckSend: a message was not sent or not saved as sent', error))
    .finally(() => underWay.delete(id));
  underWay.set(id, sending);
  await sending;
}

/**
 * Stops and deletes a message that has no number here. Resolves with its number if the server has it, with 0 if it
 * doesn't, and with nothing if the id is unknown. Rejects if the server can't be asked.
 */
export async function withdraw(id: string): Promise<number | undefined> {
  if (withdrawing.has(id)) return undefined;
  withdrawing.add(id);
  try {
    cancelUpload(id);
    await withdrawRow(id);
    await underWay.get(id);
    const attempt = attemptOf(withdrawnRows.get(id));
    if (attempt && !confirmedNumbers.has(id)) await lookForCopies(attempt.groupId);
    return confirmedNumbers.get(id) ?? (withdrawnRows.has(id) ? 0 : undefined);
  } finally {
    withdrawing.delete(id);
    withdrawnRows.delete(id);
  }
}

/** One try to bring a message to the server. */
class Sending {
  private readonly groupId: string;
  private readonly isSamePerson = latest();
  private readonly isChatKept: () => boolean;
  private isAnswered = false;

  constructor(
    private readonly message: SubmittedMessage,
    private readonly callbacks: SendOptions,
  ) {
    this.groupId = message.group_id ?? '';
    this.isChatKept = whileKept(this.groupId);
  }

  private get isStopped() {
    return !this.isSamePerson() || withdrawing.has(this.message.id);
  }

  async run(): Promise<void> {
    const { message, callbacks } = this;
    let status: RowStatus | undefined;
    try {
      status = await saveRow(message, { isReadyToPost: isNetworkConnected() && !hasFiles(message) });
      callbacks.onSaved?.();
      if (status === 'gone') return;
      await this.deliver(status);
      await this.finish();
    } catch (error) {
      // The message is sent, and only its copy wasn't saved. The next pull brings it.
      if (this.isAnswered) throw error;
      if (!status && !this.isStopped) callbacks.onNotSaved?.(error);
      await this.finish({ error });
    }
  }

  private async deliver(status: RowStatus): Promise<void> {
    const record = cloneObject(this.message);
    if (status !== 'attempting') {
      if (this.isStopped || !isNetworkConnected()) return;
      if (status === 'unanswered') await lookForCopies(this.groupId);
      // The new attempt must not mistake an equal message that another device has sent meanwhile for its copy.
      if (status === 'failed') await pullMessages(this.groupId).catch(logMissedPull);
      await this.callbacks.after;
      if (this.isStopped || confirmedNumbers.has(record.id)) return;
      if (hasFiles(record) && !(await uploadFiles(record))) return;
    }
    clearMessageBeforeSend(record);
    const failureBefore = unanswered.get(this.groupId);
    // One post at a time for each chat, or texts that were typed quickly could arrive in any order.
    await inTurn(this.groupId, async () => {
      const failure = unanswered.get(this.groupId);
      if (failure !== failureBefore) {
        if (status === 'attempting') await this.cancel();
        throw failure;
      }
      if (status === 'attempting' || (await this.begin(record))) await this.post(record);
    });
  }

  private async begin(record: SubmittedMessage): Promise<boolean> {
    if ((await hasUnansweredEqual(record)) && !this.isStopped) await lookForCopies(this.groupId);
    return !this.isStopped && beginAttempt(record);
  }

  private async post(record: SubmittedMessage): Promise<void> {
    if (this.isStopped || !isNetworkConnected()) return this.cancel();
    let answer: MessageRecord;
    try {
      answer = await chatApi.sendMessage(record);
    } catch (error) {
      if (isRefusal(error)) await this.cancel();
      if (hasNoAnswer(error) && !confirmedNumbers.has(record.id)) unanswered.set(this.groupId, error);
      throw error;
    }
    if (!this.isSamePerson()) return;
    this.isAnswered = true;
    confirmedNumbers.set(record.id, answer.message_id);
    withdrawnRows.delete(record.id);
    if (!this.isStopped) tellSuccess(this.callbacks);
    await database.write(remove(messageSchema, record.id), storeDelivered([answer], { isSent: this.isChatKept() }));
  }

  private async cancel(): Promise<void> {
    if (!this.isSamePerson()) return;
    await cancelAttempt(this.message);
    if (this.isStopped) await withdrawRow(this.message.id);
  }

  /** Without a response, the message is sent if its copy has turned up, and has failed otherwise. */
  private async finish(failure?: { error: unknown }): Promise<void> {
    const { message, callbacks } = this;
    if (this.isAnswered || this.isStopped) return;
    if (confirmedNumbers.has(message.id)) return tellSuccess(callbacks);
    const isChatUnknown = codeOf(failure?.error) === ResponseCode.NOT_FOUND && !isPersonGroup(this.groupId);
    // Call `onFailure` even if the failed state can't be saved.
    await (isChatUnknown ? markFailedOrDrop(message) : markFailed(message.id)).catch(() => {});
    if (!failure) return;
    resendLater(failure.error, message.id);
    callbacks.onFailure?.(failure.error);
  }
}

const logMissedPull = (error: unknown) => console.debug('CheckSend: resending without a pull', reasonOf(error));

const hasFiles = ({ type, content }: SubmittedMessage) =>
  needWaitUploadFile({ type, content: content as { files?: UploadFile[] } });

/**
 * Replaces the record's local files with the server's. False if an upload failed. They go up one after the other: on a
 * slow line, all at once would take so long that each is given up. The next try goes on where this one has ended, also
 * after a restart.
 */
async function uploadFiles({ id, content }: SubmittedMessage): Promise<boolean> {
  const given = content as { files: UploadFile[] };
  const isWanted = latest();
  const stop = new AbortController();
  getUploadControllers().set(id, new Set([stop]));
  try {
    const uploaded = await readUploaded(id);
    for (const file of given.files.slice(uploaded.length)) {
      const stored = await FileStore.handleUploadFileChat(file, FileSource.CHAT, stop);
      // After a sign-out, the next file would be sent as the next user.
      if (!isWanted() || stop.signal.aborted) return false;
      if (isEmpty(stored)) {
        resendLater(brokenFailure('unanswered'), id);
        return false;
      }
      uploaded.push(stored as UploadFile);
      await keepUploaded(id, uploaded).catch(error => console.warn('CheckSend: an upload was not noted', error));
    }
    given.files = uploaded;
    return true;
  } finally {
    getUploadControllers().delete(id);
  }
}

/** Removes what only this device needs to know. Changes the given record. */
export function clearMessageBeforeSend(message: object) {
  const record = message as { state?: unknown; status_raw?: unknown; content?: { files?: { localPath?: unknown }[] } };
  delete record.state;
  delete record.status_raw;
  for (const file of record.content?.files ?? []) delete file.localPath;
  removeNullValue(record);
}
