import type { PlannerDeletionPush, PlannerItem } from '@/core/network/answers/planner';
import type { Backend, Call } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { ids, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { knownLanguage, say } from '../kernel/texts';
import {
  activeMembers,
  addGroup,
  addMember,
  announceGroup,
  changeMember,
  findGroup,
  findMember,
  requireChat,
  takeAway,
  touchGroup,
} from './chats';
import { groupFor } from './groups';
import { notifyOfDeed } from './notifications';
import { localeOf } from './pages';
import { relationBetween, requirePerson } from './people';
import { noteGone, seriesChanged, tellDeleted, touchSeries } from './plannerNews';
import {
  CHAT_PREFIX,
  doneReader,
  fieldsOf,
  findSeries,
  headingOf,
  invitationsOf,
  occurrencesOf,
  requireItem,
  splitSeries,
  viewersOf,
  type Invitation,
  type OccurrenceRow,
  type SeriesRow,
} from './plannerRecords';
import { DAY, dayNumber, dayRangeOf, zoneOf } from './plannerZone';

/** Takes the series out of these people's planners, and them out of its chat. */
function takeFrom(backend: Backend, series: SeriesRow, people: string[], deletion: PlannerDeletionPush): void {
  noteGone(backend, people, occurrencesOf(backend.db, series.id));
  tellDeleted(backend, people, deletion);
  const groupId = CHAT_PREFIX + series.id;
  const members = activeMembers(backend.db, groupId).flatMap(({ person_id: id }) => (people.includes(id) ? id : []));
  if (members.length === 0) return;
  for (const id of members) changeMember(backend, groupId, id, { is_active: 0 });
  touchGroup(backend, groupId);
  takeAway(backend, groupId, members);
}

const wholeOf = (id: string): PlannerDeletionPush => ({ deleted_event_id: id, action_target: 'EVENT_AND_CHILDREN' });

/**
 * Where one of two people has blocked the other, an invitation between them counts as turned down. It isn't deleted: a
 * device that still names the guest couldn't save its edits.
 */
export function endBlockedInvitations(backend: Backend): void {
  const { db } = backend;
  const ended = db.all<Invitation & { series_id: string }>(
    `SELECT planner_invitations.* FROM planner_invitations JOIN planner_series ON planner_series.id = series_id
      WHERE status <> 'REFUSED' AND EXISTS (SELECT 1 FROM relations WHERE type = 'BLOCK'
        AND (relations.person_id, other_id) IN
          (VALUES (planner_invitations.person_id, creator_id), (creator_id, planner_invitations.person_id)))`,
  );
  for (const { series_id, person_id } of ended) {
    const series = findSeries(db, series_id)!;
    takeFrom(backend, series, [person_id], wholeOf(series.head_id));
    db.update('planner_invitations', { status: 'REFUSED' }, 'series_id = ? AND person_id = ?', series_id, person_id);
    touchSeries(backend, series_id);
  }
}

function tellInvited(call: Call, seriesId: string, personId: string): void {
  const { head } = splitSeries(call.db, seriesId);
  const { target_language } = requirePerson(call.db, personId);
  const words = `${headingOf(fieldsOf(head))}\n${say('push_planner_invited', target_language)}`;
  notifyOfDeed(call, personId, words, { type: 'CALENDAR_EVENT_ADD_WATCHER', event: asJson({ id: head.id }) });
}

const NEWS = {
  CALENDAR_EVENT_DELETED: 'push_planner_cancelled',
  CALENDAR_EVENT_UPDATED: 'push_planner_moved',
} as const;

/**
 * Tells guests that the caller has cancelled these occurrences, or moved them to these days. What is over or done is no
 * news.
 */
export function tellGuests(call: Call, guests: string[], type: keyof typeof NEWS, rows: OccurrenceRow[]): void {
  const zone = zoneOf(call.timeZone);
  const today = dayNumber(Date.now(), zone);
  const isDone = doneReader(call);
  const next = rows.find(row => dayRangeOf(row, zone)[1] >= today && !isDone(row));
  if (!next) return;
  const [day] = dayRangeOf(next, zone);
  for (const id of guests) {
    const { target_language } = requirePerson(call.db, id);
    const locale = localeOf(knownLanguage(target_language));
    const date = new Intl.DateTimeFormat(locale, { dateStyle: 'medium', timeZone: 'UTC' });
    // Arabic dates come with marks that would turn them round beside a title in Latin letters.
    const shown = date.format(day * DAY).replaceAll('\u200F', '');
    const heading = `${headingOf(fieldsOf(next))}, ${shown}${next === rows.at(-1) ? '' : ' – …'}`;
    notifyOfDeed(call, id, `${heading}\n${say(NEWS[type], target_language)}`, { type, event: asJson({ id: next.id }) });
  }
}

/** Those that people have been sent for a series, in their lists of notifications. */
const SENT_INVITATIONS = `person_id IN (SELECT person_id FROM planner_invitations WHERE series_id = ?1)
  AND data ->> '$.type' = 'CALENDAR_EVENT_ADD_WATCHER' AND data ->> '$.event' = ?2`;

/** What is cancelled doesn't go on inviting people, nor those who have turned it down. */
export const takeInvitationsBack = ({ db }: Backend, { id, head_id }: SeriesRow) =>
  db.run(`DELETE FROM notifications WHERE ${SENT_INVITATIONS}`, id, asJson({ id: head_id }));

const chatDataOf = (head: OccurrenceRow) => {
  const { name, title, event_type } = fieldsOf(head);
  return asJson({ calendar_event: { id: head.id, name, title, event_type } });
};

/** Invitations to a series and its chat lead to its head. When that leaves the series, they lead to the next one. */
export function followHead(call: Call, series: SeriesRow, head: OccurrenceRow): void {
  call.db.run(
    `UPDATE notifications SET data = json_set(data, '$.event', ?3) WHERE ${SENT_INVITATIONS}`,
    series.id,
    asJson({ id: series.head_id }),
    asJson({ id: head.id }),
  );
  touchGroup(call, CHAT_PREFIX + series.id, { data: chatDataOf(head) });
}

/** Makes the list of invited people equal to `wanted`, if that is given. Returns those who are new. */
export function saveInvitations(call: Call, series: SeriesRow, wanted: unknown, deletion = wholeOf(series.head_id)) {
  if (wanted === undefined || wanted === null) return [];
  const people = ids(wanted, 100).filter(id => id !== call.me);
  const known = invitationsOf(call.db, series.id).map(({ person_id }) => person_id);

  const dropped = known.filter(id => !people.includes(id));
  const stillSeeing = viewersOf(call.db, series).filter(id => dropped.includes(id));
  takeFrom(call, series, stillSeeing, deletion);
  for (const id of dropped) {
    call.db.run('DELETE FROM planner_invitations WHERE series_id = ? AND person_id = ?', series.id, id);
  }

  const added = people.filter(id => !known.includes(id));
  for (const id of added) {
    if (relationBetween(call.db, requirePerson(call.db, id).id, call.me)?.type !== 'FRIEND') {
      throw forbidden('invitation_refused');
    }
    call.db.put('planner_invitations', { series_id: series.id, person_id: id });
    call.db.run(
      'DELETE FROM planner_gone WHERE person_id = ? AND item_id IN (SELECT id FROM planner_occurrences WHERE series_id = ?)',
      id,
      series.id,
    );
    tellInvited(call, series.id, id);
  }
  return added;
}

export function answerInvitation(body: Body, call: Call): PlannerItem {
  const { series } = requireItem(call, body.event_id);
  const action = text(body.action);
  if (action !== 'ACCEPT' && action !== 'REFUSE') throw badRequest();
  const status = action === 'ACCEPT' ? 'ACCEPTED' : 'REFUSED';
  const answered = call.db.update(
    'planner_invitations',
    { status },
    'series_id = ? AND person_id = ?',
    series.id,
    call.me,
  );
  if (answered === 0) throw notFound();
  if (action === 'REFUSE') takeFrom(call, series, [call.me], wholeOf(series.head_id));
  return seriesChanged(call, series.id, 'UPDATED');
}

/**
 * Opens a deleted chat again for those who had it, without anything from before. Its messages are counted on, since a
 * device that was off may still have the old ones.
 */
function beginAnew(call: Call, groupId: string): void {
  for (const table of ['messages', 'board_entries', 'post_categories', 'albums']) {
    call.db.run(`DELETE FROM ${table} WHERE group_id = ?`, groupId);
  }
  touchGroup(call, groupId, { status: 'ACTIVE', pinned_message_id: null });
  for (const { person_id, role } of activeMembers(call.db, groupId)) addMember(call, groupId, person_id, { role });
  announceGroup(call, groupId);
}

/** Most items never need their chat, so it is made when somebody first opens it. */
export function openItemChat(body: Body, call: Call) {
  const groupId = text(body.group_id);
  const series = groupId.startsWith(CHAT_PREFIX) ? findSeries(call.db, groupId.slice(CHAT_PREFIX.length)) : undefined;
  const viewers = series ? viewersOf(call.db, series) : [];
  if (series && viewers.includes(call.me)) {
    const { head } = splitSeries(call.db, series.id);
    const data = chatDataOf(head);
    const known = findGroup(call.db, groupId);
    if (known?.status === 'DELETED') beginAnew(call, groupId);
    if (known) touchGroup(call, groupId, { data });
    else addGroup(call, { id: groupId, group_type: 'CALENDAR_EVENT', data });
    const missing = viewers.filter(id => {
      const member = findMember(call.db, groupId, id);
      // Whoever has left the chat comes back only by opening it themselves.
      return !member || (member.is_active !== 1 && id === call.me);
    });
    for (const id of missing) addMember(call, groupId, id, { role: id === series.creator_id ? 'OWNER' : 'MEMBER' });
    if (missing.length > 0) announceGroup(call, groupId);
  }
  return groupFor(call, requireChat(call, groupId).group.id);
}
