/*
 * Runs the chat migrations over rows as earlier versions left them and checks the columns
 * afterwards. One batch holds a row for each case, and a single run changes them all. The rows and
 * the fetch mark must be in place before that run, since the migrations act on what they find.
 */
import { sql } from 'drizzle-orm';
import { expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { database } from '@/core/storage/database/database';
import { create } from '@/core/storage/database/operations';
import { runPostMigrationsIfNeeded } from '@/core/storage/postMigrations';
import { getLastFetchGroup, getMigrationState, setLastFetchGroup, watchFetchMarks } from '@/core/storage/settings';
import { groupSchema } from '@/core/storage/tables/groups';
import { messageSchema } from '@/core/storage/tables/messages';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { profileSchema } from '@/core/storage/tables/profiles';
import { registerChatMigrations } from './postMigrations';

test('rows of an older version get what new columns hold, however many there are', async () => {
  const member = (id: string, role: string) => ({ member_id: id, role, is_active: true, user: { id, name: id } });
  const members = [member('ann', 'MEMBER'), member('bo', 'OWNER')] as never[];
  const link = { webContent: { url: 'https://example.com' } };
  await database.write(
    create(groupSchema, { id: 'named', display_name: 'Tea', parent_id: 'MYSELF_FOLDER_ann' }),
    create(groupSchema, { id: 'unnamed', group_type: 'NORMAL', members }),
    create(groupSchema, { id: 'nameless', group_type: 'OPEN_CHAT', parent_id: 'bo_MYSELF_FOLDER' }),
    create(eventGroupSchema, { id: 'post', title: 'Lễ hội' }),
    create(messageSchema, { id: 'soup', type: 'TEXT', search_origin_message: '오늘 phở 먹자', content: {} }),
    create(messageSchema, { id: 'note', type: 'EXTEND_MESSAGE', content: { title: 'Einkäufe', message: 'Brot' } }),
    create(profileSchema, { id: 'minji', search_name: '민지'.normalize('NFD') }),
    create(messageSchema, { id: 'picture', type: 'MEDIA', content: link }),
    ...Array.from({ length: 1201 }, (_, i) => create(messageSchema, { type: 'TEXT', content: i % 2 ? link : {} })),
  );
  setLastFetchGroup('2026-12-24T18:00:00.000Z');
  const isMarkValid = watchFetchMarks();
  registerChatMigrations();
  await runPostMigrationsIfNeeded();

  const groups = await database.query(groupSchema).fetch();
  expect(groups.map(({ display_name, avatar_members }) => [display_name, avatar_members.length])).toEqual([
    ['Tea', 0],
    ['ann, bo', 2],
    [null, 0],
  ]);
  // The first id was stored as MYSELF_FOLDER_ann and gets its halves swapped. The third is already
  // in today's form, doesn't match the pattern and must stay as it is.
  expect(groups.map(({ parent_id }) => parent_id)).toEqual(['ann_MYSELF_FOLDER', null, 'bo_MYSELF_FOLDER']);
  expect((await database.find(eventGroupSchema, 'post')).search_origin_event).toBe('le hoi');
  // The letter ở is among those that give away an old search text, so the row is rewritten, while
  // its Hangul stays.
  expect((await database.find(messageSchema, 'soup')).search_origin_message).toBe('오늘 pho 먹자');
  expect((await database.find(messageSchema, 'note')).search_origin_message).toBe('einkaufe brot');
  // In NFD the name consists of separate jamo. `toBe` compares code units, so this passes only
  // once they are joined again.
  expect((await database.find(profileSchema, 'minji')).search_name).toBe('민지');
  // Link flags are filled for TEXT alone, so a picture keeps null although its content has a url.
  expect((await database.find(messageSchema, 'picture')).has_link).toBeNull();
  const count = async (holds: string) =>
    (await database.query(messageSchema, sql.raw(`type = 'TEXT' and has_link ${holds}`)).fetch()).length;
  // Of the 1201 generated rows, the 600 with an odd index hold a link; the other 601 and 'soup'
  // make 602. Together they take two pages of 500 and part of a third, so a row skipped between
  // pages would be counted as null.
  expect([await count('= 1'), await count('= 0'), await count('is null')]).toEqual([600, 602, 0]);
  // The unnamed and the nameless chat have a type but were given no rows in group_members, and one
  // such chat is enough to clear the mark set above.
  expect(getLastFetchGroup(), 'chats may lack what a back-end leaves out').toBeUndefined();
  expect(isMarkValid(), 'the pull at the start may be under way').toBe(false);
  expect(getMigrationState()).toBe(8);
});
