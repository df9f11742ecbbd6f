/*
 * Keeps a person's ordered list of planner statuses, with a READY one first, a DONE one last and
 * the changeable ones between. Reads go through statusesOf, which makes the usual three when there
 * are none and fills in texts in the owner's language. Creating, updating, saving and removing all
 * end in arrange, which stores the whole list anew and takes the translated texts out again before
 * it does.
 */
import { randomUUID } from 'node:crypto';
import type { PlannerStatus, PlannerStatusesAnswer } from '@/core/network/answers/planner';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Database } from '../kernel/database';
import { optionalText, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { say, type TextKey } from '../kernel/texts';
import { findPerson } from './people';

/**
 * READY must stay first and DONE last: arrange takes the two ends of the stored list for the fixed
 * ones.
 */
const FIRST_STATUSES = [
  { type: 'READY', color: '#0095FF' },
  { type: 'IN_PROGRESS', color: '#FB8500' },
  { type: 'DONE', color: '#00A379' },
] as const;

const FIRST_TEXTS: Record<string, { name: TextKey; character: TextKey }> = {
  READY: { name: 'task_ready', character: 'task_ready_short' },
  IN_PROGRESS: { name: 'task_in_progress', character: 'task_in_progress_short' },
  DONE: { name: 'task_done', character: 'task_done_short' },
};

/**
 * The two fixed ones count too, which leaves room for three between them.
 */
const MOST_STATUSES = 5;

/**
 * IN_PROGRESS isn't fixed: it has translated texts like the other two, but its owner may rename or
 * remove it.
 */
const isFixed = ({ type }: PlannerStatus) => type === 'READY' || type === 'DONE';

const languageOf = (db: Database, personId: string) => findPerson(db, personId)?.target_language ?? '';

function firstTexts({ type }: PlannerStatus, language: string) {
  // A status that its owner has added has none of these types, so first is undefined and its
  // stored texts are left alone.
  const first = FIRST_TEXTS[type ?? ''];
  return first && { name: say(first.name, language), character: say(first.character, language) };
}

/** What its owner hasn't named, or can't, has its texts in their language. */
function withTexts(status: PlannerStatus, language: string): PlannerStatus {
  const first = firstTexts(status, language);
  if (!first || (status.name && !isFixed(status))) return status;
  // A fixed status gets both texts from the table, whatever is stored. An unnamed IN_PROGRESS gets
  // the name, but keeps a character that its owner has chosen.
  return { ...status, name: first.name, character: (!isFixed(status) && status.character) || first.character };
}

/** A device sends back the texts that it has been told, which mustn't stay when the language changes. */
function withoutTexts(status: PlannerStatus, language: string): PlannerStatus {
  const first = firstTexts(status, language);
  // Any name other than the usual one in the owner's present language is taken for their own and
  // stored as it is.
  if (status.name !== first?.name) return status;
  return { ...status, name: '', character: status.character === first?.character ? '' : status.character };
}

/** A person's statuses; the first look at them makes the usual ones. */
export function statusesOf(db: Database, personId: string): PlannerStatus[] {
  const language = languageOf(db, personId);
  // A function, because the list is read a second time once the first statuses have been put.
  const read = () =>
    db
      .all<PlannerStatus>(
        'SELECT id, name, type, color, character, position FROM planner_statuses WHERE person_id = ? ORDER BY position',
        personId,
      )
      .map(status => withTexts(status, language));
  const known = read();
  if (known.length > 0) return known;
  FIRST_STATUSES.forEach((status, position) => {
    // No translated text is stored here: withTexts adds it at each reading, so it follows a later
    // change of language. The positions are 0, 1 and 2.
    db.put('planner_statuses', { id: randomUUID(), person_id: personId, name: '', character: '', ...status, position });
  });
  return read();
}

/** What has no status yet, or one that was deleted, is in the first. */
export const statusWithId = (statuses: PlannerStatus[], id: string | undefined): PlannerStatus =>
  statuses.find(status => status.id === id) ?? statuses[0]!;

/**
 * Picks out just the three fields that a request may set, so that a type or a position that is
 * sent along has no effect.
 */
const readLook = (body: Body) => ({
  name: text(body.name, 254),
  color: optionalText(body.color) ?? '',
  character: optionalText(body.character, 254) ?? '',
});

/**
 * Looks only among the caller's own statuses: another person's id is answered with notFound, the
 * first and the last status with forbidden.
 */
function requireChangeable(call: Call, id: unknown): PlannerStatus {
  const status = statusesOf(call.db, call.me).find(own => own.id === text(id));
  if (!status) throw notFound();
  if (isFixed(status)) throw forbidden();
  return status;
}

/** Stores the list with these between the first and the last status. */
function arrange(call: Call, between: PlannerStatus[]): PlannerStatus[] {
  const known = statusesOf(call.db, call.me);
  // The two ends come from what is stored, so callers pass only changeable statuses. With two
  // between, the positions run from 0 to 3.
  const all = [known[0]!, ...between, known.at(-1)!];
  // Checked before the delete, so that a list that is too long leaves the stored one as it was.
  // Four between would make six.
  if (all.length > MOST_STATUSES) throw badRequest();
  const language = languageOf(call.db, call.me);
  // Deleting first drops what is no longer in the list. The others are put back under their old
  // ids, so an item that names one still finds it.
  call.db.run('DELETE FROM planner_statuses WHERE person_id = ?', call.me);
  all.forEach((status, position) => {
    call.db.put('planner_statuses', { ...withoutTexts(status, language), person_id: call.me, position }, 'id');
  });
  return statusesOf(call.db, call.me);
}

const changeableOf = (call: Call) => statusesOf(call.db, call.me).filter(status => !isFixed(status));

/** A status that the request leaves out is kept: it may have been added on another device. */
function saveAll(body: Body, call: Call): PlannerStatusesAnswer {
  const known = statusesOf(call.db, call.me);
  // A known status keeps its id and type. An unknown one gets a new id, so an id that a device has
  // made up is never stored.
  const readStatus = (entry: Body) => ({
    ...(known.find(own => own.id === entry.id) ?? { id: randomUUID(), type: '' }),
    ...readLook(entry),
  });
  const wanted = records(body.statuses)
    .map(readStatus)
    .filter(status => !isFixed(status));
  // These follow the wanted ones in their old order: if A and B are stored and the request names C
  // and A, the list becomes C, A, B.
  const unnamed = changeableOf(call).filter(({ id }) => !wanted.some(status => status.id === id));
  return { statuses: arrange(call, [...wanted, ...unnamed]) };
}

function saveOne(call: Call, status: PlannerStatus): PlannerStatus {
  const known = changeableOf(call);
  // A known status is replaced where it stands; a new one goes to the end, just before DONE.
  const between = known.some(({ id }) => id === status.id)
    ? known.map(own => (own.id === status.id ? status : own))
    : [...known, status];
  // Taken from the list as it was stored, so the answer has the new position and the texts in the
  // owner's language.
  return statusWithId(arrange(call, between), status.id);
}

/** Another person's list is only for those whom they have invited to an item. */
function list(body: Body, call: Call): PlannerStatusesAnswer {
  const personId = optionalText(body.user_id) || call.me;
  // The first value is the owner of the list, as creator of the series, the second the caller, as
  // the one invited. A single invitation that isn't refused is enough.
  const invitation = `SELECT 1 FROM planner_invitations JOIN planner_series ON id = series_id
    WHERE creator_id = ? AND person_id = ? AND status <> 'REFUSED'`;
  if (personId !== call.me && !call.db.one(invitation, personId, call.me)) throw forbidden('of_another');
  return { statuses: statusesOf(call.db, personId) };
}

/** What was in it is in the first status now. */
export function removeStatus(call: Call, statusId: unknown): string {
  // Refuses a fixed status before anything is written. Items that name the removed one aren't
  // rewritten here: statusWithId falls back to the first status when it can't find their id.
  const { id } = requireChangeable(call, statusId);
  arrange(
    call,
    changeableOf(call).filter(status => status.id !== id),
  );
  return id;
}

export const statusRoutes: Routes = {
  'calendar/event-status/list': forMembers(list),
  'calendar/event-status/save-statuses': forMembers(saveAll),
  'calendar/event-status/create': forMembers((body, call) =>
    saveOne(call, { id: randomUUID(), type: '', ...readLook(body) }),
  ),
  'calendar/event-status/update': forMembers((body, call) =>
    saveOne(call, { ...requireChangeable(call, body.status_id), ...readLook(body) }),
  ),
};
