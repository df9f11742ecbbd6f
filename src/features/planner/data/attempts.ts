import { gte, lte } from 'drizzle-orm';
import type { PlannerTimes } from '@/core/network/answers/planner';
import { update } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { isMe } from '@/core/storage/signInKeys';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { getEndOfDay, getISOString, getStartOfDay } from '@/core/utils/dates';
import { isSameItem, type ItemOutline } from '../functions/sameItem';
import {
  fetchTasks,
  findAllTasksAndChildOfflineInDb,
  findAllTasksParentOfflineInDb,
  type StorableItem,
} from './plannerTasks';

/*
 * A request that gets no response may still have created the item, and a back-end need not recognise it when it comes
 * again. So an `Attempt` is saved before an item is posted. An own, equal item that wasn't there before is the server's
 * copy, whether a response, a push or a sync brings it, and it takes the place of the unsent rows.
 */

export interface Attempt {
  posted: ItemOutline;
  /** The equal items that the person already had. */
  knownIds: string[];
}

type Candidate = ItemOutline & Pick<StorableItem, 'id' | 'parent_id' | 'creator' | 'is_offline_status'>;

export const isOwnEqual = (item: Candidate, posted: ItemOutline) =>
  !item.parent_id && !item.is_offline_status && isMe(item.creator?.id) && isSameItem(item, posted);

/** The equal items that are stored here. */
export async function fetchStoredEquals(posted: ItemOutline): Promise<TaskModel[]> {
  const first = getISOString(getStartOfDay(posted.from_date));
  const last = getISOString(getEndOfDay(posted.from_date));
  return (await fetchTasks(gte(eventsSchema.from_date, first), lte(eventsSchema.from_date, last))).filter(row =>
    isOwnEqual(row, posted),
  );
}

export const findCopy = <Item extends Candidate>({ posted, knownIds }: Attempt, items: readonly Item[]) =>
  items.find(item => !knownIds.includes(item.id) && isOwnEqual(item, posted));

/** An unsent item has no time slots, so its row keeps the attempt in their column. */
export const timesWith = (attempt: Attempt | undefined) => ({ attempt }) as PlannerTimes;

export const attemptOf = (row: Pick<StorableItem, 'time_data'>) =>
  (row.time_data as { attempt?: Attempt } | undefined)?.attempt;

/** A push can bring the server's copy while the device still waits for the response that never comes. */
export async function isStoredAlready(unsent: StorableItem): Promise<boolean> {
  const attempt = attemptOf(unsent);
  return !!attempt && !!findCopy(attempt, await fetchStoredEquals(attempt.posted));
}

export const setAttempt = (id: string, attempt: Attempt | undefined) =>
  update(eventsSchema, id, row => void (row.time_data = timesWith(attempt)));

/** By the id of an unsent row that has been replaced, which an open screen may still hold. */
export const sentRows = personal(new Map<string, { headId: string; occurrenceStart?: string }>());

/** The ids of an unsent item's rows, which the caller deletes now that the server has the item as `headId`. */
export async function takeReplacedIds(unsentId: string, headId: string): Promise<string[]> {
  const rows = await findAllTasksAndChildOfflineInDb(unsentId);
  for (const row of rows) sentRows.set(row.id, { headId, occurrenceStart: row.parent_id ? row.from_date : undefined });
  return rows.map(({ id }) => id);
}

/** The ids of the unsent rows whose copies are among these items. */
export async function findReplacedIds(arrived: readonly StorableItem[]): Promise<string[]> {
  const ids: string[] = [];
  for (const row of await findAllTasksParentOfflineInDb()) {
    const attempt = attemptOf(row);
    const copy = attempt && findCopy(attempt, arrived);
    if (copy) ids.push(...(await takeReplacedIds(row.id, copy.id)));
  }
  return ids;
}
