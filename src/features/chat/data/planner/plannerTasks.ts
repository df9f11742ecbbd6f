import { and, eq, gte, or } from 'drizzle-orm';
import type { PlannerDeletionAnswer, PlannerItem } from '@/core/network/answers/planner';
import { database } from '@/core/storage/database/database';
import { remove, upsert } from '@/core/storage/database/operations';
import { eventsSchema, type TaskModel } from '@/core/storage/tables/tasks';
import { getMilliseconds } from '@/core/utils/dates';
import { latest } from '@/core/utils/generation';

/* The planner items of chats, stored for offline use. */

/** Resolves to whether they were stored. */
export async function createOrUpdateCalendarTasks(items: readonly PlannerItem[]): Promise<boolean> {
  try {
    await database.write(upsert(eventsSchema, items));
    return true;
  } catch (error) {
    console.warn('CheckChat: planner items were not stored', error);
    return false;
  }
}

export async function fetchTaskEventById(id: string): Promise<TaskModel | undefined> {
  const [task] = await database.query(eventsSchema, eq(eventsSchema.id, id)).fetch();
  return task;
}

/** The condition for the rows that a change affects: this one, this and later ones, or the whole series. */
function reachedBy(target: PlannerItem['action_target'], task: TaskModel) {
  const { id, parent_id, from_date } = eventsSchema;
  const seriesId = task.parent_id || task.id;
  const inSeries = or(eq(id, seriesId), eq(parent_id, seriesId))!;
  if (target === 'ONLY_THIS_EVENT') return eq(id, task.id);
  return target === 'EVENT_AND_FUTURE' ? and(inSeries, gte(from_date, task.from_date))! : inSeries;
}

/** Replaces all rows that the change affects by the changed item. */
export async function handleInsertUpdateActionTargetToDb([item]: readonly PlannerItem[]): Promise<void> {
  const isWanted = latest();
  const task = item && (await fetchTaskEventById(item.id));
  if (!item || !isWanted()) return;
  const isApplied = !!item.updated_at && getMilliseconds(task?.updated_at) === getMilliseconds(item.updated_at);
  if (isApplied) return;
  const outdated = task ? [remove(eventsSchema, reachedBy(item.action_target, task))] : [];
  await database.write(...outdated, upsert(eventsSchema, [item]));
}

export async function handleDeleteEvents({ action_target }: PlannerDeletionAnswer, task: TaskModel | undefined) {
  if (task && action_target) await database.write(remove(eventsSchema, reachedBy(action_target, task)));
}
