/*
 * Puts the planner together: it binds the calendar paths to their handlers, declares the tables
 * these work on, and hands both over as one feature with a start hook and a repeating job. A
 * request goes from its route to a handler that reads or changes series and occurrences. The plain
 * rules describe, by path, how some requests, answers and pushed events differ for plain use. The
 * logic itself is in the imported planner modules.
 */
import type { PlannerDay, PlannerItemAnswer } from '@/core/network/answers/planner';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull, withoutField, type PlainRules } from '../kernel/plain';
import type { Body } from '../kernel/reading';
import { listRange } from './plannerDays';
import { createItem, deleteItem, updateItem } from './plannerEdits';
import { expansionTable } from './plannerExpansion';
import { loadHolidays } from './plannerHolidays';
import { answerInvitation, openItemChat } from './plannerInvitations';
import { changeStatus, deleteStatus, reopen, setTimes } from './plannerProgress';
import { itemRecorder, requireItem } from './plannerRecords';
import { reminderTables, sendDueReminders, startPlanner } from './plannerReminders';
import { searchPlanner } from './plannerSearch';
import { settingRoutes } from './plannerSettings';
import { statusRoutes } from './plannerStatuses';
import { suggestItems } from './plannerSuggestions';
import { notingClock } from './plannerZone';

/**
 * For handlers that return the bare item where the answer has it under `event`. Creating has no
 * such wrapper, so its answer is the item itself.
 */
const asEvent = (handle: (body: Body, call: Call) => PlannerItemAnswer['event']) =>
  forMembers((body, call): PlannerItemAnswer => ({ event: handle(body, call) }));

/**
 * The range's handler goes through the holidays without awaiting anything, so loading them is left
 * to the route's `prepare`. The spread routes come last, and would replace an entry above that had
 * the same path.
 */
const plannerRoutes: Routes = {
  'calendar/event/list-by-date-v2': { ...forMembers(notingClock(listRange)), prepare: loadHolidays },
  'calendar/event/search': { ...forMembers(searchPlanner), prepare: loadHolidays },
  'calendar/event/suggestion': forMembers(suggestItems),
  'calendar/event/detail': forMembers((body, call) => itemRecorder(call)(requireItem(call, body.event_id).row)),
  'calendar/event/create': forMembers(createItem),
  'calendar/event/update': asEvent(updateItem),
  'calendar/event/delete': forMembers(deleteItem),
  'calendar/event/change-status': asEvent(changeStatus),
  'calendar/event/reopen': asEvent(reopen),
  'calendar/event-status/delete': forMembers(deleteStatus),
  'calendar/event-time/update': forMembers(notingClock(setTimes)),
  'calendar/event-watcher/action': forMembers(notingClock(answerInvitation)),
  ...statusRoutes,
  ...settingRoutes,
};

/**
 * The range has an entry with four lists for each of its days, however empty. A day with tasks
 * ['a'] and three empty lists becomes { tasks: ['a'] }, and one with four empty lists is dropped,
 * since flatMap gets an empty array for it.
 */
const withoutEmptyDays = (days: unknown) =>
  Object.fromEntries(
    Object.entries(days as Record<string, PlannerDay>)
      .map(([day, entry]) => [day, Object.entries(entry).filter(([, list]) => list?.length)] as const)
      .flatMap(([day, lists]) => (lists.length > 0 ? [[day, Object.fromEntries(lists)]] : [])),
  );

/**
 * The keys under `calls` are route paths and have to change along with the routes. Without an id,
 * createItem looks for a temporary_id of NULL, which equals nothing in SQL, so it finds no known
 * series and goes on to make one.
 */
const plain: PlainRules = {
  records: [{ has: ['children', 'check_list'], becomes: withoutField('children') }],
  calls: {
    // Without the sender's id, a repeated request is a new item.
    'calendar/event/create': { request: withoutField('id') },
    'calendar/event/delete': { answer: withoutField('deleted_event_id') },
    'calendar/event-status/delete': { withholds: event => event === 'CalendarEvent' },
    'calendar/event/list-by-date-v2': {
      // The empty days go first, so none of their lists is left for emptyListsAsNull to meet. The
      // spread makes a new object, and the handler's own range keeps its days.
      answer: range => emptyListsAsNull({ ...range, list_by_date: withoutEmptyDays(range.list_by_date) }),
    },
    // The guests learn of the item's chat by its first message.
    'group/detail-calendar': { withholds: event => event === 'GroupNewHistoryNoLog' },
  },
};

/**
 * A series holds what its occurrences share, and deleting it takes occurrences, progress and
 * invitations along by cascade. UNIQUE lets many rows of a creator have a NULL temporary_id, as
 * SQLite counts NULLs as distinct. item_id in planner_gone has no foreign key, because its rows
 * must outlast the occurrences they name: listItems reports them as deleted. As the tables are
 * made only if they don't exist, a column added here doesn't reach a database that already has the
 * table.
 */
const tables = `
CREATE TABLE IF NOT EXISTS planner_series (
  id TEXT PRIMARY KEY,
  creator_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  head_id TEXT NOT NULL,
  temporary_id TEXT,
  -- Only in the data of older versions.
  status_id TEXT NOT NULL DEFAULT '',
  time_data TEXT NOT NULL DEFAULT '{}',
  histories TEXT NOT NULL DEFAULT '[]',
  created_at INTEGER NOT NULL,
  UNIQUE (creator_id, temporary_id)
);

CREATE TABLE IF NOT EXISTS planner_occurrences (
  id TEXT PRIMARY KEY,
  series_id TEXT NOT NULL REFERENCES planner_series (id) ON DELETE CASCADE,
  from_date INTEGER NOT NULL,
  to_date INTEGER NOT NULL,
  fields TEXT NOT NULL,
  changed INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS planner_occurrences_by_series ON planner_occurrences (series_id, from_date);

-- How far people have got with an occurrence. One that lacks a row hasn't been begun.
CREATE TABLE IF NOT EXISTS planner_progress (
  occurrence_id TEXT PRIMARY KEY REFERENCES planner_occurrences (id) ON DELETE CASCADE,
  progress TEXT NOT NULL
);

CREATE TABLE IF NOT EXISTS planner_invitations (
  series_id TEXT NOT NULL REFERENCES planner_series (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  status TEXT NOT NULL DEFAULT 'PENDING',
  PRIMARY KEY (series_id, person_id)
);
CREATE INDEX IF NOT EXISTS planner_invitations_by_person ON planner_invitations (person_id);

-- The occurrences that have left a person's planner.
CREATE TABLE IF NOT EXISTS planner_gone (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  item_id TEXT NOT NULL,
  changed INTEGER NOT NULL,
  PRIMARY KEY (person_id, item_id)
);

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

CREATE TABLE IF NOT EXISTS planner_priorities (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  id TEXT NOT NULL,
  color TEXT NOT NULL,
  background_color TEXT NOT NULL,
  PRIMARY KEY (person_id, id)
);
${expansionTable}${reminderTables}`;

/**
 * The item's chat is opened under `chat`, apart from the social routes, though its rule stands
 * with theirs in `plain`.
 */
export const plannerFeature: Feature = {
  tables,
  routes: { social: plannerRoutes, chat: { 'group/detail-calendar': forMembers(openItemChat) } },
  plain,
  start: startPlanner,
  jobs: [{ every: 1000, run: sendDueReminders }],
};
