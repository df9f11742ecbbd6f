/*
 * Puts the items of one day into display order and returns their ids. Each item lands in one of
 * five groups. The timed group is sorted by start time and then priority, the others by priority
 * and then title, and the groups are joined in a fixed order. The day's sort works on arrays of
 * its own, so the caller's list keeps its order.
 */
import i18n from '@/core/i18n/i18n';
import type { PlannerItem } from '@/core/network/answers/planner';
import { EventPriority } from '@/core/storage/tables/taskValues';
import { getDateClean, type DateInput } from '@/core/utils/dates';
import { isTodayVererizi } from './calendarDays';
import { isOverAt } from './itemDays';
import { isDone } from './itemKind';

export type SortedItem = Pick<PlannerItem, 'id' | 'title' | 'priority' | 'from_date' | 'to_date' | 'time_data'> &
  Parameters<typeof isDone>[0];

/**
 * The order of these values is the ranking, so moving one in EventPriority moves items on the
 * screen.
 */
const PRIORITIES: unknown[] = Object.values(EventPriority);

/** An item without a priority gets -1, and so comes first. */
const rankOf = ({ priority }: SortedItem) => PRIORITIES.indexOf(priority);

let collator: Intl.Collator | undefined;

function compareTitles(a: SortedItem, b: SortedItem) {
  const [first, second] = [a.title || i18n.t('title_vererizi_task'), b.title || i18n.t('title_vererizi_task')];
  collator ??= new Intl.Collator(['ko', 'en'], { sensitivity: 'base', numeric: true });
  // A title that begins with a digit goes after the others, so "2 eggs" follows "Room 10".
  // `numeric` puts "room 2" before "Room 10".
  return Number(/^\d/.test(first)) - Number(/^\d/.test(second)) || collator.compare(first, second);
}

/** Sorts in place. */
export const sortByPriority = <Item extends SortedItem>(items: Item[]) =>
  items.sort((a, b) => rankOf(a) - rankOf(b) || compareTitles(a, b));

const startTimeOf = ({ time_data }: SortedItem) => time_data?.times?.find(slot => slot.start_time)?.start_time;

function startMinuteOf(item: SortedItem) {
  const [hours, minutes] = (startTimeOf(item) ?? '').split(':');
  // Without a start time the minutes are NaN, which becomes 0. "09:30" gives 570.
  return Number(hours) * 60 + Number(minutes) || 0;
}

const sortByTime = (items: SortedItem[]) =>
  items.sort((a, b) => startMinuteOf(a) - startMinuteOf(b) || rankOf(a) - rankOf(b));

/** The ids of a day's items in display order. Time slots and postponements only count today. */
export function sortVereriziListTask(items: readonly SortedItem[], day: DateInput): string[] {
  const isToday = isTodayVererizi(day);
  const midnight = getDateClean(day).getTime();
  // The order of the keys is the display order, because Object.values follows it.
  const groups: Record<'overdue' | 'current' | 'timed' | 'delayed' | 'done', SortedItem[]> = {
    overdue: [],
    current: [],
    timed: [],
    delayed: [],
    done: [],
  };

  function groupOf(item: SortedItem) {
    // The first match wins: a finished item doesn't count as overdue, and a postponed one with a
    // time slot doesn't count as timed.
    if (isDone(item)) return groups.done;
    if (isToday && item.time_data?.is_delay) return groups.delayed;
    if (isToday && startTimeOf(item)) return groups.timed;
    return isOverAt(midnight, item) ? groups.overdue : groups.current;
  }

  for (const item of items) groupOf(item).push(item);
  return Object.values(groups)
    .flatMap(group => (group === groups.timed ? sortByTime(group) : sortByPriority(group)))
    .map(({ id }) => id);
}
