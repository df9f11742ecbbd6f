import type { PlannerItem, PlannerStatus } from '@/core/network/answers/planner';
import type { Call } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { flag, optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { leaveSeries, occurrenceChanged, readTarget } from './plannerEdits';
import { splitCheckId } from './plannerFields';
import { addHistoryEntry, seriesChanged } from './plannerNews';
import { fieldsOf, invitationsOf, occurrencesOf, requireItem, type SeriesRow } from './plannerRecords';
import { removeStatus, statusesOf, statusWithId } from './plannerStatuses';
import { nextMidnight, zoneOf } from './plannerZone';

/* Statuses, of a whole series or of one occurrence, and time slots, which always change for the whole series. */

/** Those who were invited may move an item on once they have accepted it. */
function requireParticipant(call: Call, series: SeriesRow): void {
  const invitation = invitationsOf(call.db, series.id).find(({ person_id }) => person_id === call.me);
  if (invitation && invitation.status !== 'ACCEPTED') throw forbidden('of_another');
}

/** The id may also be that of an entry of a check list. */
function requireItemOrCheck(call: Call, id: string) {
  const [itemId, checkId] = splitCheckId(id);
  const { row, series } = requireItem(call, itemId);
  const check = fieldsOf(row).check_list.find(({ id }) => id === checkId);
  if (checkId && !check) throw notFound();
  return { row, series, check };
}

function setCheckStatus(call: Call, seriesId: string, checkId: string, status_id: string): void {
  for (const row of occurrencesOf(call.db, seriesId)) {
    const fields = fieldsOf(row);
    const check_list = fields.check_list.map(check => (check.id === checkId ? { ...check, status_id } : check));
    call.db.update('planner_occurrences', { fields: asJson({ ...fields, check_list }) }, 'id = ?', row.id);
  }
}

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
  const from_status = statusWithId(statuses, (check ?? series).status_id);
  const isAlone = readTarget(body, row, series, call) === 'ONLY_THIS_EVENT';
  const left = isAlone ? leaveSeries(call, { row, series, fields: fieldsOf(row), span: row }) : undefined;
  const { id } = left?.own ?? series;
  if (check) setCheckStatus(call, id, check.id, to_status.id);
  else call.db.update('planner_series', { status_id: to_status.id }, 'id = ?', id);
  addHistoryEntry(call, id, { type }, { from_status, to_status, check_list_item: check && { title: check.title } });
  const action = type === 'REOPEN' ? 'REOPENED' : type;
  return left ? occurrenceChanged(call, left, action) : seriesChanged(call, id, action);
}

export const changeStatus = (body: Body, call: Call): PlannerItem =>
  moveTo(body, call, 'CHANGE_STATUS', statuses => statuses.find(({ id }) => id === text(body.status_id)));

export const reopen = (body: Body, call: Call): PlannerItem => moveTo(body, call, 'REOPEN', statuses => statuses[0]);

export function deleteStatus(body: Body, call: Call) {
  const id = removeStatus(call, body.status_id);
  const left = call.db.all<SeriesRow>(
    `SELECT * FROM planner_series WHERE creator_id = ?1 AND (status_id = ?2 OR EXISTS
      (SELECT 1 FROM planner_occurrences WHERE series_id = planner_series.id AND instr(fields, ?2)))`,
    call.me,
    id,
  );
  for (const series of left) seriesChanged(call, series.id, 'UPDATED');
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
  // The request doesn't name a day, but people postpone what stands on today's list.
  const isForToday = is_delay && occurrencesOf(call.db, series.id).length > 1;
  const times = {
    times: records(body.times, 24).map(readSlot),
    is_alarm: flag(body.is_alarm),
    is_delay,
    delay_ends: isForToday ? nextMidnight(zoneOf(call.timeZone)) : undefined,
    reminder_alarm_type: optionalText(body.reminder_alarm_type) || 'NONE',
  };
  call.db.update('planner_series', { time_data: asJson(times) }, 'id = ?', series.id);
  return seriesChanged(call, series.id, 'UPDATED');
}
