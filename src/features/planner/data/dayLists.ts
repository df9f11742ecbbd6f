import type { PlannerDay } from '@/core/network/answers/planner';
import { storage } from '@/core/storage/keyValue';
import { isPlainRecord } from '@/core/utils/values';
import { isDayKey } from '../functions/itemDays';

/** Each day has one entry here, with the ids of its items in display order. Views watch the keys of their days. */
export const vereriziStorage = storage;

export const getEventListByDateKey = (day: string) => day;

export function readDay(day: string): PlannerDay | undefined {
  const text = isDayKey(day) && storage.get(day);
  try {
    const entry: unknown = text && JSON.parse(text);
    return isPlainRecord(entry) ? entry : undefined;
  } catch {
    return undefined;
  }
}

/** A day without a readable entry gives an empty list, which has none of an entry's fields. */
export const getEventListByDate = (day: string) => readDay(day) ?? ([] as PlannerDay);

export const getHolidaysByDate = (day: string) => ({ holidays: readDay(day)?.holidays ?? [] });

/** Replaces a day's entry; a key that is no day is skipped. Returns false if the storage is full. */
export function setEventListByDate(day: string, entry: PlannerDay): boolean {
  const text = JSON.stringify(entry);
  try {
    // An equal entry is not written again, so that its views don't render.
    if (isDayKey(day) && storage.get(day) !== text) storage.set(day, text);
    return true;
  } catch {
    return false;
  }
}

export const deleteDay = (day: string) => void (isDayKey(day) && storage.delete(day));

export const storedDays = () => storage.keys().filter(isDayKey);
