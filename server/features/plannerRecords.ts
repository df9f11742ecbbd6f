import type { PlannerItem, PlannerTimes } from '@/core/network/answers/planner';
import type { Call } from '../kernel/calls';
import { serverTime } from '../kernel/changeClock';
import { fromJson, type Database } from '../kernel/database';
import { text } from '../kernel/reading';
import { forbidden, notFound } from '../kernel/refusal';
import { peopleById, userRecord } from './people';
import { checkIdOn, type Fields } from './plannerFields';
import type { Span } from './plannerRepeats';
import { statusesOf, statusWithId } from './plannerStatuses';
import { dayNumber, dayRangeOf, zoneOf } from './plannerZone';

/*
 * Every item is a series, if only of one occurrence. Time slots and invitations belong to the series. Texts and the rule
 * belong to each occurrence, because "this and future" changes them for a part of it, and so does progress.
 */

export interface SeriesRow {
  id: string;
  creator_id: string;
  head_id: string;
  time_data: string;
  histories: string;
  created_at: number;
}

export interface OccurrenceRow extends Span {
  id: string;
  series_id: string;
  /** `Fields`, as JSON. */
  fields: string;
  changed: number;
}

/** How far people have got with an occurrence. */
export interface Progress {
  /** The ids of statuses: that of the occurrence under '', and those of its steps under their ids in the check list. */
  steps: Record<string, string | undefined>;
  /** What has happened on that day alone. */
  histories: Record<string, unknown>[];
}

export interface Invitation {
  person_id: string;
  status: 'PENDING' | 'ACCEPTED' | 'REFUSED';
}

export const fieldsOf = (row: OccurrenceRow) => JSON.parse(row.fields) as Fields;

/** The item in one short line, as a notification names it. */
export const headingOf = ({ name, title }: Pick<PlannerItem, 'name' | 'title'>): string =>
  Array.from((name || title || '').trim().split('\n')[0]!)
    .slice(0, 100)
    .join('') || 'VemoChat';

export const findSeries = (db: Database, id: string) =>
  db.one<SeriesRow>('SELECT * FROM planner_series WHERE id = ?', id);

/** In the order of their days. */
export const occurrencesOf = (db: Database, seriesId: string) =>
  db.all<OccurrenceRow>('SELECT * FROM planner_occurrences WHERE series_id = ? ORDER BY from_date, id', seriesId);

/** A series is postponed until `delay_ends`, and a single item until somebody sets its hours again. */
export const timesOf = ({ time_data }: Pick<SeriesRow, 'time_data'>) =>
  fromJson<PlannerTimes & { delay_ends?: number }>(time_data, {});

/** Gives that of each occurrence by its id. */
export function progressIn(db: Database, seriesId: string) {
  const begun = db.all<{ id: string; progress: string }>(
    'SELECT id, progress FROM planner_progress JOIN planner_occurrences ON id = occurrence_id WHERE series_id = ?',
    seriesId,
  );
  const known = new Map(begun.map(({ id, progress }) => [id, JSON.parse(progress) as Progress]));
  return (id: string): Progress => known.get(id) ?? { steps: {}, histories: [] };
}

export const invitationsOf = (db: Database, seriesId: string) =>
  db.all<Invitation>('SELECT person_id, status FROM planner_invitations WHERE series_id = ?', seriesId);

/** The people in whose planners the series stands. */
export const viewersOf = (db: Database, series: SeriesRow) => [
  series.creator_id,
  ...invitationsOf(db, series.id).flatMap(({ person_id, status }) => (status === 'REFUSED' ? [] : person_id)),
];

/** The occurrences that the person `?1` may see. */
export const VISIBLE = `series_id IN (SELECT id FROM planner_series WHERE creator_id = ?1
  UNION SELECT series_id FROM planner_invitations WHERE person_id = ?1 AND status <> 'REFUSED')`;

export function requireItem(call: Call, id: unknown): { row: OccurrenceRow; series: SeriesRow } {
  const row = call.db.one<OccurrenceRow>(
    `SELECT * FROM planner_occurrences WHERE ${VISIBLE} AND id = ?2`,
    call.me,
    text(id),
  );
  if (!row) throw notFound();
  return { row, series: findSeries(call.db, row.series_id)! };
}

export function requireOwnItem(call: Call, id: unknown) {
  const item = requireItem(call, id);
  if (item.series.creator_id !== call.me) throw forbidden('of_another');
  return item;
}

export const CHAT_PREFIX = 'planner_';

function seriesFields(db: Database, seriesId: string, viewerId: string) {
  const series = findSeries(db, seriesId)!;
  const statuses = statusesOf(db, series.creator_id);
  const invitations = invitationsOf(db, series.id);
  const people = peopleById(db, [series.creator_id, ...invitations.map(({ person_id }) => person_id)]);
  const shared = {
    creator: userRecord(people.get(series.creator_id)!),
    can_edit: series.creator_id === viewerId,
    have_start_date: true,
    statuses,
    watchers_data: {
      total: invitations.length,
      total_pending: invitations.filter(({ status }) => status === 'PENDING').length,
      watchers: invitations.map(({ person_id: id, status }) => ({ id, user: userRecord(people.get(id)!), status })),
    },
    time_data: { ...timesOf(series), delay_ends: undefined },
    histories: fromJson<Record<string, unknown>[]>(series.histories, []),
    group_chat_id: CHAT_PREFIX + series.id,
    created_at: serverTime(series.created_at),
  };
  const progressOf = progressIn(db, seriesId);
  const statusOf = (id: string, step = '') => statusWithId(statuses, progressOf(id).steps[step]);
  return { headId: series.head_id, shared, statusOf, historyOf: (id: string) => progressOf(id).histories };
}

/** An item's history travels with it, so only its end is kept. */
const MOST_HISTORIES = 20;

/** In the order in which it happened. */
export function joinHistories(known: Progress['histories'], more: Progress['histories']) {
  if (more.length === 0) return known;
  const timeOf = (entry: Progress['histories'][number]) => Date.parse(String(entry.created_at));
  return [...known, ...more].sort((a, b) => timeOf(a) - timeOf(b)).slice(-MOST_HISTORIES);
}

/** Makes records as one person sees them. What a series' occurrences share is read once. */
export function itemRecorder(call: Call, viewerId = call.me) {
  const zone = zoneOf(call.timeZone);
  const today = dayNumber(Date.now(), zone);
  const known = new Map<string, ReturnType<typeof seriesFields>>();

  return (row: OccurrenceRow): PlannerItem => {
    if (!known.has(row.series_id)) known.set(row.series_id, seriesFields(call.db, row.series_id, viewerId));
    const { headId, shared, statusOf, historyOf } = known.get(row.series_id)!;
    const { rule, links, check_list, attachment_files, images, ...fields } = fieldsOf(row);
    const status = statusOf(row.id);
    // Of a repeated task, the next day is there.
    const canBeOverdue = fields.event_type === 'TASK' && rule.repeat_type === 'CANNOT_REPEAT' && status.type !== 'DONE';
    return {
      id: row.id,
      parent_id: row.id === headId ? '' : headId,
      ...fields,
      ...rule,
      ...shared,
      status,
      histories: joinHistories(shared.histories, historyOf(row.id)),
      from_date: serverTime(row.from_date),
      to_date: serverTime(row.to_date),
      overdue_days: canBeOverdue ? Math.max(today - dayRangeOf(row, zone)[1], 0) : 0,
      check_list: check_list.map(check => ({
        id: checkIdOn(row.id, check),
        title: check.title,
        status: statusOf(row.id, check.id),
      })),
      attachment_files: attachment_files as PlannerItem['images'],
      images: images as PlannerItem['images'],
      links_data: links.map(url => ({ url })),
      updated_at: serverTime(row.changed),
    };
  };
}

export function doneReader(call: Call) {
  const record = itemRecorder(call);
  return (row: OccurrenceRow) => record(row).status!.type === 'DONE';
}

/** A record with the repeat list from which a device makes the `later` occurrences. */
export function itemWithRepeats(
  call: Call,
  row: OccurrenceRow,
  later: OccurrenceRow[],
  viewerId = call.me,
): PlannerItem {
  const checks = fieldsOf(row).check_list;
  const { statusOf } = seriesFields(call.db, row.series_id, viewerId);
  const children = later.map(({ id, from_date, to_date }) => ({
    id,
    from: serverTime(from_date),
    to: serverTime(to_date),
    check_list: checks.map(check => checkIdOn(id, check)),
    progress: ['', ...checks.map(check => check.id)].map(step => statusOf(id, step).id),
  }));
  return { ...itemRecorder(call, viewerId)(row), children };
}

export function splitSeries(db: Database, seriesId: string) {
  const series = findSeries(db, seriesId)!;
  const rows = occurrencesOf(db, seriesId);
  const isHead = (row: OccurrenceRow) => row.id === series.head_id;
  return { series, head: rows.find(isHead)!, others: rows.filter(row => !isHead(row)) };
}

/** The head, with all other occurrences. */
export function seriesRecord(call: Call, seriesId: string, viewerId = call.me): PlannerItem {
  const { head, others } = splitSeries(call.db, seriesId);
  return { ...itemWithRepeats(call, head, others, viewerId), action_target: 'EVENT_AND_CHILDREN' };
}
