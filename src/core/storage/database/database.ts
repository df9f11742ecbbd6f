import { openDatabase } from '@/core/platform/database';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { uuid } from '@/core/utils/identity';
import { accessorsOf, getLocalStorageItem, setLocalStorageItem } from '../keyValue';
import { forgetFetchMarks } from '../settings';
import { createDatabase, type Rescued } from './createDatabase';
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
 * A query is a list of clauses; it can be fetched once, observed, or used in a component:
 *
 *   const inGroup = eq(messages.group_id, groupId);
 *   const newest = database.query(messages, inGroup, sortBy(messages.message_id, 'desc'), take(50));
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
 * Operations run inside the transaction and see the writes of earlier ones. Their callbacks are synchronous, so batches
 * can't deadlock. Rows that were read are shared and frozen; `update` and `upsert` pass mutable copies to their
 * callbacks.
 */

/** Goes up with every change of a table's columns. `migrations.test.ts` says which migration is missing. */
export const DATABASE_VERSION = 5;

export const TableName = {
  groups: 'groups',
  messages: 'messages',
  group_members: 'group_members',
  users: 'users',
  events: 'events',
  profiles: 'profiles',
  /** Not a database table: chat folders are kept in the chat store. */
  groupFolders: 'group_folders',
  category: 'category',
} as const;

const DAMAGE = 'DATABASE_DAMAGED';
const FEW_MINUTES = 300_000;

/** On a failing disk, new files would soon be damaged too, and everything be fetched again and again. */
function beginAnew(): boolean {
  if (getLocalStorageItem(DAMAGE)) return false;
  try {
    setLocalStorageItem(DAMAGE, true, FEW_MINUTES);
  } catch (error) {
    console.debug('CheckDB: no room to note the damage', error);
  }
  databaseEvents.damaged$.next();
  return true;
}

const [setRescued, getRescued] = accessorsOf<Rescued>('DARO_RESCUED_ROWS');

function saveRescued(rescued?: Rescued) {
  try {
    setRescued(rescued);
  } catch (error) {
    console.debug('CheckDB: no room for what was rescued until the new files hold it', error);
  }
}

/** The app's one database. `src/core/storage/tables` defines its schema; it opens at the first access. */
export const database = createDatabase({
  name: 'VemoChat',
  openDriver: openDatabase,
  newId: uuid,
  // A browser that runs out of room deletes its databases, but not the marks of what had been fetched into them.
  onCreated: forgetFetchMarks,
  onReplaced: () => databaseEvents.replaced$.next(),
  onDamaged: beginAnew,
  rescued: { save: saveRescued, read: getRescued },
});

unsubscribe$.subscribe(() => database.stopObserving());
// Registered here and not in a screen, because none may be mounted when the data is cleared.
myEmitter.addListener(EmitEventConstant.CLEAR_DATA_BASE, () => databaseEvents.clearCompleted$.next());
