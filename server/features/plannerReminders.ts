import type { PlannerItem } from '@/core/network/answers/planner';
import type { Backend, Call } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { openCall } from '../kernel/gate';
import { entryOf } from '../kernel/reading';
import { say } from '../kernel/texts';
import { notify } from './notifications';
import { requirePerson } from './people';
import { listItems } from './plannerDays';
import { expandForNow, takeOverOlderSeries } from './plannerExpansion';
import { endBlockedInvitations } from './plannerInvitations';
import { seriesChanged } from './plannerNews';
import { takeOverOlderProgress } from './plannerProgress';
import { headingOf, timesOf, type SeriesRow } from './plannerRecords';
import { DAY, dayText, HOUR, hoursOf, zoneOfClock, type Clock } from './plannerZone';

const MINUTE = 60 * 1000;

/** How long before a time slot its alarm rings. */
const LEADS: Record<string, number> = {
  BEFORE_15_MINS: 15 * MINUTE,
  BEFORE_30_MINS: 30 * MINUTE,
  BEFORE_1_HOUR: HOUR,
  BEFORE_2_HOURS: 2 * HOUR,
  BEFORE_3_HOURS: 3 * HOUR,
};

/** What fell due while the back-end was down is sent late, unless it is of no use any more. */
const LATEST = HOUR;

export const reminderTables = `
-- A time slot means the clock of whoever reads it. Null is that of this computer.
CREATE TABLE IF NOT EXISTS planner_clocks (
  person_id TEXT PRIMARY KEY REFERENCES people (id) ON DELETE CASCADE,
  clock REAL
);

-- One row: everything that was due by then has been sent.
CREATE TABLE IF NOT EXISTS planner_reminded (
  id INTEGER PRIMARY KEY,
  until INTEGER NOT NULL
);

-- The same for each reader, as their own clock showed it.
CREATE TABLE IF NOT EXISTS planner_reminded_people (
  person_id TEXT PRIMARY KEY REFERENCES people (id) ON DELETE CASCADE,
  until INTEGER NOT NULL
);
`;

interface Reader {
  person_id: string;
  clock: Clock;
  /** Up to when they have been reminded, as their clock showed it; null before their first alarm. */
  until: number | null;
  head_id: string;
  time_data: string;
}

/** The slots whose alarms ring after `from` and up to `now`, each with its day. All by the reader's clock. */
function dueSlots(reader: Reader, from: number, now: number) {
  const { times, reminder_alarm_type } = timesOf(reader);
  const lead = entryOf(LEADS, reminder_alarm_type ?? '') ?? 0;
  const today = Math.floor((now + lead) / DAY);
  return (times ?? []).flatMap(({ start_time }) => {
    const [hours = 0, minutes = 0] = (start_time ?? '').split(':').map(Number);
    // After midnight, a slot of the evening before can still be late.
    return [today - 1, today].flatMap(day => {
      const rings = day * DAY + hours * HOUR + minutes * MINUTE - lead;
      return rings > from && rings <= now ? { day, start_time, lead } : [];
    });
  });
}

/**
 * The time for which a reader is to be reminded, by their own clock. When clocks are set on or back by an hour, it goes on
 * from where that clock had been: no slot is left out, and none comes twice. After a journey it begins anew.
 */
function dueTime({ clock, until }: Reader, known: number, now: number): [from: number, to: number] {
  const { toWall } = zoneOfClock(clock);
  const change = (until ?? toWall(known)) - toWall(known);
  const from = toWall(Math.max(known, now - LATEST)) + (Math.abs(change) <= HOUR ? change : 0);
  return [from, Math.max(from, toWall(now))];
}

const callOf = (backend: Backend, personId: string, clock: Clock = null): Call => {
  const question = { path: '', token: '', language: 'en', appVersion: 1, timeZone: hoursOf(clock) };
  return { ...openCall(backend, question), me: personId };
};

/** Who has postponed a repeated task today is reminded of it tomorrow. Older versions postponed it for ever. */
function endPostponements(backend: Backend, now: number): void {
  const over = backend.db.all<SeriesRow>(
    `SELECT * FROM planner_series WHERE time_data ->> '$.is_delay' AND coalesce(time_data ->> '$.delay_ends', 0) <= ?
      AND (SELECT count(*) FROM planner_occurrences WHERE series_id = planner_series.id) > 1`,
    now,
  );
  for (const series of over) {
    const time_data = asJson({ ...timesOf(series), is_delay: false, delay_ends: undefined });
    backend.db.update('planner_series', { time_data }, 'id = ?', series.id);
    seriesChanged(callOf(backend, series.creator_id), series.id, 'UPDATED');
  }
}

/** Gives what is to do in a person's planner on a day. Many reminders fall due at nine, so each planner is read once. */
function plannerReader(backend: Backend) {
  const known = new Map<string, Map<string, PlannerItem>>();
  return ({ person_id, clock }: Reader, day: number) => {
    const key = `${person_id} ${day}`;
    let items = known.get(key);
    if (!items) {
      const range = { from_date: dayText(day), to_date: dayText(day) };
      const { datas } = listItems(range, callOf(backend, person_id, clock));
      const open = datas.filter(({ status }) => status?.type !== 'DONE');
      items = new Map(open.map(item => [item.parent_id || item.id, item]));
      known.set(key, items);
    }
    return items;
  };
}

function remind(backend: Backend, personId: string, item: PlannerItem, startTime: string, lead: number): void {
  const words = say('push_planner_due', requirePerson(backend.db, personId).target_language);
  notify(backend, personId, headingOf(item), words.replace('%s', startTime), {
    type: lead > 0 ? 'CALENDAR_EVENT_REMINDER' : 'CALENDAR_EVENT_ALARM',
    event: asJson({ id: item.id }),
  });
}

/** Sends what has fallen due since the last time. The mark is written with it, so a restart repeats nothing. */
export function sendDueReminders(backend: Backend): void {
  const { db } = backend;
  const now = Math.floor(Date.now() / MINUTE) * MINUTE;
  const known = db.one<{ until: number }>('SELECT until FROM planner_reminded')?.until ?? now - MINUTE;
  // A clock that is set back a little repeats nothing; one that was far ahead begins anew.
  if (known >= now && known < now + DAY) return;
  backend.write(() => {
    expandForNow(backend);
    endPostponements(backend, now);
    const readers = db.all<Reader>(
      `SELECT reader.person_id, clock, until, head_id, time_data FROM planner_series
        JOIN (SELECT id series_id, creator_id person_id FROM planner_series UNION
          SELECT series_id, person_id FROM planner_invitations WHERE status = 'ACCEPTED') reader ON series_id = id
        LEFT JOIN planner_clocks ON planner_clocks.person_id = reader.person_id
        LEFT JOIN planner_reminded_people told ON told.person_id = reader.person_id
        WHERE time_data ->> '$.is_alarm' AND NOT time_data ->> '$.is_delay'`,
    );
    const itemsOn = plannerReader(backend);
    // Whoever has no alarm now is forgotten, so that a later one doesn't ring for the time before it.
    db.run('DELETE FROM planner_reminded_people');
    for (const reader of readers) {
      const [from, until] = dueTime(reader, Math.min(known, now), now);
      db.put('planner_reminded_people', { person_id: reader.person_id, until }, 'person_id');
      for (const { day, start_time, lead } of dueSlots(reader, from, until)) {
        const item = itemsOn(reader, day).get(reader.head_id);
        if (item) remind(backend, reader.person_id, item, start_time!, lead);
      }
    }
    db.put('planner_reminded', { id: 1, until: now }, 'id');
  });
}

export function startPlanner(backend: Backend): void {
  backend.write(() => {
    takeOverOlderSeries(backend);
    takeOverOlderProgress(backend);
    // Earlier versions left the invitations between people who block each other.
    endBlockedInvitations(backend);
  });
  sendDueReminders(backend);
}
