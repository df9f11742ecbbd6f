import type { SQL } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { remove, type Operation } from '@/core/storage/database/operations';
import { utcToTimestamp } from '@/core/storage/database/rows';
import { onLocalDataCleared } from '@/core/storage/personal';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { nextMoment } from '@/core/utils/answerOrder';
import { seriesIdOf } from '../functions/itemKind';
import { DayChanges } from './dayChanges';
import { storeItems, type StorableItem } from './plannerTasks';
import type { StopIfUnwanted } from './plannerTurn';

/** One change of the planner. Rows are deleted first, so an item may replace its own row. */
export interface PlannerChange {
  deleteIds?: readonly string[];
  /** Taken off their days; their rows stay. */
  unlistIds?: readonly string[];
  /** Rows that `items` replace whole. */
  overwrite?: SQL;
  /** Stored, and moved to their days. */
  items?: readonly StorableItem[];
  operations?: readonly Operation[];
}

/** When each id last changed or was deleted here. A response that was requested before then must not undo that. */
const changedAt = new Map<string, number>();
const deletedAt = new Map<string, number>();

/** By the id of a head that has left its series: who has taken over, since when, and the version in which it left. */
const newHeads = new Map<string, { id: string; since: number; version?: string | null }>();

/**
 * Rows whose version came without the rest of their series, each with where it began before. The push of that same
 * version must still be applied, and replaces the occurrences from there on.
 */
export const partlyApplied = new Map<string, TaskModel['from_date'] | undefined>();

onLocalDataCleared(() => {
  partlyApplied.clear();
  changedAt.clear();
  deletedAt.clear();
  newHeads.clear();
});

export const wasChangedSince = (id: string, moment: number) => (changedAt.get(id) ?? 0) > moment;
export const wasDeletedSince = (id: string, moment: number) => (deletedAt.get(id) ?? 0) > moment;

export const noteNewHead = (oldId: string, id: string, version?: string | null) =>
  void newHeads.set(oldId, { id, since: nextMoment(), version });

/**
 * An answer that was requested before a head left its series still names it. An item with a later version than that belongs
 * to a series which the old head has begun since.
 */
export function withNewHead<Item extends Pick<StorableItem, 'id' | 'parent_id' | 'updated_at'>>(
  item: Item,
  askedAt: number,
): Item {
  const head = newHeads.get(item.parent_id ?? '');
  if (!head || head.since <= askedAt) return item;
  if (head.version && item.updated_at && utcToTimestamp(item.updated_at) > utcToTimestamp(head.version)) return item;
  return withNewHead({ ...item, parent_id: head.id === item.id ? '' : head.id }, head.since);
}

/** Stands for an item's whole series among the ids that are noted, also for days that have yet to come here. */
export const wholeOf = (item: Pick<StorableItem, 'id' | 'parent_id'>) => `all of ${seriesIdOf(item)}`;

export function noteDeleted(ids: readonly string[]) {
  const now = nextMoment();
  for (const id of ids) deletedAt.set(id, now);
}

/** Writes the rows in one transaction, and then each day once. Call it inside `inPlannerTurn`. */
export async function writeChange(change: PlannerChange, stopIfUnwanted: StopIfUnwanted): Promise<void> {
  const { deleteIds = [], unlistIds = [], overwrite, items = [], operations = [] } = change;
  const written: TaskModel[] = [];
  stopIfUnwanted();
  const removals = [deleteIds, ...(overwrite ? [overwrite] : [])].map(which => remove(eventsSchema, which));
  await database.write(...removals, storeItems(items, written), ...operations);

  const changedIds = [...deleteIds, ...unlistIds, ...written.map(({ id }) => id)];
  const now = nextMoment();
  for (const id of changedIds) changedAt.set(id, now);
  noteDeleted([...deleteIds, ...unlistIds]);
  for (const { id } of written) deletedAt.delete(id);

  const days = new DayChanges();
  days.removeEverywhere(changedIds);
  for (const row of written) days.addRow(row);
  await days.save(stopIfUnwanted);
}
