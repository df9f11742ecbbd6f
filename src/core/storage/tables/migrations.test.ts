import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { openDatabase } from '@/core/platform/database';
import type { DatabaseDriver } from '@/core/platform/database/types';
import { createDatabase } from '../database/createDatabase';
import type { Migration } from '../database/migrations';
import { groupSchema } from './groups';
import { messageSchema } from './messages';
import { categorySchema, eventGroupSchema } from './posts';
import { userSchema } from './profiles';
import { schema } from './schema';

const folder = mkdtempSync(join(tmpdir(), 'migrations-'));
afterAll(() => rmSync(folder, { recursive: true }));

const open = (file: string, migrations = schema.migrations) =>
  createDatabase({
    name: join(folder, file),
    openDriver: openDatabase,
    newId: () => 'new',
    schema: { ...schema, migrations },
  });

/** What each version lacked of the next one. */
const without: Record<number, string[]> = {
  4: ['alter table messages drop column is_hide'],
  3: [
    'alter table users drop column original_id',
    'alter table groups drop column avatar_members',
    'alter table messages drop column has_link',
  ],
  2: ['alter table users drop column profile_id'],
  1: [
    'alter table events drop column category_id',
    'alter table events drop column search_origin_event',
    'drop table category',
  ],
};

/** A database as an older version of the app has left it, with a row in each table that later versions changed. */
async function leaveOldDatabase(file: string, version: number) {
  const newest = open(file);
  await newest.open();
  await newest.close();
  const driver: DatabaseDriver = await openDatabase(join(folder, file));
  const indexes = await driver.read("select name from sqlite_master where type = 'index' and sql is not null");
  for (const [name] of indexes) await driver.execute(`drop index "${name}"`);
  for (const older of [4, 3, 2, 1].filter(one => one >= version)) {
    for (const step of without[older]!) await driver.execute(step);
  }
  await driver.execute(`
    insert into users (id, name) values ('u1', '민지');
    insert into groups (id, display_name, members) values ('g1', 'Hikers', '[{"id":"m1"}]');
    insert into messages (id, message_id, group_id, content) values ('m1', 7, 'g1', '{"message":"Hi"}');
    insert into events (id, title, group_id) values ('e1', 'Boots', 'g1');
    pragma user_version = ${version}`);
  await driver.close();
}

test.each([1, 2, 3, 4])('a database of version %i becomes the newest, with its rows', async version => {
  const file = `version-${version}.db`;
  await leaveOldDatabase(file, version);
  const database = open(file);

  const [user] = await database.query(userSchema).fetch();
  expect(user).toMatchObject({ id: 'u1', name: '민지', original_id: version < 4 ? 'u1' : null, profile_id: null });
  const [group] = await database.query(groupSchema).fetch();
  expect(group).toMatchObject({ display_name: 'Hikers', members: [{ id: 'm1' }], avatar_members: [] });
  const [message] = await database.query(messageSchema).fetch();
  expect(message).toMatchObject({ message_id: 7, content: { message: 'Hi' }, has_link: null, is_hide: null });
  const [post] = await database.query(eventGroupSchema).fetch();
  expect(post).toMatchObject({ title: 'Boots', category_id: null, search_origin_event: null });
  expect(await database.query(categorySchema).fetch()).toEqual([]);
  await database.close();
});

test('a migration that was cut off starts again and finishes', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  await leaveOldDatabase('cut.db', 1);
  const [second, third, fourth, fifth] = schema.migrations as [Migration, Migration, Migration, Migration];
  const cutOff = [second, third, { toVersion: 4, steps: [...fourth.steps.slice(0, 2), 'no statement'] }, fifth];
  await expect(open('cut.db', cutOff).open()).rejects.toThrow();

  const database = open('cut.db');
  expect(await database.query(userSchema).fetch()).toMatchObject([{ id: 'u1', original_id: 'u1' }]);
  await database.close();
});
