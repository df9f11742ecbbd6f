import type { PlannerDay, PlannerRangeAnswer } from '@/core/network/answers/planner';
import type { PlannerRangeRequest } from '@/core/network/services/plannerRequests';
import { hasGaps } from '@/core/network/shapes';
import type { TaskDays, TaskModel } from '@/core/storage/tables/tasks';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { daysOf, isDayKey, LIST_NAMES, listNameOf, type ListName } from '../functions/itemDays';
import { isDone, isRepeating, isTaskType } from '../functions/itemKind';
import { findReplacedIds } from './attempts';
import { DayChanges } from './dayChanges';
import { readDay, storedDays } from './dayLists';
import { noteDeleted, wasChangedSince, wasDeletedSince, wholeOf, withNewHead } from './localChanges';
import { createOrUpdateCalendarTasks, deleteCalendarTasks, fetchTaskDays, fetchUnsentTasks } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';

export type DayRange = Pick<PlannerRangeRequest, 'from_date' | 'to_date'>;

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

/**
 * Where a row stands by its own dates. The server's lists can be a day off, because it reckons every day by the offset
 * from UTC that the device has today.
 */
class Place {
  readonly list: ListName;
  readonly days: readonly string[];
  private readonly canBeOverdue: boolean;

  constructor(row: TaskDays | TaskModel) {
    this.list = listNameOf(row.event_type);
    this.days = daysOf(row);
    this.canBeOverdue = isTaskType(row.event_type) && !isRepeating(row) && !isDone(row);
  }

  /** Where the row doesn't tell, the server's list counts. An overdue task gains a day each night without a change. */
  allows(day: string, list: ListName, today: string) {
    const [first, last] = [this.days[0], this.days.at(-1)];
    if (!first || !last) return true;
    const isOverdue = this.canBeOverdue && day > last && day <= today;
    return list === this.list && ((day >= first && day <= last) || isOverdue);
  }
}

/** Completes a day's list. If it held the same ids before the sync, it keeps their order and isn't sorted again. */
function complete(days: DayChanges, day: string, list: ListName, ids: string[], isChanged: (id: string) => boolean) {
  const entry = days.read(day);
  const listed = new Set(entry?.[list]);
  const missing = ids.filter(id => !listed.has(id));
  if (missing.length === 0) return;
  const all = new Set([...listed, ...missing]);
  const before = readDay(day)?.[list];
  if (before?.length === all.size && before.every(id => all.has(id) && !isChanged(id))) {
    days.replace(day, { ...entry, [list]: before });
  } else {
    for (const id of missing) days.add(day, list, id);
  }
}

/** By day, the ids that stand on it. */
function idsByDay(places: readonly [id: string, place: Place][]) {
  const byDay = new Map<string, string[]>();
  for (const [id, place] of places) {
    for (const day of place.days) {
      const ids = byDay.get(day);
      if (ids) ids.push(id);
      else byDay.set(day, [id]);
    }
  }
  return byDay;
}

/**
 * Stores the answer of a range sync, which also covers the days next to the range. Resolves to whether all of it was
 * stored, so that the range's mark may move.
 */
export const storeRange = (answer: PlannerRangeAnswer, range: DayRange, askedAt: number) =>
  inPlannerTurn(async stopIfUnwanted => {
    const sent = answer.datas.map(item => withNewHead(item, askedAt));
    noteDeleted(sent.filter(item => wasDeletedSince(wholeOf(item), askedAt)).map(({ id }) => id));
    const items = sent.filter(({ id }) => !wasDeletedSince(id, askedAt));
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

    const isInRange = (day: string) => day >= range.from_date && day <= range.to_date;
    const answered = Object.entries(answer.list_by_date ?? {}).filter(([day]) => isDayKey(day));
    const listed = new Set(answered.flatMap(([, entry]) => LIST_NAMES.flatMap(list => entry[list] ?? [])));
    const others = await fetchTaskDays([...listed].filter(id => !rows.has(id) && !deleted.has(id) && !isLocal(id)));
    const places = new Map([...rows.values(), ...others].map(row => [row.id, new Place(row)]));

    const days = new DayChanges(written);
    for (const [day, entry] of answered) if (isInRange(day)) replaceDay(days, day, entry, isLocal);
    const today = formatDateDefaultServer(new Date())!;
    for (const day of new Set([...answered.map(([day]) => day).filter(isInRange), ...storedDays()])) {
      // A back-end may leave out a day that has become empty. What was deleted or moved must leave it all the same.
      days.removeFrom(day, (id, list) => deleted.has(id) || places.get(id)?.allows(day, list, today) === false);
    }
    // What has changed elsewhere comes along. It is listed now, because its push will be no news any more.
    for (const list of LIST_NAMES) {
      for (const [day, ids] of idsByDay([...places].filter(([, place]) => place.list === list))) {
        const own = ids.filter(id => (isInRange(day) ? listed : rows).has(id));
        complete(days, day, list, own, id => rows.has(id));
      }
    }
    const areListed = await days.save(stopIfUnwanted);

    const isComplete =
      items.length === answer.datas.length && !hasGaps(answer.datas) && !hasGaps(answer.deleted_event_ids);
    return isComplete && areStored && areDeleted && areListed;
  });
