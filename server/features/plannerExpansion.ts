import { randomUUID } from 'node:crypto';
import type { Backend, Call } from '../kernel/calls';
import { ANY_OF, asJson, type Database } from '../kernel/database';
import type { Fields } from './plannerFields';
import { fieldsOf, occurrencesOf, VISIBLE, type OccurrenceRow } from './plannerRecords';
import { goesOnAfter, laterOccurrences, NO_REPEAT, type Rule } from './plannerRepeats';
import { clockOf, DAY, zoneOfClock, type Clock } from './plannerZone';

/*
 * A series without a count may go on for ever. Its first years are made at once, and any others when somebody looks at
 * them: whoever turns to 2050 for a moment doesn't fill the years between, which every later change would have to carry.
 */

const YEAR = 366 * DAY;

/** A request for the year 8000 must not count the days until then. */
const FARTHEST = 100 * YEAR;

/** Every expansion that begins with its series begins here. */
export const ALWAYS = Number.MIN_SAFE_INTEGER;
const FOR_EVER = Number.MAX_SAFE_INTEGER;

export const expansionTable = `
-- The times for which a series has been expanded, by whose clock, and the mark of what was added then. A series without
-- a row is complete.
CREATE TABLE IF NOT EXISTS planner_expansions (
  series_id TEXT NOT NULL REFERENCES planner_series (id) ON DELETE CASCADE,
  since INTEGER NOT NULL,
  until INTEGER NOT NULL,
  clock REAL,
  changed INTEGER NOT NULL DEFAULT 0,
  PRIMARY KEY (series_id, since)
);
`;

interface Expansion {
  series_id: string;
  since: number;
  until: number;
  clock: Clock;
}

/** From `since` on, the caller's series now follows this rule, and has been expanded up to `until`. */
export function noteExpansion(call: Call, seriesId: string, rule: Rule, since: number, until: number): void {
  const { db, timeZone } = call;
  db.run('DELETE FROM planner_expansions WHERE series_id = ? AND since >= ?', seriesId, since);
  db.run('UPDATE planner_expansions SET until = min(until, ?) WHERE series_id = ?', since, seriesId);
  const end = goesOnAfter(rule, until) ? until : FOR_EVER;
  if (since === ALWAYS && end === FOR_EVER) return;
  db.put('planner_expansions', { series_id: seriesId, since, until: end, clock: clockOf(timeZone) });
}

/** Adds the occurrences of this time by repeating the last one before it: after each, the rule gives the same days. */
function fill({ db, clock: marks }: Backend, { series_id, since, until, clock }: Expansion): void {
  const before = db.one<OccurrenceRow>(
    'SELECT * FROM planner_occurrences WHERE series_id = ? AND from_date < ? ORDER BY from_date DESC LIMIT 1',
    series_id,
    since,
  );
  const changed = marks.next();
  db.put('planner_expansions', { series_id, since, until, clock, changed });
  if (!before || !goesOnAfter(fieldsOf(before).rule, since)) return;
  for (const span of laterOccurrences(fieldsOf(before).rule, before, zoneOfClock(clock), until)) {
    if (span.from_date < since || span.from_date > until) continue;
    db.put('planner_occurrences', { ...span, id: randomUUID(), series_id, fields: before.fields, changed });
  }
}

/** Expands the series that lack some of the time between `since` and `needed`, and then up to `until`. */
function expandAll(
  backend: Backend,
  [since, needed, until]: number[],
  condition = '1 = 1',
  ...values: unknown[]
): void {
  const lacking = backend.db.all<{ series_id: string }>(
    `SELECT series_id FROM planner_expansions WHERE ${condition}
      GROUP BY series_id HAVING max(since <= ? AND until >= ?) = 0`,
    ...values,
    since,
    needed,
  );
  for (const { series_id } of lacking) {
    const known = backend.db.all<Expansion>(
      'SELECT * FROM planner_expansions WHERE series_id = ? ORDER BY since',
      series_id,
    );
    known.forEach((expansion, i) => {
      const gap = {
        since: Math.max(since!, expansion.until + 1),
        until: Math.min(until!, (known[i + 1]?.since ?? FOR_EVER) - 1),
      };
      if (gap.since <= gap.until) fill(backend, { ...expansion, ...gap });
    });
  }
}

/** Before the caller looks at these days. What stands on the first of them may have begun a year earlier. */
export function expandForViewer(call: Call, since: number, until: number): void {
  const end = Math.min(until, Date.now() + FARTHEST);
  expandAll(call, [since - YEAR, end, end], VISIBLE, call.me);
}

/** Searches and reminders expect the next occurrence to be there, even if nobody has looked at the planner for years. */
export const expandForNow = (backend: Backend): void =>
  expandAll(backend, [Date.now(), Date.now() + 31 * DAY, Date.now() + YEAR]);

/** Nothing comes after `end`, because the rest was deleted. The rule says so, or the days would come back. */
export function endSeries(db: Database, seriesId: string, end: number): void {
  const rows = occurrencesOf(db, seriesId);
  const last = rows.at(-1)!;
  const part = rows.filter(({ fields }) => fields === last.fields);
  const fields = fieldsOf(last);
  const ending = fields.rule.repeat_count
    ? { repeat_count: part.length }
    : { repeat_end_type: 'UNTIL', repeat_until: new Date(end).toISOString(), is_repeat_forever: false };
  const ended: Fields = { ...fields, rule: rows.length === 1 ? NO_REPEAT : { ...fields.rule, ...ending } };
  const ids = part.map(({ id }) => id);
  db.run(`UPDATE planner_occurrences SET fields = ? WHERE id IN ${ANY_OF}`, asJson(ended), asJson(ids));
}

/** Older versions expanded a series once, for so many days, and noted nothing. */
const ONCE_EXPANDED: Record<string, number> = { EVERY_DAY: 365, EVERY_WEEK: 3652, EVERY_MONTH: 4383, EVERY_YEAR: 5478 };

/**
 * An endless series of an older version goes on. If the next occurrence would have come well within the time for which
 * it was expanded, its creator has deleted the rest, and the series ends there.
 */
export function takeOverOlderSeries({ db }: Backend): void {
  const older = db.all<{ series_id: string }>(
    `SELECT DISTINCT series_id FROM planner_occurrences WHERE fields ->> '$.rule.is_repeat_forever'
      AND series_id NOT IN (SELECT series_id FROM planner_expansions)`,
  );
  for (const { series_id } of older) {
    const rows = occurrencesOf(db, series_id);
    const last = rows.at(-1)!;
    const { rule } = fieldsOf(last);
    if (!rule.is_repeat_forever) continue;
    const first = rows.find(({ fields }) => fields === last.fields)!;
    const [next] = laterOccurrences(rule, last, zoneOfClock(null), last.from_date);
    const isEnded = next && next.from_date < first.from_date + 0.9 * ONCE_EXPANDED[rule.repeat_type]! * DAY;
    if (isEnded) endSeries(db, series_id, last.to_date);
    else db.put('planner_expansions', { series_id, since: ALWAYS, until: last.from_date, clock: null });
  }
}
