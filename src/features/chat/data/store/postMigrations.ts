import { and, eq, getTableColumns, gt, sql } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { sortBy, take } from '@/core/storage/database/clauses';
import type { Draft } from '@/core/storage/database/columns';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { registerPostMigration } from '@/core/storage/postMigrations';
import { setLastFetchGroup } from '@/core/storage/settings';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { profileSchema } from '@/core/storage/tables/profiles';
import { sanitizeText } from '@/core/utils/text';
import { GroupType } from '../../constants/groupTypes';
import { MessageType } from '../../constants/messageTypes';
import { getPictureMembers } from '../../functions/groupAvatar';
import { getMemoFolderId } from '../../functions/groupKind';
import { getGroupNameDisplay } from '../../functions/names';
import { getSearchedText } from '../../functions/searchMessages';

/** Rows per transaction. Histories are long, and the app is in use meanwhile. */
const PAGE = 500;

/** Changes every row that matches `only`, page by page. Rows may be deleted meanwhile. */
async function changeAll<T extends SQLiteTable>(table: T, change: (row: Draft<T>) => void, only = sql`true`) {
  const id = getTableColumns<SQLiteTable>(table).id!;
  for (let last = ''; ;) {
    const page = await database.query(table, only, gt(id, last), sortBy(id), take(PAGE)).fetch();
    const end = page.at(-1) as { id: string } | undefined;
    if (!end) return;
    await database.write(update(table, and(only, gt(id, last), sql`${id} <= ${end.id}`)!, change));
    last = end.id;
  }
}

/** Version 4 added columns that SQL alone can't fill: avatar members, link flags and search texts. */
async function fillColumns() {
  await changeAll(groupSchema, group => {
    group.avatar_members = getPictureMembers(group.members);
    group.display_name = getGroupNameDisplay(group) || null;
    group.search_origin_group = sanitizeText(group.display_name) ?? null;
  });
  await changeAll(
    messageSchema,
    message => void (message.has_link = !!message.content.webContent?.url),
    eq(messageSchema.type, MessageType.TEXT),
  );
  await changeAll(eventGroupSchema, post => void (post.search_origin_event = sanitizeText(post.title)));
}

const Migration20250719190549 = { version: 4, up: fillColumns };

const REVERSED_MEMO_FOLDER = `${GroupType.MYSELF_FOLDER}_`;

/** Early versions stored the memo folder's id with its two halves swapped. */
const mendMemoFolderIds = () =>
  changeAll(
    groupSchema,
    group => void (group.parent_id = getMemoFolderId(group.parent_id!.slice(REVERSED_MEMO_FOLDER.length))),
    sql`${groupSchema.parent_id} glob ${`${REVERSED_MEMO_FOLDER}*`}`,
  );

/** What the search texts of earlier versions kept: accents beside Hangul, and letters that had been taken apart. */
const OLD_FORM = '*[\u00C0-\u024F\u0622-\u0626\u0640\u064B-\u0655\u0670\u093C\u1100-\u11FF\u1E00-\u1EFF\u3099\u309A]*';

/** Writes the search texts in today's form. The texts themselves aren't needed, since the old form holds more. */
async function rewriteSearchTexts() {
  const columns: [SQLiteTable, string][] = [
    [groupSchema, 'search_origin_group'],
    [messageSchema, 'search_origin_message'],
    [eventGroupSchema, 'search_origin_event'],
    [profileSchema, 'search_name'],
  ];
  for (const [table, column] of columns) {
    const rewrite = (row: Record<string, string | undefined>) => void (row[column] = sanitizeText(row[column]));
    await changeAll(table, rewrite, sql`${sql.identifier(column)} glob ${OLD_FORM}`);
  }
}

/** Earlier versions didn't search the titles of notes. */
const addNoteTitles = () =>
  changeAll(
    messageSchema,
    note => void (note.search_origin_message = sanitizeText(getSearchedText(note.content))),
    eq(messageSchema.type, MessageType.EXTEND_MESSAGE),
  );

/**
 * A back-end may leave out that a chat isn't hidden, and its members' ids. Earlier versions then listed no such chat, or
 * knew nobody in it. The next list of chats is a whole one, since these need not have changed.
 */
async function completeChats() {
  const { group_type, is_hidden, is_staff } = groupSchema;
  const isIncomplete = sql`${group_type} is not null
    and (${is_hidden} is null or ${is_staff} is null or id not in (select group_id from group_members))`;
  const incomplete = await database.query(groupSchema, isIncomplete, take(1)).fetch();
  if (incomplete.length > 0) setLastFetchGroup(undefined, true);
}

/** Call it before the app is shown. */
export function registerChatMigrations() {
  registerPostMigration(Migration20250719190549);
  registerPostMigration({ version: 5, up: mendMemoFolderIds });
  registerPostMigration({ version: 6, up: rewriteSearchTexts });
  registerPostMigration({ version: 7, up: addNoteTitles });
  registerPostMigration({ version: 8, up: completeChats });
}
