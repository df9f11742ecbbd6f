import { and, eq, getTableColumns, gt, sql } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import { sortBy, take } from '@/core/storage/database/clauses';
import type { Draft } from '@/core/storage/database/columns';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { registerPostMigration } from '@/core/storage/postMigrations';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { sanitizeText } from '@/core/utils/text';
import { MessageType } from '../../constants/messageTypes';
import { getPictureMembers } from '../../functions/groupAvatar';
import { getGroupNameDisplay } from '../../functions/names';

/** Rows that are changed in one transaction: histories are long, and the app is being used meanwhile. */
const PAGE = 500;

/** Changes every row of a table that `only` names, page by page. Rows that are deleted meanwhile are no matter. */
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

/** Version 4 added columns that only the app's own rules can fill: who stands in a chat's picture, links, search texts. */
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

/** To be called before the app is shown. */
export const registerChatMigrations = () => registerPostMigration(Migration20250719190549);
