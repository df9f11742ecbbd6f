import type { PlannerRangeAnswer } from '@/core/network/answers/planner';
import { addDays, getEndOfDay, getStartOfDay } from '@/core/utils/dates';
import type { DayRange } from '@/features/planner/data/storeRange';
import type { PlannerForm } from '@/features/planner/functions/saveRequest';
import { listItems } from '@server/features/plannerDays';
import type { Call } from '@server/kernel/calls';
import type { Client } from './client';
import type { TestServer } from './server';

/** The days of an item, as the editor sets them. */
export const onDays = (first: string | Date, more = 0) => ({
  from_date: getStartOfDay(first),
  to_date: getEndOfDay(addDays(first, more)),
});

export const taskForm = (title: string, day: string | Date, more: PlannerForm = {}): PlannerForm => ({
  event_type: 'TASK',
  title,
  priority: 'A',
  repeat_type: 'CANNOT_REPEAT',
  ...onDays(day),
  ...more,
});

export const daily = (repeat_count: number) => ({ repeat_type: 'EVERY_DAY', repeat_end_type: 'COUNT', repeat_count });

/** The items that the back-end has in the person's planner, asked for directly. */
export const rangeOnServer = ({ backend }: TestServer, uid: string, range: DayRange): PlannerRangeAnswer =>
  listItems(range, { ...backend, me: uid, timeZone: -new Date().getTimezoneOffset() / 60 } as Call);

/** By day, the titles in display order. An id without a row shows as "?". */
export async function titlesByDay({ app }: Client): Promise<Record<string, string>> {
  const titles = new Map((await app.fetchTasks()).map(({ id, title }) => [id, title]));
  const days = app.storedDays().map(day => {
    const { tasks, events } = app.getEventListByDate(day);
    return [day, [...(tasks ?? []), ...(events ?? [])].map(id => titles.get(id) ?? '?').join()];
  });
  return Object.fromEntries(days.filter(([, listed]) => listed));
}
