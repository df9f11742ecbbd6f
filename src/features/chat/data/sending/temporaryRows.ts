import { and, eq, sql } from 'drizzle-orm';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { database } from '@/core/storage/database/database';
import { remove, update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import type { Transaction } from '@/core/storage/database/transaction';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { getMilliseconds, type DateInput } from '@/core/utils/dates';
import { MessageState } from '../../constants/messageTypes';
import { storeMessages, type MessageInput } from '../messages/storeMessages';
import {
  attemptOf,
  confirmedNumbers,
  looksLike,
  makeAttempt,
  readUnconfirmed,
  setAttempt,
  withdrawnRows,
} from './attempts';

/* The writes to the row that stands for a message until the server confirms it. Each is one transaction. */

/** A message that was just written, or the row of one that has failed. */
export type SubmittedMessage = MessageInput & { type?: string | null; state?: string | null };

type Run = (operation: Operation) => Promise<void>;

/** A write that decides what to do from the temporary rows of the message's chat. */
async function withUnconfirmed<T>(
  { group_id }: SubmittedMessage,
  work: (rows: MessageModel[], run: Run, transaction: Transaction) => Promise<T>,
): Promise<T> {
  let result!: T;
  await database.write(async (transaction, newId) => {
    const rows = await readUnconfirmed(transaction, [group_id ?? '']);
    result = await work(rows, operation => operation(transaction, newId), transaction);
  });
  return result;
}

/** Rooms and resends order temporary rows by `created_at`, so it must rise even if the clock was set back. */
function afterOthers(message: SubmittedMessage, rows: readonly MessageModel[]): SubmittedMessage {
  const newest = Math.max(0, ...rows.map(row => (row.id === message.id ? 0 : (row.created_at?.getTime() ?? 0))));
  return getMilliseconds(message.created_at as DateInput) > newest ? message : { ...message, created_at: newest + 1 };
}

/**
 * - `attempting`: a new row, saved together with its attempt
 * - `new`: a new row that needs `beginAttempt` before it is posted
 * - `failed`: it has failed before, and the server doesn't have it
 * - `unanswered`: it has failed before, and the server may have it
 * - `gone`: it has failed before, and has since been deleted or has arrived after all
 */
export type RowStatus = 'attempting' | 'new' | 'failed' | 'unanswered' | 'gone';

/** Saving the attempt with the row spares a second write, which could fail on a full disk after the first succeeded. */
export const saveRow = (message: SubmittedMessage, { isReadyToPost }: { isReadyToPost: boolean }) =>
  withUnconfirmed(message, async (rows, run, transaction): Promise<RowStatus> => {
    const own = rows.find(({ id }) => id === message.id);
    if (withdrawnRows.has(message.id) || (!own && message.state === MessageState.STATE_FAILED)) return 'gone';
    if (attemptOf(own)) return 'unanswered';
    if (own?.state === MessageState.STATE_FAILED) return 'failed';

    const isAttempting = isReadyToPost && !rows.some(row => looksLike(message, row));
    const attempt = isAttempting ? await makeAttempt(transaction, message) : undefined;
    await run(storeMessages([{ ...afterOthers(message, rows), status_raw: { attempt } }]));
    return attempt ? 'attempting' : 'new';
  });

const unansweredEquals = (message: SubmittedMessage, rows: readonly MessageModel[]) =>
  rows.filter(row => attemptOf(row) && looksLike(message, row));

/** Whether the server may have an equal message whose copy hasn't been seen yet. */
export const hasUnansweredEqual = (message: SubmittedMessage) =>
  withUnconfirmed(message, async rows => unansweredEquals(message, rows).length > 0);

/**
 * Saves that the message is about to be posted. False if its row is gone. Equal messages must have been looked for on
 * the server: their attempts end here, or they would claim this message's copy.
 */
export const beginAttempt = (message: SubmittedMessage) =>
  withUnconfirmed(message, async (rows, run, transaction) => {
    if (!rows.some(({ id }) => id === message.id)) return false;
    for (const { id } of unansweredEquals(message, rows)) await run(setAttempt(id, undefined));
    await run(setAttempt(message.id, await makeAttempt(transaction, message)));
    return true;
  });

/** The server doesn't have the message. If an equal one from another device has replaced its row, the row comes back. */
export const cancelAttempt = (message: SubmittedMessage) =>
  database.write(async (transaction, newId) => {
    if (confirmedNumbers.delete(message.id)) await storeMessages([message])(transaction, newId);
    await setAttempt(message.id, undefined)(transaction, newId);
  });

/** The server's records of a message's files, as far as they have gone up. */
export async function readUploaded(id: string): Promise<UploadFile[]> {
  const [row] = await database.query(messageSchema, eq(messageSchema.id, id)).fetch();
  return [...((row?.status_raw.uploaded as UploadFile[] | undefined) ?? [])];
}

/** They stand beside `content`, which goes on showing the files of this device. */
export const keepUploaded = (id: string, uploaded: readonly UploadFile[]) =>
  database.write(update(messageSchema, id, row => void (row.status_raw = { ...row.status_raw, uploaded })));

const setFailed = (id: string) => update(messageSchema, id, row => void (row.state = MessageState.STATE_FAILED));

export const markFailed = (id: string) => database.write(setFailed(id));

/** For a chat that the server doesn't know. If it is gone here too, nobody would see the row or stop its resends. */
export function markFailedOrDrop({ id, group_id }: SubmittedMessage) {
  const hasNoChat = sql`not exists (select 1 from ${groupSchema} where ${eq(groupSchema.id, group_id ?? '')})`;
  return database.write(remove(messageSchema, and(eq(messageSchema.id, id), hasNoChat)!), setFailed(id));
}

/** Deletes the row and keeps it in `withdrawnRows`, where its copy can still settle it. */
export const withdrawRow = (id: string) =>
  database.write(async (transaction, newId) => {
    const [stored] = await transaction.read(codecOf(messageSchema), id);
    if (stored) withdrawnRows.set(id, stored.row);
    await remove(messageSchema, id)(transaction, newId);
  });
