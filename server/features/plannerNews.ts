import { randomUUID } from 'node:crypto';
import type { PlannerDeletionPush, PlannerItem } from '@/core/network/answers/planner';
import type { Backend, Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { ANY_OF, asJson, fromJson, type Database } from '../kernel/database';
import type { Body } from '../kernel/reading';
import { requirePerson, userRecord } from './people';
import {
  findSeries,
  itemWithRepeats,
  joinHistories,
  seriesRecord,
  splitSeries,
  viewersOf,
  type OccurrenceRow,
} from './plannerRecords';

/* How a change reaches the devices: by a push now, and by the marks that the next range sync asks for. */

export type Action = 'CREATED' | 'UPDATED' | 'CHANGE_STATUS' | 'REOPENED';

export const idsOf = (rows: readonly OccurrenceRow[]) => rows.map(({ id }) => id);

export function touch({ db, clock }: Backend, rows: readonly OccurrenceRow[]): void {
  db.run(`UPDATE planner_occurrences SET changed = ? WHERE id IN ${ANY_OF}`, clock.next(), asJson(idsOf(rows)));
}

/** For each edit of "this and future" that shows in the series: its occurrence, and all later ones. */
function editedParts(db: Database, seriesId: string): OccurrenceRow[][] {
  const { head, others } = splitSeries(db, seriesId);
  return others.flatMap((row, i) => (row.fields === (others[i - 1] ?? head).fields ? [] : [others.slice(i)]));
}

export function touchSeries(backend: Backend, seriesId: string): void {
  const { db, clock } = backend;
  db.run('UPDATE planner_occurrences SET changed = ? WHERE series_id = ?', clock.next(), seriesId);
  for (const part of editedParts(db, seriesId)) touch(backend, part);
}

/** The items bring their creator's statuses along, which have other names in another language. */
export function touchItemsOf(backend: Backend, creatorId: string): void {
  const own = backend.db.all<{ id: string }>('SELECT id FROM planner_series WHERE creator_id = ?', creatorId);
  for (const { id } of own) touchSeries(backend, id);
}

export function tellItem(call: Call, people: string[], action: Action, recordFor: (id: string) => PlannerItem): void {
  for (const id of people)
    call.live.tell(id, 'CalendarEvent', { action: `CALENDAR_EVENT_${action}`, data: recordFor(id) });
}

export const partRecord = (call: Call, [first, ...later]: OccurrenceRow[], viewerId = call.me): PlannerItem => ({
  ...itemWithRepeats(call, first!, later, viewerId),
  action_target: 'EVENT_AND_FUTURE',
});

/**
 * A device replaces all that begins at or after a part's first occurrence. What another part has at just that time follows
 * alone.
 */
export function tellPart(call: Call, part: OccurrenceRow[], people: string[]): void {
  tellItem(call, people, 'UPDATED', id => partRecord(call, part, id));
  const [first, ids] = [part[0]!, new Set(idsOf(part))];
  for (const row of splitSeries(call.db, first.series_id).others) {
    if (row.from_date !== first.from_date || ids.has(row.id)) continue;
    tellItem(call, people, 'UPDATED', id => ({
      ...itemWithRepeats(call, row, [], id),
      action_target: 'ONLY_THIS_EVENT',
    }));
  }
}

/** A device copies the head into every occurrence, so the parts with texts of their own follow, each as a later version. */
export function tellSeries(call: Call, seriesId: string, action: Action, people: string[]): void {
  tellItem(call, people, action, id => seriesRecord(call, seriesId, id));
  for (const part of editedParts(call.db, seriesId)) tellPart(call, part, people);
}

/** Marks the whole series as changed, tells all who see it, and returns it. */
export function seriesChanged(call: Call, seriesId: string, action: Action): PlannerItem {
  touchSeries(call, seriesId);
  tellSeries(call, seriesId, action, viewersOf(call.db, findSeries(call.db, seriesId)!));
  return seriesRecord(call, seriesId);
}

/**
 * Does the same for one occurrence that has changed on its own. If it has left its series as its head, `related` has taken
 * its place there.
 */
export function occurrenceChanged(
  call: Call,
  row: OccurrenceRow,
  action: Action,
  related?: PlannerItem['related'],
): PlannerItem {
  touch(call, [row]);
  const { series, head, others } = splitSeries(call.db, row.series_id);
  const [changed, later] = row.id === head.id ? [head, others] : [others.find(({ id }) => id === row.id)!, []];
  const recordFor = (id: string): PlannerItem => ({
    ...itemWithRepeats(call, changed, later, id),
    action_target: 'ONLY_THIS_EVENT',
    related,
  });
  tellItem(call, viewersOf(call.db, series), action, recordFor);
  return recordFor(call.me);
}

/** These occurrences leave these people's planners. */
export function noteGone({ db, clock }: Backend, people: string[], rows: readonly OccurrenceRow[]): void {
  for (const id of people) {
    db.run(
      'INSERT OR REPLACE INTO planner_gone (person_id, changed, item_id) SELECT ?, ?, value FROM json_each(?)',
      id,
      clock.next(),
      asJson(idsOf(rows)),
    );
  }
}

export const tellDeleted = ({ live }: Backend, people: string[], data: PlannerDeletionPush) =>
  live.tell(people, 'CalendarEvent', { action: 'CALENDAR_EVENT_DELETED', data });

export function historyEntry(call: Call, data: Body, more: Body = {}) {
  const actor = userRecord(requirePerson(call.db, call.me));
  return { id: randomUUID(), created_at: serverTime(Date.now()), actor, data, ...more };
}

export function addHistoryEntry(call: Call, seriesId: string, data: Body): void {
  const known = fromJson<Body[]>(findSeries(call.db, seriesId)!.histories, []);
  const histories = joinHistories(known, [historyEntry(call, data)]);
  call.db.update('planner_series', { histories: asJson(histories) }, 'id = ?', seriesId);
}
