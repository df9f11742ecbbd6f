import type { PlannerDay, PlannerItem, PlannerRangeAnswer } from '@/core/network/answers/planner';
import type { Call } from '../kernel/calls';
import { readTime } from '../kernel/changeClock';
import { text, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { shownFields, userRecord, type Person } from './people';
import { expandForViewer } from './plannerExpansion';
import { itemRecorder, VISIBLE, type OccurrenceRow } from './plannerRecords';
import { holidaysFor } from './plannerSettings';
import { DAY, dayNumber, dayRangeOf, dayText, zoneOf, type Zone } from './plannerZone';

const LONGEST_RANGE = 5 * 366;

function readDay(value: unknown): number {
  const day = text(value).slice(0, 10);
  const at = /^\d{4}-\d\d-\d\d$/.test(day) ? readTime(day) : null;
  if (at === null) throw badRequest();
  return at / DAY;
}

const titles = new Intl.Collator(['ko', 'en'], { sensitivity: 'base', numeric: true });

/** The order in which a device sorts a day: overdue, due, then today's timed and postponed ones, and the done ones last. */
function inOrder(items: PlannerItem[], day: number, zone: Zone): string[] {
  const isToday = day === dayNumber(Date.now(), zone);
  const timeOf = (item: PlannerItem) => (isToday && item.time_data?.times?.[0]?.start_time) || '';
  function groupOf(item: PlannerItem) {
    if (item.status?.type === 'DONE') return '4';
    if (isToday && item.time_data?.is_delay) return '3';
    if (timeOf(item)) return `2${timeOf(item)}`;
    const [from_date, to_date] = [item.from_date!, item.to_date!].map(Date.parse) as [number, number];
    return dayRangeOf({ from_date, to_date }, zone)[1] < day ? '0' : '1';
  }
  const rankOf = ({ priority }: PlannerItem) => ['S', 'A', 'B', 'C', 'D', 'E'].indexOf(priority ?? '');
  const keyOf = (item: PlannerItem) => `${groupOf(item)} ${rankOf(item) + 1} ${Number(/^\d/.test(item.title!))}`;
  return items
    .map(item => ({ item, key: keyOf(item) }))
    .sort((a, b) => Number(a.key > b.key) - Number(a.key < b.key) || titles.compare(a.item.title!, b.item.title!))
    .map(({ item }) => item.id);
}

export const friendsWithBirthday = (call: Call) =>
  call.db
    .all<Person>(
      `SELECT people.* FROM people JOIN relations ON other_id = people.id
        WHERE person_id = ? AND relations.type = 'FRIEND' AND birthday IS NOT NULL`,
      call.me,
    )
    .filter(friend => shownFields(friend, true).birthday);

function addFeasts(call: Call, days: Record<string, PlannerDay>): void {
  const friends = friendsWithBirthday(call);
  for (const year of new Set(Object.keys(days).map(day => day.slice(0, 4)))) {
    for (const friend of friends) days[year + friend.birthday!.slice(4)]?.birthdays?.push(userRecord(friend));
    for (const [day, holiday] of holidaysFor(call, Number(year))) days[day]?.holidays?.push(holiday);
  }
}

/** Every day of the range. With a mark, the items that have changed, wherever they stand now; else those of the range. */
export function listItems(body: Body, call: Call): PlannerRangeAnswer {
  const [first, last] = [readDay(body.from_date), readDay(body.to_date)];
  if (last < first || last - first > LONGEST_RANGE) throw badRequest();
  const since = readTime(body.updated_at);
  const zone = zoneOf(call.timeZone);
  expandForViewer(call, (first - 1) * DAY, (last + 2) * DAY);
  // The margins are for time zones. A single item may be overdue, however long ago it ended. Occurrences that a look at
  // later days has only added are no news to those who don't look there.
  const rows = call.db.all<OccurrenceRow>(
    `SELECT * FROM planner_occurrences WHERE ${VISIBLE} AND
      ((changed > ?4 AND changed NOT IN (SELECT changed FROM planner_expansions)) OR
      (from_date < ?2 AND (to_date >= ?3 OR fields ->> '$.rule.repeat_type' = 'CANNOT_REPEAT')))`,
    call.me,
    (last + 2) * DAY,
    (first - 1) * DAY,
    since,
  );

  const listed = Array.from({ length: last - first + 1 }, (): PlannerItem[] => []);
  const record = itemRecorder(call);
  const datas = rows.flatMap(row => {
    const item = record(row);
    const [from, end] = dayRangeOf(row, zone);
    const to = end + item.overdue_days!;
    for (let day = Math.max(from, first); day <= Math.min(to, last); day += 1) listed[day - first]!.push(item);
    const isListed = from <= last && to >= first;
    // An overdue task grows by a day each night without being changed.
    const isNews = since === null ? isListed : row.changed > since || (isListed && item.overdue_days! > 0);
    return isNews ? item : [];
  });

  const list_by_date: Record<string, PlannerDay> = {};
  listed.forEach((items, i) => {
    const ofType = (type: string) =>
      inOrder(
        items.filter(item => item.event_type === type),
        first + i,
        zone,
      );
    list_by_date[dayText(first + i)] = { tasks: ofType('TASK'), events: ofType('EVENT'), birthdays: [], holidays: [] };
  });

  const gone = call.db.all<{ item_id: string }>(
    'SELECT item_id FROM planner_gone WHERE person_id = ? AND changed > ?',
    call.me,
    since ?? 0,
  );
  return { list_by_date, datas, deleted_event_ids: gone.map(({ item_id }) => item_id), updated_at: call.clock.mark };
}

/** The items, with the birthdays and holidays of their days. */
export function listRange(body: Body, call: Call): PlannerRangeAnswer {
  const range = listItems(body, call);
  addFeasts(call, range.list_by_date!);
  return range;
}
