import { eq, isNull, or, sql, type SQL } from 'drizzle-orm';
import type { PlannerItem } from '@/core/network/answers/planner';
import { database } from '@/core/storage/database/database';
import { remove, upsert, type Operation } from '@/core/storage/database/operations';
import { utcToTimestamp } from '@/core/storage/database/rows';
import { eventDaysSchema, eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { CalendarEventType } from '@/core/storage/tables/taskValues';
import { withStoredDates } from '../functions/itemDays';

/** An item as the server sends it, or as the device builds it offline. */
export type StorableItem = {
  [Field in keyof PlannerItem]: Field extends 'attachment_files' | 'images' | 'creator'
    ? TaskModel[Field] | null
    : PlannerItem[Field];
};

const { id: idColumn, parent_id, check_list, event_type, is_offline_status } = eventsSchema;

/** The ids are bound as one JSON text, so a query takes any number of them. */
export const hasIdIn = (ids: readonly string[]) =>
  sql`${idColumn} in (select value from json_each(${JSON.stringify(ids)}))`;

/** The item with this id, or the one whose check list has an entry with it. */
export const isItemOrCheck = (id: string) => or(eq(idColumn, id), sql`instr(${check_list}, ${JSON.stringify(id)})`)!;

export const isInSeries = (seriesId: string) => or(eq(idColumn, seriesId), eq(parent_id, seriesId))!;

export const fetchTasks = (...conditions: SQL[]) => database.query(eventsSchema, conditions).fetch();

export const fetchTasksById = async (ids: readonly string[]) => (ids.length > 0 ? fetchTasks(hasIdIn(ids)) : []);

/** Of each stored row, what tells on which days it stands. */
export const fetchTaskDays = (ids: readonly string[]) => database.query(eventDaysSchema, hasIdIn(ids)).fetch();

export const fetchTaskEventById = (id: string): Promise<TaskModel | null> =>
  fetchTasks(eq(idColumn, id)).then(
    ([row]) => row ?? null,
    () => null,
  );

export const fetchOnlyTasksById = (ids: readonly string[]) =>
  fetchTasks(hasIdIn(ids), eq(event_type, CalendarEventType.TASK)).catch(() => null);

/** Unsent single items, and the heads of unsent series. */
export const findAllTasksParentOfflineInDb = () =>
  fetchTasks(eq(is_offline_status, true), or(isNull(parent_id), eq(parent_id, ''))!);

/** An item and its occurrences, sent or not. */
export const findAllTasksAndChildOfflineInDb = (id: string) => fetchTasks(isInSeries(id));

export const fetchUnsentTasks = () => fetchTasks(eq(is_offline_status, true));

/** Positive if the item is a later version than the row, 0 if it is the same. An item without a version is later. */
export const compareVersions = (item: Pick<PlannerItem, 'updated_at'>, row: TaskModel) =>
  item.updated_at && row.updated_at ? utcToTimestamp(item.updated_at) - row.updated_at.getTime() : 1;

type Step = { id?: string } | null;

/** Where the item and the entries of its check list stand. */
const progressOf = (status: Step | undefined, checks: readonly { status?: Step }[] | null | undefined) =>
  [status, ...(checks ?? []).map(check => check.status)].map(step => step?.id).join();

/**
 * A version may count whole seconds, in which a task can be moved twice. The one that comes later is then the later one,
 * unless it lacks a step of the history that the row has.
 */
export const isMovedAgain = (item: StorableItem, row: TaskModel) =>
  compareVersions(item, row) === 0 &&
  row.updated_at!.getTime() % 1000 === 0 &&
  !!item.status &&
  progressOf(item.status, item.check_list) !== progressOf(row.status, item.check_list && row.check_list) &&
  (!item.histories || item.histories.length >= row.histories.length);

/** The same comparison as a condition. */
export const isNoNewerThan = ({ updated_at }: Pick<PlannerItem, 'updated_at'>) =>
  updated_at ? sql`coalesce(${eventsSchema.updated_at}, 0) <= ${utcToTimestamp(updated_at)}` : undefined;

/** Stores items, but none over a later version of itself. Adds the rows that it writes to `written`. */
export const storeItems = (items: readonly StorableItem[], written: TaskModel[] = []): Operation =>
  upsert(eventsSchema, items.map(withStoredDates), {
    isOutdated: (item, row) => compareVersions(item, row) < 0,
    derive: draft => written.push(draft),
  });

async function tryWrite(operation: Operation) {
  try {
    await database.write(operation);
    return true;
  } catch (error) {
    console.warn('CheckPlanner: the rows were not written', error);
    return false;
  }
}

/** Resolves to whether they were stored. The day lists are left as they are. */
export const createOrUpdateCalendarTasks = async (items?: readonly StorableItem[] | null, written?: TaskModel[]) =>
  !items?.length || tryWrite(storeItems(items, written));

export const deleteCalendarTasks = async (ids: readonly string[]) =>
  ids.length === 0 || tryWrite(remove(eventsSchema, ids));
