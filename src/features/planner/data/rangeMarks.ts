import { LAST_FETCH_CALENDAR, storage } from '@/core/storage/keyValue';
import { getKeyByUid } from '@/core/storage/settings';
import { getMilliseconds } from '@/core/utils/dates';

/** The month screen's range moves every day, so marks would pile up. A range without its mark is fetched whole. */
const MOST_MARKS = 12;

const keyOf = (from: string, to: string) => getKeyByUid(`${LAST_FETCH_CALENDAR}_${from}_${to}`);

/** A mark that came as a number is stored as its digits. */
const timeOf = (mark: string | number | undefined) => Number(mark) || getMilliseconds(mark);

function deleteOldestMarks() {
  const keys = storage.keys().filter(key => key.startsWith(LAST_FETCH_CALENDAR));
  keys.sort((a, b) => timeOf(storage.get(b)) - timeOf(storage.get(a)));
  for (const key of keys.slice(MOST_MARKS - 1)) storage.delete(key);
}

/** The server's `updated_at` of the last complete sync of exactly this range. */
export const getLastFetchCalendar = (from: string, to: string) => storage.get(keyOf(from, to)) || undefined;

/** A mark only moves forward. `reset` deletes it. */
export function setLastFetchCalendar(
  mark: string | number | null | undefined,
  from: string,
  to: string,
  reset = false,
) {
  if (reset) return storage.delete(keyOf(from, to));
  const stored = getLastFetchCalendar(from, to);
  if (!mark || (stored && timeOf(mark) <= timeOf(stored))) return;
  if (!stored) deleteOldestMarks();
  storage.set(keyOf(from, to), String(mark));
}
