import type { PlannerDay, PlannerRangeAnswer } from '@/core/network/answers/planner';
import { hasGaps } from '@/core/network/shapes';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { isDayKey, LIST_NAMES, listNameOf, reachesDay } from '../functions/itemDays';
import { findReplacedIds } from './attempts';
import { DayChanges } from './dayChanges';
import { storedDays } from './dayLists';
import { noteDeleted, wasChangedSince, wasDeletedSince } from './localChanges';
import { createOrUpdateCalendarTasks, deleteCalendarTasks, fetchUnsentTasks } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';

/** Takes the server's entry, except for the ids of which the device knows better where they stand. */
function replaceDay(days: DayChanges, day: string, entry: PlannerDay, isLocal: (id: string) => boolean) {
  const before = days.read(day);
  days.replace(day, entry);
  days.removeFrom(day, (id, list) => isLocal(id) && !before?.[list]?.includes(id));
  for (const list of LIST_NAMES) {
    const missing = before?.[list]?.filter(id => isLocal(id) && !entry[list]?.includes(id)) ?? [];
    for (const id of missing) days.add(day, list, id);
  }
}

/** Stores the answer of a range sync. Resolves to whether all of it was stored, so that the range's mark may move. */
export const storeRange = (answer: PlannerRangeAnswer, askedAt: number) =>
  inPlannerTurn(async stopIfUnwanted => {
    const items = answer.datas.filter(({ id }) => !wasDeletedSince(id, askedAt));
    const written: TaskModel[] = [];
    const areStored = await createOrUpdateCalendarTasks(items, written);
    const deletedIds = [...answer.deleted_event_ids, ...(areStored ? await findReplacedIds(items) : [])];
    stopIfUnwanted();
    const areDeleted = await deleteCalendarTasks(deletedIds);
    noteDeleted(deletedIds);

    const deleted = new Set(deletedIds);
    const rows = new Map(areStored ? written.map(row => [row.id, row]) : []);
    const unsent = new Set((await fetchUnsentTasks()).map(({ id }) => id));
    const isLocal = (id: string) =>
      !deleted.has(id) &&
      !rows.has(id) &&
      (unsent.has(id) || wasChangedSince(id, askedAt) || wasDeletedSince(id, askedAt));

    const days = new DayChanges();
    const answered = new Map(Object.entries(answer.list_by_date ?? {}).filter(([day]) => isDayKey(day)));
    for (const [day, entry] of answered) replaceDay(days, day, entry, isLocal);
    // A back-end may leave out a day that has become empty. What was deleted or moved must leave it all the same.
    for (const day of deleted.size + rows.size > 0 ? storedDays() : []) {
      if (answered.has(day)) continue;
      days.removeFrom(day, (id, list) => {
        const row = rows.get(id);
        return deleted.has(id) || (!!row && !(list === listNameOf(row.event_type) && reachesDay(row, day)));
      });
    }
    const areListed = await days.save(stopIfUnwanted);

    const isComplete =
      items.length === answer.datas.length && !hasGaps(answer.datas) && !hasGaps(answer.deleted_event_ids);
    return isComplete && areStored && areDeleted && areListed;
  });
