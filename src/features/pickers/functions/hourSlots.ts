import type { TaskModel } from '@/core/storage/tables/tasks';
import { getHours } from './wheelEntries';

const startTimesOf = ({ time_data }: Pick<TaskModel, 'time_data'>) =>
  (time_data?.times ?? []).flatMap(({ start_time }) => start_time ?? []);

/** The hours that are left of today, from the current one on, each with the number of tasks that start then. */
export function hourSlots(currentHour: number, todaysTasks: readonly Pick<TaskModel, 'time_data'>[]) {
  const starts = todaysTasks.flatMap(startTimesOf);
  return getHours()
    .slice(currentHour)
    .map(({ label }) => `${label}:00`)
    .map(time => ({ time, count: starts.filter(start => start === time).length }));
}
