import { randomUUID } from 'node:crypto';
import type {
  PlannerCheck,
  PlannerDay,
  PlannerDeletionAnswer,
  PlannerItem,
  PlannerItemAnswer,
  PlannerPrioritiesAnswer,
  PlannerRangeAnswer,
  PlannerStatus,
  PlannerStatusesAnswer,
} from '@/core/network/answers/planner';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import { readTime, serverTime } from '../kernel/changeClock';
import { asJson, fromJson, type Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { withoutField, type PlainRules } from '../kernel/plain';
import { isRecord, optionalText, recordOr, records, text, type Body } from '../kernel/reading';
import { badRequest, forbidden, notFound } from '../kernel/refusal';
import { isAllowed, peopleById, relationBetween, requirePerson, userRecord, type Person } from './people';

const DAY = 24 * 60 * 60 * 1000;
const HOUR = 60 * 60 * 1000;

const PRIORITIES: PlannerPrioritiesAnswer['event_priorities'] = [
  { id: 'level-s', level: 'S', color: '#D20100', background_color: '#F9D5D4' },
  { id: 'level-a', level: 'A', color: '#FB8500', background_color: '#FEE7CC' },
  { id: 'level-b', level: 'B', color: '#AA47BE', background_color: '#EED9F2' },
  { id: 'level-c', level: 'C', color: '#00447E', background_color: '#ABC2D0' },
  { id: 'level-d', level: 'D', color: '#0095FF', background_color: '#CEEBFE' },
  { id: 'level-e', level: 'E', color: '#00A379', background_color: '#CCEBE3' },
];

const FIRST_STATUSES = [
  { name: 'To do', type: 'READY', color: '#8E8E93', character: 'T' },
  { name: 'Doing', type: 'IN_PROGRESS', color: '#FB8500', character: 'D' },
  { name: 'Done', type: 'DONE', color: '#00A379', character: 'V' },
] as const;

interface ItemRow {
  id: string;
  creator_id: string;
  event_type: 'TASK' | 'EVENT';
  from_date: number;
  to_date: number;
  status_id: string;
  item: string;
  is_deleted: number;
  created_at: number;
  changed: number;
}

/** A person's statuses; the first look at them makes the usual ones. */
function statusesOf(db: Database, personId: string): PlannerStatus[] {
  const read = () =>
    db.all<PlannerStatus>(
      'SELECT id, name, type, color, character, position FROM planner_statuses WHERE person_id = ? ORDER BY position',
      personId,
    );
  const known = read();
  if (known.length > 0) return known;
  FIRST_STATUSES.forEach((status, position) => {
    db.put('planner_statuses', { id: randomUUID(), person_id: personId, ...status, position });
  });
  return read();
}

const statusOfType = (statuses: PlannerStatus[], type: string): PlannerStatus => {
  const found = statuses.find(status => status.type === type) ?? statuses[0];
  if (!found) throw notFound();
  return found;
};

interface WatcherRow {
  person_id: string;
  status: 'PENDING' | 'ACCEPTED' | 'REFUSED';
}

const watchersOf = (db: Database, itemId: string): WatcherRow[] =>
  db.all<WatcherRow>('SELECT person_id, status FROM planner_watchers WHERE item_id = ?', itemId);

/** What the device keeps of the request as it came. */
const KEPT = [
  'title',
  'name',
  'content',
  'priority',
  'priority_level_id',
  'label',
  'check_list',
  'attachment_files',
  'images',
  'links',
  'time_data',
] as const;

function plannerItem(db: Database, row: ItemRow, viewerId: string): PlannerItem {
  const kept = fromJson<Partial<PlannerItem> & { links?: unknown[] }>(row.item, {});
  const statuses = statusesOf(db, row.creator_id);
  const status = statuses.find(known => known.id === row.status_id) ?? statusOfType(statuses, 'READY');
  const watchers = watchersOf(db, row.id);
  const people = peopleById(db, [row.creator_id, ...watchers.map(watcher => watcher.person_id)]);
  const isOverdue = row.event_type === 'TASK' && status.type !== 'DONE' && row.to_date < Date.now();
  return {
    id: row.id,
    parent_id: '',
    creator: userRecord(people.get(row.creator_id) ?? requirePerson(db, row.creator_id)),
    event_type: row.event_type,
    title: kept.title ?? '',
    name: kept.name ?? '',
    content: kept.content ?? '',
    from_date: serverTime(row.from_date),
    to_date: serverTime(row.to_date),
    have_start_date: true,
    overdue_days: isOverdue ? Math.ceil((Date.now() - row.to_date) / DAY) : 0,
    priority: kept.priority ?? null,
    priority_level_id: kept.priority_level_id ?? null,
    label: kept.label ?? null,
    check_list: kept.check_list ?? [],
    attachment_files: kept.attachment_files ?? [],
    images: kept.images ?? [],
    links_data: kept.links ?? [],
    repeat_type: 'CANNOT_REPEAT',
    status,
    statuses,
    watchers_data: {
      total: watchers.length,
      total_pending: watchers.filter(watcher => watcher.status === 'PENDING').length,
      watchers: watchers.flatMap(({ person_id, status: answer }) => {
        const person = people.get(person_id);
        return person ? [{ id: person_id, user: userRecord(person), status: answer }] : [];
      }),
    },
    can_edit: row.creator_id === viewerId,
    time_data: kept.time_data ?? {},
    histories: [],
    group_chat_id: '',
    created_at: serverTime(row.created_at),
    updated_at: serverTime(row.changed),
    action_target: 'EVENT_AND_CHILDREN',
  };
}

const VISIBLE = `(creator_id = ?1 OR EXISTS (SELECT 1 FROM planner_watchers
  WHERE item_id = planner_items.id AND person_id = ?1 AND status <> 'REFUSED'))`;

function requireItem(call: Call, id: unknown, needsOwner = false): ItemRow {
  const row = call.db.one<ItemRow>(
    `SELECT * FROM planner_items WHERE ${VISIBLE} AND id = ?2 AND is_deleted = 0`,
    call.me,
    text(id),
  );
  if (!row) throw notFound();
  if (needsOwner && row.creator_id !== call.me) throw forbidden('of_another');
  return row;
}

/** A series isn't made here; a device that would like one hears it, and keeps what it has. */
function refuseSeries(body: Body): void {
  const kind = optionalText(body.repeat_type);
  if (kind && kind !== 'CANNOT_REPEAT') throw badRequest('planner_series_unavailable');
}

function keptFields(call: Call, body: Body, known: Body = {}): Body {
  const kept = {
    ...known,
    ...Object.fromEntries(KEPT.flatMap(key => (body[key] === undefined ? [] : [[key, body[key]]]))),
  };
  const ready = statusOfType(statusesOf(call.db, call.me), 'READY');
  const checks = records(kept.check_list).map((check): PlannerCheck => ({
    id: optionalText(check.id) || randomUUID(),
    title: text(check.title, 1000),
    status: isRecord(check.status) ? (check.status as unknown as PlannerStatus) : ready,
  }));
  return recordOr({ ...kept, check_list: checks });
}

function saveWatchers(call: Call, itemId: string, wanted: unknown): void {
  if (!Array.isArray(wanted)) return;
  const ids = wanted.map(entry => text(isRecord(entry) && isRecord(entry.user) ? entry.user.id : entry));
  const known = watchersOf(call.db, itemId).map(watcher => watcher.person_id);
  for (const id of known.filter(other => !ids.includes(other))) {
    call.db.run('DELETE FROM planner_watchers WHERE item_id = ? AND person_id = ?', itemId, id);
  }
  for (const id of ids.filter(other => !known.includes(other) && other !== call.me)) {
    if (relationBetween(call.db, requirePerson(call.db, id).id, call.me)?.type !== 'FRIEND') {
      throw forbidden('invitation_refused');
    }
    call.db.put('planner_watchers', { item_id: itemId, person_id: id });
  }
}

/** The planners of all who may see the item follow, and so do the caller's other devices. */
function tellItem(call: Call, row: ItemRow, action: string): void {
  const watchers = watchersOf(call.db, row.id).filter(({ status }) => status !== 'REFUSED');
  for (const id of new Set([call.me, row.creator_id, ...watchers.map(watcher => watcher.person_id)])) {
    const data = plannerItem(call.db, row, id);
    call.live.tell(id, 'CalendarEvent', { action: `CALENDAR_EVENT_${action}`, data });
  }
}

function changed(call: Call, id: string, change: Partial<ItemRow>, action: string): PlannerItem {
  call.db.update('planner_items', { ...change, changed: call.clock.next() }, 'id = ?', id);
  const row = requireItem(call, id);
  tellItem(call, row, action);
  return plannerItem(call.db, row, call.me);
}

/** An item that was made offline comes with the id it has there; sent twice, it is one item. */
function create(body: Body, call: Call): PlannerItem {
  refuseSeries(body);
  const temporaryId = optionalText(body.id) || null;
  const known = call.db.one<ItemRow>(
    'SELECT * FROM planner_items WHERE creator_id = ? AND temporary_id = ?',
    call.me,
    temporaryId,
  );
  if (known) return plannerItem(call.db, known, call.me);
  const from = readTime(body.from_date) ?? Date.now();
  const id = randomUUID();
  call.db.put('planner_items', {
    id,
    creator_id: call.me,
    temporary_id: temporaryId,
    event_type: body.event_type === 'EVENT' ? 'EVENT' : 'TASK',
    from_date: from,
    to_date: Math.max(readTime(body.to_date) ?? from, from),
    status_id: statusOfType(statusesOf(call.db, call.me), 'READY').id,
    item: asJson(keptFields(call, body)),
    created_at: Date.now(),
    changed: call.clock.next(),
  });
  saveWatchers(call, id, body.watchers);
  return changed(call, id, {}, 'CREATED');
}

function update(body: Body, call: Call): PlannerItemAnswer {
  refuseSeries(body);
  const row = requireItem(call, body.event_id, true);
  const change: Partial<ItemRow> = { item: asJson(keptFields(call, body, fromJson<Body>(row.item, {}))) };
  if (body.event_type === 'TASK' || body.event_type === 'EVENT') change.event_type = body.event_type;
  change.from_date = readTime(body.from_date) ?? row.from_date;
  change.to_date = Math.max(readTime(body.to_date) ?? row.to_date, change.from_date);
  saveWatchers(call, row.id, body.watchers);
  return { event: changed(call, row.id, change, 'UPDATED') };
}

function remove(body: Body, call: Call): PlannerDeletionAnswer {
  const row = requireItem(call, body.event_id, true);
  const answer = { deleted_event_id: row.id, action_target: 'EVENT_AND_CHILDREN' } as const;
  call.db.run('UPDATE planner_items SET is_deleted = 1, changed = ? WHERE id = ?', call.clock.next(), row.id);
  const people = [row.creator_id, ...watchersOf(call.db, row.id).map(watcher => watcher.person_id)];
  call.live.tell(people, 'CalendarEvent', { action: 'CALENDAR_EVENT_DELETED', data: answer });
  return answer;
}

/** Those who only watch may move an item on once they have accepted it. */
function changeStatus(row: ItemRow, statusId: string, action: string, call: Call): PlannerItemAnswer {
  const mine = watchersOf(call.db, row.id).find(watcher => watcher.person_id === call.me);
  if (mine && mine.status !== 'ACCEPTED') throw forbidden('of_another');
  if (!statusesOf(call.db, row.creator_id).some(status => status.id === statusId)) throw notFound();
  return { event: changed(call, row.id, { status_id: statusId }, action) };
}

/** The calendar day at the caller's place. */
const dayOf = (at: number, timeZone: number) => serverTime(at + timeZone * HOUR).slice(0, 10);

function rangeList(body: Body, call: Call): PlannerRangeAnswer {
  const [first, last] = [text(body.from_date).slice(0, 10), text(body.to_date).slice(0, 10)];
  const [from, to] = [readTime(first), readTime(last)];
  if (from === null || to === null || to - from > 5 * 366 * DAY) throw badRequest();
  const since = readTime(body.updated_at) ?? 0;
  const rows = call.db.all<ItemRow>(
    `SELECT * FROM planner_items WHERE ${VISIBLE} AND from_date < ?2 AND (to_date >= ?3 OR event_type = 'TASK')`,
    call.me,
    to + 2 * DAY,
    from - DAY,
  );
  const days: Record<string, PlannerDay> = {};
  const alive = rows.filter(row => row.is_deleted === 0).map(row => plannerItem(call.db, row, call.me));
  for (const item of alive) {
    const list = item.event_type === 'TASK' ? 'tasks' : 'events';
    // Only the days that are asked for, and a margin for time zones: an item may last for ages.
    const start = Date.parse(item.from_date!);
    const daysBefore = Math.max(Math.floor((from - start) / DAY) - 1, 0);
    const until = Math.min(Date.parse(item.to_date!) + item.overdue_days! * DAY, to + 2 * DAY);
    for (let at = start + daysBefore * DAY; at <= until; at += DAY) {
      const day = dayOf(at, call.timeZone);
      if (day >= first && day <= last) ((days[day] ??= {})[list] ??= []).push(item.id);
    }
  }
  addBirthdays(call, days, first, last);
  return {
    list_by_date: days,
    datas: alive.filter(item => Date.parse(item.updated_at!) > since),
    deleted_event_ids: rows.filter(row => row.is_deleted === 1 && row.changed > since).map(row => row.id),
    updated_at: call.clock.mark,
  };
}

function addBirthdays(call: Call, days: Record<string, PlannerDay>, first: string, last: string): void {
  const friends = call.db.all<Person>(
    `SELECT people.* FROM people JOIN relations ON other_id = people.id
      WHERE person_id = ? AND relations.type = 'FRIEND' AND birthday IS NOT NULL`,
    call.me,
  );
  for (const friend of friends) {
    if (!isAllowed(fromJson<AccountSettings>(friend.settings, {}).share_birthday_mode, true, false)) continue;
    for (let year = Number(first.slice(0, 4)); year <= Number(last.slice(0, 4)); year += 1) {
      const day = `${year}${friend.birthday?.slice(4)}`;
      if (day >= first && day <= last) ((days[day] ??= {}).birthdays ??= []).push(userRecord(friend));
    }
  }
}

function saveStatuses(body: Body, call: Call): PlannerStatusesAnswer {
  const known = statusesOf(call.db, call.me);
  records(body.statuses).forEach((wanted, position) => {
    const status = known.find(own => own.id === wanted.id);
    const change = {
      name: text(wanted.name),
      color: text(wanted.color),
      character: optionalText(wanted.character) ?? '',
    };
    if (status) call.db.update('planner_statuses', { ...change, position }, 'id = ?', status.id);
    else call.db.put('planner_statuses', { id: randomUUID(), person_id: call.me, ...change, position });
  });
  return { statuses: statusesOf(call.db, call.me) };
}

function settings(body: Body, call: Call) {
  const start = {
    id: call.me,
    is_show_holidays: true,
    is_show_current_location_weather: false,
    google_linked_accounts: [],
  };
  const known = { ...start, ...fromJson<Body>(requirePerson(call.db, call.me).planner_settings, {}) };
  if (Object.keys(body).length === 0) return known;
  const saved = { ...known, ...recordOr(body), id: call.me };
  call.db.run('UPDATE people SET planner_settings = ? WHERE id = ?', asJson(saved), call.me);
  return saved;
}

export const plannerRoutes: Routes = {
  'calendar/event/list-by-date-v2': forMembers(rangeList),
  'calendar/event/detail': forMembers((body, call) => plannerItem(call.db, requireItem(call, body.event_id), call.me)),
  'calendar/event/create': forMembers(create),
  'calendar/event/update': forMembers(update),
  'calendar/event/delete': forMembers(remove),
  'calendar/event/change-status': forMembers((body, call) =>
    changeStatus(requireItem(call, body.event_id), text(body.status_id), 'CHANGE_STATUS', call),
  ),
  'calendar/event/reopen': forMembers((body, call) => {
    const row = requireItem(call, body.event_id);
    return changeStatus(row, statusOfType(statusesOf(call.db, row.creator_id), 'READY').id, 'REOPENED', call);
  }),
  'calendar/event-time/update': forMembers((body, call) => {
    const row = requireItem(call, body.event_id, true);
    const { event_id: _, ...times } = body;
    return changed(
      call,
      row.id,
      { item: asJson({ ...fromJson<Body>(row.item, {}), time_data: recordOr(times) }) },
      'UPDATED',
    );
  }),
  'calendar/event-watcher/action': forMembers((body, call) => {
    const row = requireItem(call, body.event_id);
    const status = text(body.action) === 'ACCEPT' ? 'ACCEPTED' : 'REFUSED';
    const answered = call.db.update('planner_watchers', { status }, 'item_id = ? AND person_id = ?', row.id, call.me);
    if (answered === 0) throw notFound();
    call.db.run('UPDATE planner_items SET changed = ? WHERE id = ?', call.clock.next(), row.id);
    tellItem(call, row, 'UPDATED');
    return plannerItem(call.db, row, call.me);
  }),
  'calendar/event-status/list': forMembers((_, call): PlannerStatusesAnswer => ({
    statuses: statusesOf(call.db, call.me),
  })),
  'calendar/event-status/save-statuses': forMembers(saveStatuses),
  'calendar/event-priority/list': forMembers((): PlannerPrioritiesAnswer => ({
    event_priorities: PRIORITIES,
    colors: PRIORITIES.flatMap(priority => priority.color ?? []),
  })),
  'account/vererizi/setting': forMembers(settings),
};

const plain: PlainRules = {
  // Without the sender's id, a repeated request is a new item.
  calls: { 'calendar/event/create': { request: withoutField('id') } },
};

const tables = `
CREATE TABLE IF NOT EXISTS planner_items (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  temporary_id TEXT,
  event_type TEXT NOT NULL,
  from_date INTEGER NOT NULL,
  to_date INTEGER NOT NULL,
  status_id TEXT NOT NULL,
  item TEXT NOT NULL,
  is_deleted INTEGER NOT NULL DEFAULT 0,
  created_at INTEGER NOT NULL,
  changed INTEGER NOT NULL,
  UNIQUE (creator_id, temporary_id)
);

CREATE TABLE IF NOT EXISTS planner_watchers (
  item_id TEXT NOT NULL REFERENCES planner_items (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  status TEXT NOT NULL DEFAULT 'PENDING',
  PRIMARY KEY (item_id, person_id)
);
CREATE INDEX IF NOT EXISTS planner_watchers_by_person ON planner_watchers (person_id);

CREATE TABLE IF NOT EXISTS planner_statuses (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  name TEXT NOT NULL,
  type TEXT NOT NULL DEFAULT '',
  color TEXT NOT NULL,
  character TEXT NOT NULL DEFAULT '',
  position INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS planner_statuses_by_person ON planner_statuses (person_id);
`;

export const plannerFeature: Feature = { tables, routes: { social: plannerRoutes }, plain };
