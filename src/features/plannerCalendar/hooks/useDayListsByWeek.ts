import { startTransition, useEffect, useState, type SetStateAction } from 'react';
import { interactions } from '@/core/platform/interactions';
import { getEventListByDateKey, readDay, vereriziStorage } from '@/features/planner/data/dayLists';
import type { GridDay } from '../functions/monthGrid';
import type { DayLists } from '../functions/weekLayout';

const NOTHING: DayLists = {};

/** The planner's entries of a week's days, kept current. They are first read when the month has stopped moving. */
export function useDayListsByWeek(week: readonly GridDay[]): DayLists {
  const [lists, setLists] = useState(NOTHING);
  const dates = week.map(({ date }) => date).join();
  /** All weeks of a month, and all days of a sync, change at once: too much to render without a pause. */
  const update = (lists: SetStateAction<DayLists>) => startTransition(() => setLists(lists));

  useEffect(() => {
    const days = dates.split(',');
    const stopWaiting = interactions.runAfter(() => update(Object.fromEntries(days.map(day => [day, readDay(day)]))));
    const stops = days.map(day =>
      vereriziStorage.onChange(getEventListByDateKey(day), () =>
        update(before => ({ ...before, [day]: readDay(day) })),
      ),
    );
    return () => [stopWaiting, ...stops].forEach(stop => stop());
  }, [dates]);

  return lists;
}
