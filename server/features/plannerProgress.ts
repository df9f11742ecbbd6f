import type { PlannerItem, PlannerStatus } from '@/core/network/answers/planner';
import type { Backend, Call } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { flag, optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { splitCheckId, type Check } from './plannerFields';
import { historyEntry, occurrenceChanged, seriesChanged, touchSeries } from './plannerNews';
import {
  fieldsOf,
  invitationsOf,
  joinHistories,
  occurrencesOf,
  progressIn,
  requireItem,
  VISIBLE,
  type OccurrenceRow,
  type Progress,
  type SeriesRow,
} from './plannerRecords';
import { oneOfEachSeries } from './plannerSearch';
import { removeStatus, statusesOf, statusWithId } from './plannerStatuses';
import { nextMidnight, zoneOf } from './plannerZone';

/* Statuses, which each occurrence has for itself, and time slots, which always change for the whole series. */

/** Those who were invited may move an item on once they have accepted it. */
function requireParticipant(call: Call, series: SeriesRow): void {
  const invitation = invitationsOf(call.db, series.id).find(({ person_id }) => person_id === call.me);
  if (invitation && invitation.status !== 'ACCEPTED') throw forbidden('of_another');
}

/** For an id that doesn't name the day of an entry, today is meant, or the next day. */
function dayOfCheck(call: Call, storedId: string) {
  const withCheck = `SELECT * FROM planner_occurrences WHERE ${VISIBLE} AND instr(fields, ?2) ORDER BY from_date, id`;
  return oneOfEachSeries(call.db.all<OccurrenceRow>(withCheck, call.me, asJson(storedId)), call)[0]?.id;
}

/** The id may also be that of an entry of a check list. */
function requireItemOrCheck(call: Call, id: string) {
  const { storedId, occurrenceId } = splitCheckId(id);
  const isDay = () => !!call.db.one('SELECT 1 FROM planner_occurrences WHERE id = ?', id);
  const { row, series } = requireItem(call, occurrenceId ?? (isDay() ? id : (dayOfCheck(call, id) ?? id)));
  const check = fieldsOf(row).check_list.find(({ id }) => id === storedId);
  if (storedId !== row.id && !check) throw notFound();
  return { row, series, check };
}

const setProgress = ({ db }: Backend, { id }: OccurrenceRow, progress: Progress) =>
  db.put('planner_progress', { occurrence_id: id, progress: asJson(progress) }, 'occurrence_id');

/** Only for that day, whatever the request says of the others: nobody has done tomorrow's task today. */
function moveTo(
  body: Body,
  call: Call,
  type: 'CHANGE_STATUS' | 'REOPEN',
  choose: (all: PlannerStatus[]) => PlannerStatus | undefined,
) {
  const { row, series, check } = requireItemOrCheck(call, text(body.event_id));
  requireParticipant(call, series);
  const statuses = statusesOf(call.db, series.creator_id);
  const to_status = choose(statuses);
  if (!to_status) throw notFound();
  const { steps, histories } = progressIn(call.db, series.id)(row.id);
  const step = check?.id ?? '';
  const from_status = statusWithId(statuses, steps[step]);
  const moved = { from_status, to_status, check_list_item: check && { title: check.title } };
  setProgress(call, row, {
    steps: { ...steps, [step]: to_status.id },
    histories: joinHistories(histories, [historyEntry(call, { type }, moved)]),
  });
  return occurrenceChanged(call, row, type === 'REOPEN' ? 'REOPENED' : type);
}

export const changeStatus = (body: Body, call: Call): PlannerItem =>
  moveTo(body, call, 'CHANGE_STATUS', statuses => statuses.find(({ id }) => id === text(body.status_id)));

export const reopen = (body: Body, call: Call): PlannerItem => moveTo(body, call, 'REOPEN', statuses => statuses[0]);

export function deleteStatus(body: Body, call: Call) {
  const id = removeStatus(call, body.status_id);
  const left = call.db.all<OccurrenceRow>(
    `SELECT DISTINCT series_id FROM planner_occurrences JOIN planner_progress ON occurrence_id = id
      WHERE instr(progress ->> '$.steps', ?)`,
    id,
  );
  for (const { series_id } of left) seriesChanged(call, series_id, 'UPDATED');
  return { id };
}

function readSlot(slot: Body) {
  const start_time = text(slot.start_time);
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(start_time)) throw badRequest();
  return { start_time };
}

export function setTimes(body: Body, call: Call): PlannerItem {
  const { series } = requireItem(call, body.event_id);
  requireParticipant(call, series);
  const is_delay = flag(body.is_delay);
  const times = {
    times: records(body.times, 24).map(readSlot),
    is_alarm: flag(body.is_alarm),
    is_delay,
    // The request doesn't name a day, but people postpone what stands on today's list.
    delay_ends: is_delay ? nextMidnight(zoneOf(call.timeZone)) : undefined,
    reminder_alarm_type: optionalText(body.reminder_alarm_type) || 'NONE',
  };
  call.db.update('planner_series', { time_data: asJson(times) }, 'id = ?', series.id);
  return seriesChanged(call, series.id, 'UPDATED');
}

/**
 * Older versions kept one status for a whole series, and one for each step. What is over keeps them, and what is still to
 * come is open.
 */
export function takeOverOlderProgress(backend: Backend): void {
  const { db } = backend;
  const older = db.all<SeriesRow & { status_id: string }>(
    `SELECT * FROM planner_series WHERE status_id <> '' OR id IN
      (SELECT series_id FROM planner_occurrences WHERE instr(fields ->> '$.check_list', '"status_id":'))`,
  );
  for (const { id, status_id } of older) {
    const rows = occurrencesOf(db, id);
    for (const row of rows) {
      const fields = fieldsOf(row);
      const known = fields.check_list as (Check & { status_id?: string })[];
      const check_list = known.map(({ id, title }) => ({ id, title }));
      db.update('planner_occurrences', { fields: asJson({ ...fields, check_list }) }, 'id = ?', row.id);
      const steps = Object.fromEntries(known.map(check => [check.id, check.status_id]));
      const isOver = rows.length === 1 || row.to_date < Date.now();
      if (isOver) setProgress(backend, row, { steps: { ...steps, '': status_id }, histories: [] });
    }
    db.update('planner_series', { status_id: '' }, 'id = ?', id);
    touchSeries(backend, id);
  }
}
