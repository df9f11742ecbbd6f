import { eq, gt, lt, or } from 'drizzle-orm';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { CalendarEventType } from '@/core/storage/tables/taskValues';
import { addDays, formatDateDefaultServer, getDiffDayBetween, getISOString, getStartOfDay } from '@/core/utils/dates';
import { watchTime } from '@/core/utils/passingTime';
import { onOwnDays } from '../functions/itemDays';
import { isDone, isRepeating } from '../functions/itemKind';
import { DayChanges } from './dayChanges';
import { storedDays } from './dayLists';
import { fetchTasks } from './plannerTasks';
import { inPlannerTurn } from './plannerTurn';

const { id, event_type, to_date, overdue_days } = eventsSchema;

/** An item may have ended in the year 1900. */
const MOST_NIGHTS = 366;

const dayOf = (date: Parameters<typeof formatDateDefaultServer>[0]) => formatDateDefaultServer(date)!;

/**
 * Puts open tasks whose time is over on each day up to today, as the server does. They gain a day each night without a
 * change, and a device that is offline, or just stays open, isn't told.
 */
export const moveOverdueTasks = () =>
  inPlannerTurn(async stopIfUnwanted => {
    const midnight = getStartOfDay();
    const today = dayOf(midnight);
    // An item that was made further west ends after its last day here.
    const isOver = or(lt(to_date, getISOString(addDays(midnight, 1))), gt(overdue_days, 0))!;
    const rows = (await fetchTasks(eq(event_type, CalendarEventType.TASK), isOver)).filter(
      row => !isRepeating(row) && !isDone(row),
    );
    const lastDays = new Map(rows.map(row => [row.id, dayOf(onOwnDays(row).to_date)]));
    const overdue = new Map(rows.map(({ id }) => [id, Math.max(getDiffDayBetween(lastDays.get(id), midnight), 0)]));
    const changed = rows.filter(row => row.overdue_days !== overdue.get(row.id));
    stopIfUnwanted();
    await database.write(
      ...changed.map(row =>
        update(eventsSchema, eq(id, row.id), draft => void (draft.overdue_days = overdue.get(row.id)!)),
      ),
    );

    const days = new DayChanges();
    const longAgo = dayOf(addDays(midnight, -MOST_NIGHTS));
    for (const row of rows) {
      if (overdue.get(row.id) === 0) continue;
      const first = [lastDays.get(row.id)!, longAgo].sort().at(-1)!;
      const isListed = (day: string) => !!days.read(day)?.tasks?.includes(row.id);
      for (let day = today; day > first && !isListed(day); day = dayOf(addDays(day, -1)))
        days.add(day, 'tasks', row.id);
    }
    // The clock may have been ahead.
    for (const day of storedDays().filter(day => day > today))
      days.removeFrom(day, task => day > (lastDays.get(task) ?? day));
    for (const day of [dayOf(addDays(midnight, -1)), today]) days.sortAnew(day);
    await days.save(stopIfUnwanted);
  });

/** Keeps the planner on the day that it is. */
export function followDays() {
  let doneOn: string | undefined;
  function look() {
    const today = dayOf(new Date());
    if (today === doneOn) return;
    doneOn = today;
    moveOverdueTasks().catch(error => console.debug('CheckPlanner: overdue tasks stay where they were', error));
  }
  look();
  watchTime(look);
}
