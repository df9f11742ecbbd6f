import { openDatabase } from '@/core/platform/database';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { uuid } from '@/core/utils/identity';
import { createDatabase } from './createDatabase';
import { databaseEvents, unsubscribe$ } from './lifecycle';

/*
 * The local database.
 *
 * A table is a schema; its rows are plain records, its relations are queries:
 *
 *   export const messages = defineTable(
 *     'messages',
 *     { message_id: number().notNull(), group_id: text(), content: json<Content>(rawObject), created_at: date() },
 *     { scope: 'group_id', indexes: [['group_id', 'message_id']] },
 *   );
 *
 * A query is a list of clauses; it can be asked once, observed, or shown:
 *
 *   const newest = database.query(messages, eq(messages.group_id, groupId), sortBy(messages.message_id, 'desc'), take(50));
 *   await newest.fetch();
 *   newest.observe().subscribe(rows => ...);
 *   const rows = useLiveQuery(newest);
 *
 * A batch is a list of operations. They are written in one transaction, or not at all:
 *
 *   await database.write(
 *     upsert(messages, fromServer, { derive: (row, { content }) => { row.has_link = !!content?.webContent?.url; } }),
 *     update(groups, groupId, group => { group.latest_seen = messageId; }),
 *     remove(messages, inArray(messages.group_id, deletedGroups)),
 *   );
 *
 * Operations run inside the transaction, see what those before them have written, and can't wait for anything
 * else: so no batch can hold up the one it waits for. Rows that were read are shared and frozen; `update` and
 * `upsert` hand out copies to change.
 */

export const DATABASE_VERSION = 5;

export const TableName = {
  groups: 'groups',
  messages: 'messages',
  group_members: 'group_members',
  users: 'users',
  events: 'events',
  profiles: 'profiles',
  /** No table of the database: chat folders live in the chat store. */
  groupFolders: 'group_folders',
  category: 'category',
} as const;

/** The app's one database. `src/core/storage/tables` defines its schema; it opens at the first access. */
export const database = createDatabase({ name: 'VemoChat', openDriver: openDatabase, newId: uuid });

unsubscribe$.subscribe(() => database.stopObserving());
// Here and not in the screens that listen too: none of them may be on screen when the data is cleared.
myEmitter.addListener(EmitEventConstant.CLEAR_DATA_BASE, () => databaseEvents.clearCompleted$.next());
