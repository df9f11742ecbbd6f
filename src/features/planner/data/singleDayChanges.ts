/*
 * Adds, removes and moves item ids in the stored lists of a day. Most functions pass a callback to
 * `changeDays`, which collects the changes in a fresh `DayChanges` and writes them in one save at
 * the end. One removal reads and writes its day directly instead.
 */
import type { PlannerItem } from '@/core/network/answers/planner';
import { formatDateDefaultServer, type DateInput } from '@/core/utils/dates';
import { listNameOf, type ListName } from '../functions/itemDays';
import { DayChanges } from './dayChanges';
import { readDay, setEventListByDate } from './dayLists';
import { findAllTasksAndChildOfflineInDb } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';

/* Changes of the day lists alone, each in a turn of its own. Work that already has its turn uses `DayChanges`. */

type Identified = Pick<PlannerItem, 'id'>;

const changeDays = (change: (days: DayChanges) => unknown) =>
  inPlannerTurn(async stopIfUnwanted => {
    // The change may be asynchronous and is awaited, since a save before it ends would miss its
    // removals.
    const days = new DayChanges();
    await change(days);
    await days.save(stopIfUnwanted);
  });

export const handleTasksEventsInsertToDb = ({ id }: Identified, day: DateInput, list: ListName) =>
  changeDays(days => days.add(formatDateDefaultServer(day) ?? '', list, id));

export const removeEventFromDateKeyMMKV = (day: string, id: string) =>
  changeDays(days => days.removeFrom(day, listed => listed === id));

/** Unlike the other removals, this one leaves an empty entry behind. */
export const removeEventIdFromDateKeyMMKV = (day: string, id: string, eventType: string) =>
  inPlannerTurn(async () => {
    const list = listNameOf(eventType);
    const { [list]: ids, ...otherLists } = readDay(day) ?? {};
    // An id that isn't listed causes no write.
    if (!ids?.includes(id)) return;
    const rest = ids.filter(listed => listed !== id);
    // Removing the last id drops its list's key, so a day with nothing else is stored as `{}`.
    setEventListByDate(day, rest.length > 0 ? { ...otherLists, [list]: rest } : otherLists);
  });

export const removeEventFromOldDatesOnlyMMKV = ({ id }: Identified) => changeDays(days => days.removeEverywhere([id]));

export const removeAllRelatedEventsFromDates = (seriesId: string) =>
  changeDays(async days =>
    days.removeEverywhere((await findAllTasksAndChildOfflineInDb(seriesId)).map(({ id }) => id)),
  );

export const moveItemBetweenTypes = (day: string, id: string, from: ListName, to: ListName) =>
  changeDays(days => {
    // Nothing to move; an id in other lists is left alone below too.
    if (from === to) return;
    days.removeFrom(day, (listed, list) => listed === id && list === from);
    days.add(day, to, id);
  });
