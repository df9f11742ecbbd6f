import { and, eq, gt, lt, or, sql } from 'drizzle-orm';
import type { MessageContent } from '@/core/network/answers/messages';
import { remove, update, type Operation } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import type { Transaction } from '@/core/storage/database/transaction';
import { personal } from '@/core/storage/personal';
import { getUid } from '@/core/storage/signInKeys';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema, type MessageModel } from '@/core/storage/tables/messages';
import { userSchema } from '@/core/storage/tables/profiles';
import { getMilliseconds, type DateInput } from '@/core/utils/dates';
import { groupByKey } from '@/core/utils/objects';
import { comparableContent, isSameContent, type ComparableContent } from '../../functions/sameContent';
import { getNextOpening } from '../../functions/workingHours';

/*
 * A request that gets no response may still have reached the server, and the protocol has no id by which to ask. So
 * before a message is posted, an `Attempt` is saved in its temporary row: what was posted, and what the chat held at
 * that moment. An own message with the same content that is stored later is the server's copy, and replaces the row.
 *
 * Equal messages never have an attempt at the same time, so one copy settles one row.
 */

export interface Attempt {
  groupId: string;
  type: string;
  content: ComparableContent;
  /** Milliseconds, or 0 if the message isn't scheduled. */
  scheduleAt: number;
  /** Milliseconds, if it was posted outside of the chat's hours: the server may make it wait for their beginning. */
  heldUntil?: number;
  /** The chat's highest message number before the attempt. Numbers, because the device's clock may be wrong. */
  after: number;
  /** The scheduled messages before the attempt. Their numbers are negative and tell no order. */
  scheduledIds: string[];
}

/** A message in the form in which it is posted, or its row. */
export interface Postable {
  id: string;
  group_id?: string | null;
  type?: string | null;
  content?: object | null;
  schedule_at?: unknown;
}

const messages = codecOf(messageSchema);
const { group_id, message_id, creator_id } = messageSchema;

const contentOf = ({ content }: Postable) => comparableContent(content as MessageContent | null);

/** `status` holds the server's record of a message. A temporary row has none yet, so it keeps its attempt there. */
export const attemptOf = (row: MessageModel | undefined) => row?.status_raw.attempt as Attempt | undefined;

/** By the id of a temporary row: the number that the server gave its message. A screen may still hold the old id. */
export const confirmedNumbers = personal(new Map<string, number>());

/** Temporary rows that the person has deleted, until it is known whether the server has a copy to recall. */
export const withdrawnRows = personal(new Map<string, MessageModel>());

/** The temporary rows of these chats, including the withdrawn ones. */
export async function readUnconfirmed(transaction: Transaction, groupIds: readonly string[]) {
  const inChats = sql`${group_id} in (select value from json_each(${JSON.stringify(groupIds)}))`;
  const stored = await transaction.read(messages, and(inChats, eq(message_id, 0))!);
  const withdrawn = [...withdrawnRows.values()].filter(row => groupIds.includes(row.group_id ?? ''));
  return [...stored.map(({ row }) => row), ...withdrawn];
}

/** `undefined` says that the server doesn't have the message. */
export const setAttempt =
  (id: string, attempt: Attempt | undefined): Operation =>
  (transaction, newId) => {
    const withdrawn = withdrawnRows.get(id);
    if (withdrawn) withdrawnRows.set(id, { ...withdrawn, status_raw: { ...withdrawn.status_raw, attempt } });
    return update(messageSchema, id, row => void (row.status_raw = { ...row.status_raw, attempt }))(transaction, newId);
  };

/** Whether the server's copy of one could be taken for the copy of the other. */
export function looksLike(message: Postable, row: MessageModel): boolean {
  if (row.id === message.id || row.type !== message.type) return false;
  const [own, other] = [contentOf(message), attemptOf(row)?.content ?? contentOf(row)];
  return isSameContent(own, other) || isSameContent(other, own);
}

export async function makeAttempt(transaction: Transaction, message: Postable): Promise<Attempt> {
  const groupId = message.group_id ?? '';
  const numbers = sql`select ${message_id} from ${messageSchema} where ${eq(group_id, groupId)}`;
  const newestAndScheduled = sql`${message_id} in (
    select * from (${numbers} order by ${message_id} desc limit 1) union all ${numbers} and ${message_id} < 0
  )`;
  const rows = (await transaction.read(messages, and(eq(group_id, groupId), newestAndScheduled)!)).map(
    ({ row }) => row,
  );
  const [group] = await transaction.read(codecOf(groupSchema), groupId);
  return {
    groupId,
    type: message.type ?? '',
    content: contentOf(message),
    scheduleAt: message.schedule_at ? getMilliseconds(message.schedule_at as DateInput) : 0,
    heldUntil: getNextOpening(group?.row.settings),
    after: Math.max(0, group?.row.current_message_id ?? 0, ...rows.map(row => row.message_id)),
    scheduledIds: rows.filter(row => row.message_id < 0).map(({ id }) => id),
  };
}

/** A server may cut the seconds off a scheduled time. */
const MINUTE = 60_000;

/** A message that waits still has the time that was expected; a scheduled one is delivered when that has come. */
function fitsSchedule({ scheduleAt, heldUntil }: Attempt, row: MessageModel): boolean {
  const isExpected = (at = 0) => Math.abs((row.schedule_at?.getTime() ?? Infinity) - at) < MINUTE;
  if (row.message_id < 0) return isExpected(scheduleAt) || isExpected(heldUntil);
  return !scheduleAt || (row.delivered_at?.getTime() ?? 0) > scheduleAt - MINUTE;
}

/** The person's own stored messages that are new enough to be the copy of one of these attempts in a chat. */
async function readCandidates(transaction: Transaction, groupId: string, attempts: readonly Attempt[]) {
  const uid = getUid() ?? '';
  // In an open chat the person may write under a profile's id, whose user row leads back to the account.
  const profileIds = sql`select ${userSchema.id} from ${userSchema} where ${eq(userSchema.original_id, uid)}`;
  const isOwn = or(eq(creator_id, uid), sql`${creator_id} in (${profileIds})`);
  const isNew = gt(message_id, Math.min(...attempts.map(({ after }) => after)));
  const isInRange = attempts.some(({ scheduleAt, heldUntil }) => scheduleAt || heldUntil)
    ? or(isNew, lt(message_id, 0))
    : isNew;
  const found = await transaction.read(messages, and(eq(group_id, groupId), isInRange, isOwn)!);
  return found.map(({ row }) => row);
}

const isCopy = (attempt: Attempt, row: MessageModel) =>
  row.type === attempt.type &&
  (row.message_id < 0 || row.message_id > attempt.after) &&
  !attempt.scheduledIds.includes(row.id) &&
  fitsSchedule(attempt, row) &&
  isSameContent(attempt.content, contentOf(row));

/** Removes the temporary rows of these chats whose copies are stored. Belongs in the batch that stores messages. */
export function settleAttempts(groupIds: readonly string[]): Operation {
  return async (transaction, newId) => {
    const rows = await readUnconfirmed(transaction, groupIds);
    const open = rows.flatMap(row => {
      const attempt = attemptOf(row);
      return attempt ? [{ rowId: row.id, ...attempt }] : [];
    });
    for (const [groupId, attempts] of Object.entries(groupByKey(open, 'groupId'))) {
      const candidates = await readCandidates(transaction, groupId, attempts);
      for (const attempt of attempts) {
        const copy = candidates.find(row => isCopy(attempt, row));
        if (!copy) continue;
        confirmedNumbers.set(attempt.rowId, copy.message_id);
        withdrawnRows.delete(attempt.rowId);
        await remove(messageSchema, attempt.rowId)(transaction, newId);
      }
    }
  };
}
