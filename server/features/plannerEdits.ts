import { randomUUID } from 'node:crypto';
import type { PlannerActionTarget, PlannerDeletionPush, PlannerItem } from '@/core/network/answers/planner';
import type { Backend, Call } from '../kernel/calls';
import { readTime } from '../kernel/changeClock';
import { ANY_OF, asJson } from '../kernel/database';
import { optionalText, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { ALWAYS, endSeries, noteExpansion } from './plannerExpansion';
import { readFields, type Fields } from './plannerFields';
import { followHead, saveInvitations, takeInvitationsBack, tellGuests } from './plannerInvitations';
import {
  addHistoryEntry,
  idsOf,
  noteGone,
  occurrenceChanged,
  partRecord,
  seriesChanged,
  tellDeleted,
  tellPart,
  tellSeries,
  touch,
  touchSeries,
} from './plannerNews';
import {
  doneReader,
  fieldsOf,
  findSeries,
  invitationsOf,
  occurrencesOf,
  requireOwnItem,
  seriesRecord,
  splitSeries,
  viewersOf,
  type OccurrenceRow,
  type SeriesRow,
} from './plannerRecords';
import { endsBefore, firstHorizon, laterOccurrences, NO_REPEAT, toMidnight, type Span } from './plannerRepeats';
import { dayRangeOf, zoneOf } from './plannerZone';

/* Creating, editing and deleting: a whole series, one occurrence, or one and all later ones. */

const [EARLIEST, LATEST] = [Date.UTC(1900, 0, 2), Date.UTC(9999, 11, 31)];

function readSpan(body: Body, known?: Span): Span {
  const from_date = readTime(body.from_date) ?? known?.from_date ?? Date.now();
  if (from_date < EARLIEST || from_date > Date.UTC(9000, 0)) throw badRequest();
  const end = readTime(body.to_date) ?? known?.to_date ?? from_date;
  return { from_date, to_date: Math.min(Math.max(end, from_date), LATEST) };
}

function readTarget(body: Body, row: OccurrenceRow, series: SeriesRow, call: Call): PlannerActionTarget {
  const target = optionalText(body.action_target) || 'EVENT_AND_CHILDREN';
  if (target === 'EVENT_AND_FUTURE') return row.id === series.head_id ? 'EVENT_AND_CHILDREN' : target;
  if (target === 'ONLY_THIS_EVENT') return occurrencesOf(call.db, series.id).length > 1 ? target : 'EVENT_AND_CHILDREN';
  if (target !== 'EVENT_AND_CHILDREN') throw badRequest();
  return target;
}

function deleteOccurrences(backend: Backend, series: SeriesRow, rows: OccurrenceRow[]): void {
  noteGone(backend, viewersOf(backend.db, series), rows);
  backend.db.run(`DELETE FROM planner_occurrences WHERE id IN ${ANY_OF}`, asJson(idsOf(rows)));
}

const repeats = ({ rule }: Fields) => rule.repeat_type !== NO_REPEAT.repeat_type;

/**
 * Puts the rule's occurrences in the place of `replaced`, which move as far as `first` and keep their ids. Of the later
 * ones, what is done stays on its day, and the place to which it would have moved is left out.
 */
function expand(
  call: Call,
  series: SeriesRow,
  first: Span & { id: string },
  fields: Fields,
  replaced: OccurrenceRow[] = [],
  repeat_count = fields.rule.repeat_count,
) {
  const before = replaced.find(({ id }) => id === first.id);
  const others = replaced.filter(row => row !== before);
  const done = repeats(fields) ? others.filter(doneReader(call)) : [];
  const doneIds = new Set(idsOf(done));
  const horizon = firstHorizon(fields.rule, first.from_date);
  const later = laterOccurrences({ ...fields.rule, repeat_count }, first, zoneOf(call.timeZone), horizon);
  const idAt = new Map(others.map(row => [movedLike(call, { row: before!, span: first }, row).from_date, row.id]));
  const rows = [
    first,
    ...later.map(({ from_date, to_date }) => ({ id: idAt.get(from_date) ?? randomUUID(), from_date, to_date })),
  ].filter(({ id }) => !doneIds.has(id));
  const kept = new Set([...idsOf(done), ...rows.map(({ id }) => id)]);
  const gone = replaced.filter(({ id }) => !kept.has(id));
  deleteOccurrences(call, series, gone);
  const shared = { series_id: series.id, fields: asJson(fields), changed: 0 };
  for (const row of rows) call.db.put('planner_occurrences', { ...row, ...shared }, 'id');
  setFields(call, done, fields);
  const since = first.id === series.head_id ? ALWAYS : Math.min(first.from_date, ...replaced.map(row => row.from_date));
  noteExpansion(call, series.id, fields.rule, since, Math.max(horizon, rows.at(-1)!.from_date));
  return [...kept];
}

function setFields(call: Call, rows: OccurrenceRow[], fields: Fields): string[] {
  call.db.run(`UPDATE planner_occurrences SET fields = ? WHERE id IN ${ANY_OF}`, asJson(fields), asJson(idsOf(rows)));
  return idsOf(rows);
}

/** Leaves these and all later occurrences on their days. What comes after the last one follows the rule that they get. */
function keepDays(call: Call, rows: OccurrenceRow[], fields: Fields): string[] {
  const last = rows.at(-1)!;
  if (asJson(fieldsOf(last).rule) !== asJson(fields.rule)) {
    noteExpansion(call, last.series_id, fields.rule, last.from_date, last.from_date);
  }
  return setFields(call, rows, fields);
}

/** An item that was made offline comes with the id it has there; sent twice, it is one item. */
export function createItem(body: Body, call: Call): PlannerItem {
  const temporary_id = optionalText(body.id) || null;
  const known = call.db.one<SeriesRow>(
    'SELECT * FROM planner_series WHERE creator_id = ? AND temporary_id = ?',
    call.me,
    temporary_id,
  );
  if (known) return seriesRecord(call, known.id);

  const [id, head_id] = [randomUUID(), randomUUID()];
  call.db.put('planner_series', { id, head_id, creator_id: call.me, temporary_id, created_at: Date.now() });
  const series = findSeries(call.db, id)!;
  expand(call, series, { id: head_id, ...readSpan(body) }, readFields(body));
  saveInvitations(call, series, body.watchers);
  addHistoryEntry(call, id, { type: 'CREATE_EVENT' });
  return seriesChanged(call, id, 'CREATED');
}

const guestsOf = (call: Call, series: SeriesRow, others: string[] = []) =>
  viewersOf(call.db, series).filter(id => id !== series.creator_id && !others.includes(id));

interface Edit {
  row: OccurrenceRow;
  series: SeriesRow;
  fields: Fields;
  span: Span;
  watchers: unknown;
}

const isMoved = ({ row, span }: Edit) => span.from_date !== row.from_date || span.to_date !== row.to_date;

/** If not, the occurrences stay as they are, and those that were deleted don't come back. */
const changesDays = (edit: Edit) => isMoved(edit) || asJson(edit.fields.rule) !== asJson(fieldsOf(edit.row).rule);

/** Into the history, and for the guests whom the edit hasn't just invited. `rows` are the occurrences that it has changed. */
function noteEdit(call: Call, series: SeriesRow, edit: Edit, rows: OccurrenceRow[], invited: string[]): void {
  const seriesId = series.id;
  const [from_event_type, to_event_type] = [fieldsOf(edit.row).event_type, edit.fields.event_type];
  if (from_event_type !== to_event_type) {
    addHistoryEntry(call, seriesId, { type: 'UPDATE_EVENT_TYPE', from_event_type, to_event_type });
  }
  if (!isMoved(edit)) return;
  addHistoryEntry(call, seriesId, { type: 'UPDATE_EVENT_DATETIME' });
  const [before, now] = [edit.row, edit.span].map(span => dayRangeOf(span, zoneOf(call.timeZone)).join());
  if (before !== now) tellGuests(call, guestsOf(call, series, invited), 'CALENDAR_EVENT_UPDATED', rows);
}

/** The request has the days of the occurrence that was edited; another of its series moves as far as that one. */
function movedLike(call: Call, { row, span }: Pick<Edit, 'row' | 'span'>, other: OccurrenceRow): Span {
  const { toWall, toInstant } = zoneOf(call.timeZone);
  const distance = toMidnight(toWall(span.from_date) - toWall(row.from_date));
  const from_date = toInstant(toWall(other.from_date) + distance);
  const length = toWall(span.to_date) - toWall(span.from_date);
  return readSpan({ from_date, to_date: toInstant(toWall(from_date) + length) });
}

/** Of ten times, five of them past, five are left: unless the rule's count or period is changed, it doesn't begin anew. */
function countLeft({ row, fields: { rule } }: Edit, replaced: OccurrenceRow[]): number {
  const known = fieldsOf(row).rule;
  const names = ['repeat_type', 'repeat_interval', 'repeat_count'] as const;
  const isSame = names.every(name => rule[name] === known[name]);
  return isSame ? Math.min(rule.repeat_count, replaced.length) : rule.repeat_count;
}

/** One day is left of a series that no longer repeats, and takes the place of its head. */
function giveProgress({ db }: Call, from: OccurrenceRow, to: OccurrenceRow): void {
  if (from.id === to.id) return;
  db.run('DELETE FROM planner_progress WHERE occurrence_id = ?', to.id);
  db.update('planner_progress', { occurrence_id: to.id }, 'occurrence_id = ?', from.id);
}

/** Up to the last day that is done before the edited one, all stay on their days. The rule may end before the rest. */
function repeatAnew(call: Call, edit: Edit, rows: OccurrenceRow[]): string[] {
  const { row, series, fields } = edit;
  const isDone = doneReader(call);
  const edited = rows.findIndex(({ id }) => id === row.id);
  const index = rows.slice(0, edited).findLastIndex(isDone) + 1;
  const left = rows.slice(index);
  const span = movedLike(call, edit, left[0]!);
  const count = countLeft(edit, rows);
  const isOver = count ? index >= count : endsBefore(fields.rule, span, zoneOf(call.timeZone));
  if (index > 0 && isOver) {
    const open = left.filter(day => !isDone(day));
    deleteOccurrences(call, series, open);
    return setFields(call, occurrencesOf(call.db, series.id), fields);
  }
  const ids = expand(call, series, { id: left[0]!.id, ...span }, fields, left, count && count - index);
  return [...setFields(call, rows.slice(0, index), fields), ...ids];
}

function editAll(call: Call, edit: Edit): PlannerItem {
  const { row, series, fields, span } = edit;
  const { head, others } = splitSeries(call.db, series.id);
  const rows = [head, ...others];
  if (!changesDays(edit)) {
    keepDays(call, rows, fields);
  } else if (repeats(fields)) {
    // A device takes a series without a repeat list for a partial answer, and would keep the old occurrences.
    if (repeatAnew(call, edit, rows).length === 1) setFields(call, [head], { ...fields, rule: NO_REPEAT });
  } else {
    giveProgress(call, row, head);
    expand(call, series, { id: head.id, ...span }, fields, rows);
  }
  const invited = saveInvitations(call, series, edit.watchers);
  noteEdit(call, series, edit, occurrencesOf(call.db, series.id), invited);
  return seriesChanged(call, series.id, 'UPDATED');
}

const fromHereOn = (call: Call, row: OccurrenceRow) =>
  splitSeries(call.db, row.series_id).others.filter(({ from_date }) => from_date >= row.from_date);

function editFuture(call: Call, edit: Edit): PlannerItem {
  const { row, series, fields } = edit;
  const replaced = fromHereOn(call, row);
  const ids = new Set(
    changesDays(edit)
      ? expand(call, series, { id: row.id, ...edit.span }, fields, replaced, countLeft(edit, replaced))
      : keepDays(call, replaced, fields),
  );
  const invited = saveInvitations(call, series, edit.watchers);

  function part() {
    const rows = occurrencesOf(call.db, series.id).filter(({ id }) => ids.has(id));
    return [...rows.filter(({ id }) => id === row.id), ...rows.filter(({ id }) => id !== row.id)];
  }
  noteEdit(call, series, edit, part(), invited);
  touchSeries(call, series.id);
  tellSeries(call, series.id, 'CREATED', invited);
  touch(call, part());
  const others = viewersOf(call.db, series).filter(id => !invited.includes(id));
  tellPart(call, part(), others);
  return partRecord(call, part());
}

/** When the head leaves its series, the next occurrence takes over. */
function passHeadOn(call: Call, series: SeriesRow, leaving: OccurrenceRow) {
  if (leaving.id !== series.head_id) return undefined;
  const next = occurrencesOf(call.db, series.id)[0]!;
  followHead(call, series, next);
  call.db.update('planner_series', { head_id: next.id }, 'id = ?', series.id);
  touchSeries(call, series.id);
  return { id: next.id };
}

/** The occurrence becomes an item of its own, with its series' guests and hours. */
function editOnly(call: Call, edit: Edit): PlannerItem {
  const { row, series } = edit;
  const own = { ...series, id: randomUUID(), head_id: row.id, temporary_id: null };
  call.db.put('planner_series', own);
  for (const invitation of invitationsOf(call.db, series.id)) {
    call.db.put('planner_invitations', { ...invitation, series_id: own.id });
  }
  expand(call, own, { id: row.id, ...edit.span }, { ...edit.fields, rule: NO_REPEAT });
  const related = passHeadOn(call, series, row);
  const deletion: PlannerDeletionPush = { deleted_event_id: row.id, action_target: 'ONLY_THIS_EVENT', related };
  const invited = saveInvitations(call, own, edit.watchers, deletion);
  const [alone] = occurrencesOf(call.db, own.id);
  noteEdit(call, own, edit, [alone!], invited);
  return occurrenceChanged(call, alone!, 'UPDATED', related);
}

/** The series ends before this occurrence, which stays as an item of its own. */
function endBefore(call: Call, edit: Edit): PlannerItem {
  const { row, series } = edit;
  const later = fromHereOn(call, row).filter(({ id }) => id !== row.id);
  deleteOccurrences(call, series, later);
  for (const { id } of later.slice(0, 1)) {
    tellDeleted(call, viewersOf(call.db, series), { deleted_event_id: id, action_target: 'EVENT_AND_FUTURE' });
  }
  const item = editOnly(call, edit);
  endSeries(call.db, series.id, edit.row.from_date - 1);
  seriesChanged(call, series.id, 'UPDATED');
  return item;
}

const EDITS = { EVENT_AND_CHILDREN: editAll, EVENT_AND_FUTURE: editFuture, ONLY_THIS_EVENT: editOnly };

export function updateItem(body: Body, call: Call): PlannerItem {
  const { row, series } = requireOwnItem(call, body.event_id);
  const edit = {
    row,
    series,
    fields: readFields(body, fieldsOf(row)),
    span: readSpan(body, row),
    watchers: body.watchers,
  };
  const target = readTarget(body, row, series, call);
  const isEnd = target === 'EVENT_AND_FUTURE' && edit.fields.rule.repeat_type === NO_REPEAT.repeat_type;
  return (isEnd ? endBefore : EDITS[target])(call, edit);
}

function deleteSeries(backend: Backend, series: SeriesRow): void {
  deleteOccurrences(backend, series, occurrencesOf(backend.db, series.id));
  backend.db.run('DELETE FROM planner_series WHERE id = ?', series.id);
}

/** A deleted account's items leave their guests' planners, too: nobody else could change them. */
export function leavePlanners(backend: Backend, personId: string): void {
  const { db } = backend;
  const invited = db.all<{ id: string }>('SELECT series_id id FROM planner_invitations WHERE person_id = ?', personId);
  db.run('DELETE FROM planner_invitations WHERE person_id = ?', personId);
  for (const { id } of invited) touchSeries(backend, id);
  for (const series of db.all<SeriesRow>('SELECT * FROM planner_series WHERE creator_id = ?', personId)) {
    const viewers = viewersOf(db, series);
    deleteSeries(backend, series);
    tellDeleted(backend, viewers, { deleted_event_id: series.head_id, action_target: 'EVENT_AND_CHILDREN' });
  }
}

export function deleteItem(body: Body, call: Call): PlannerDeletionPush {
  const { row, series } = requireOwnItem(call, body.event_id);
  const action_target = readTarget(body, row, series, call);
  const viewers = viewersOf(call.db, series);
  const deletion: PlannerDeletionPush = { deleted_event_id: row.id, action_target };
  const guests = guestsOf(call, series);
  if (action_target === 'EVENT_AND_CHILDREN') {
    takeInvitationsBack(call, series);
    tellGuests(call, guests, 'CALENDAR_EVENT_DELETED', occurrencesOf(call.db, series.id));
    deleteSeries(call, series);
  } else {
    const rows = action_target === 'ONLY_THIS_EVENT' ? [row] : fromHereOn(call, row);
    tellGuests(call, guests, 'CALENDAR_EVENT_DELETED', rows);
    deleteOccurrences(call, series, rows);
    deletion.related = passHeadOn(call, series, row);
  }
  tellDeleted(call, viewers, deletion);
  if (action_target === 'EVENT_AND_FUTURE') {
    endSeries(call.db, series.id, row.from_date - 1);
    seriesChanged(call, series.id, 'UPDATED');
  }
  return deletion;
}
