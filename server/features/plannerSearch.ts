import type { FoundHoliday, PlannerItem, PlannerSearchAnswer } from '@/core/network/answers/planner';
import { sanitizeText } from '@/core/utils/text';
import type { Call } from '../kernel/calls';
import { text, type Body } from '../kernel/reading';
import { userRecord } from './people';
import { friendsWithBirthday } from './plannerDays';
import { itemRecorder, VISIBLE, type OccurrenceRow } from './plannerRecords';
import { holidaysFor } from './plannerSettings';
import { dayNumber, dayRangeOf, dayText, zoneOf } from './plannerZone';

/** The most items of one kind. A common letter would find a whole planner. */
const MOST = 100;

/** One occurrence of each series: the next one by the caller's clock, else the last. */
export function oneOfEachSeries(rows: OccurrenceRow[], { timeZone }: Call): OccurrenceRow[] {
  const zone = zoneOf(timeZone);
  const today = dayNumber(Date.now(), zone);
  const chosen = new Map<string, OccurrenceRow>();
  for (const row of rows) {
    const known = chosen.get(row.series_id);
    if (!known || dayRangeOf(known, zone)[1] < today) chosen.set(row.series_id, row);
  }
  return [...chosen.values()];
}

const isOfType = (type: string) => (item: PlannerItem) => item.event_type === type;

/** Each holiday once, however many days it has: the next one, counted from today. */
function nextHolidays(call: Call, isFound: (name: string | null | undefined) => boolean) {
  const today = dayText(dayNumber(Date.now(), zoneOf(call.timeZone)));
  const year = Number(today.slice(0, 4));
  const next = new Map<string, FoundHoliday>();
  for (const [, holiday] of [...holidaysFor(call, year), ...holidaysFor(call, year + 1)]) {
    const { country_code, holiday_name, to_date } = holiday;
    const key = `${country_code} ${holiday_name}`;
    if (isFound(holiday_name) && String(to_date) >= today && !next.has(key)) next.set(key, holiday);
  }
  return [...next.values()];
}

/** Everything of the caller's planner with a name that contains the keyword. */
export function searchPlanner(body: Body, call: Call): PlannerSearchAnswer {
  const keyword = sanitizeText(text(body.keyword));
  if (!keyword) return { birthdays: [], holidays: [], events: [], tasks: [] };
  const isFound = (name: string | null | undefined) => sanitizeText(name ?? '').includes(keyword);

  const rows = call.db.all<OccurrenceRow>(
    `SELECT * FROM planner_occurrences WHERE ${VISIBLE} ORDER BY from_date, id`,
    call.me,
  );
  const found = rows.filter(row => {
    const { title, name } = JSON.parse(row.fields) as { title?: string; name?: string };
    return isFound(title) || isFound(name);
  });
  const items = oneOfEachSeries(found, call).map(itemRecorder(call));

  return {
    birthdays: friendsWithBirthday(call)
      .filter(({ name }) => isFound(name))
      .map(friend => ({ id: friend.id, user: userRecord(friend) })),
    holidays: nextHolidays(call, isFound),
    events: items.filter(isOfType('EVENT')).slice(0, MOST),
    tasks: items.filter(isOfType('TASK')).slice(0, MOST),
  };
}
