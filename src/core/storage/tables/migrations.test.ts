import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test, vi } from 'vitest';
import { openDatabase } from '@/core/platform/database';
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

const versions = Array.from({ length: schema.version }, (_, i) => i + 1);

/** The SQL that makes a database as the apps of that version have it. Never changed once such an app is installed. */
const releasedFile = (version: number) => `src/core/storage/tables/released/${version}.sql`;
const isNewestReleased = existsSync(releasedFile(schema.version));
const releasedVersions = isNewestReleased ? versions : versions.slice(0, -1);

/** A database as an older version of the app has left it, with a row in each table that later versions changed. */
async function leaveOldDatabase(file: string, version: number) {
  const driver = await openDatabase(join(folder, file));
  await driver.execute(`
    ${readFileSync(releasedFile(version), 'utf8')}
    insert into users (id, name) values ('u1', '민지');
    insert into groups (id, display_name, members) values ('g1', 'Hikers', '[{"id":"m1"}]');
    insert into messages (id, message_id, group_id, content) values ('m1', 7, 'g1', '{"message":"Hi"}');
    insert into events (id, title, group_id) values ('e1', 'Boots', 'g1')`);
  await driver.close();
}

/** Opens the database as the app does, and reads what is in it then. */
async function readOpened(file: string, sql: string) {
  const database = open(file);
  await database.open();
  await database.close();
  const driver = await openDatabase(join(folder, file));
  const rows = await driver.read(sql);
  await driver.close();
  return rows.map(([text]) => String(text));
}

const columnsAndIndexes = `
  select 'the column ' || t.name || '.' || c.name || ' ' || lower(c.type) || iif(c.pk, ' primary key', '') ||
    iif(c."notnull", ' not null', '') || coalesce(' default ' || c.dflt_value, '')
  from sqlite_master t join pragma_table_info(t.name) c
  where t.type = 'table'
  union all
  select 'the index ' || i.name || iif(i."unique", ' unique', '') || ' (' ||
    (select group_concat(name, ', ') from pragma_index_info(i.name)) || ')'
  from sqlite_master t join pragma_index_list(t.name) i
  where t.type = 'table'`;

test('an updated app has the same columns and indexes as a new one', async () => {
  const wanted = await readOpened('new.db', columnsAndIndexes);
  for (const version of releasedVersions.toReversed()) {
    await leaveOldDatabase(`updated-${version}.db`, version);
    const found = await readOpened(`updated-${version}.db`, columnsAndIndexes);
    const differences = [
      ...wanted.filter(part => !found.includes(part)).map(part => `  lacks ${part}`),
      ...found.filter(part => !wanted.includes(part)).map(part => `  still has ${part}`),
    ];
    if (differences.length === 0) continue;
    // Later versions are fine, so the fault lies in the next step.
    const next = version + 1;
    const raise = version === schema.version ? `Set DATABASE_VERSION in database.ts to ${next}. ` : '';
    expect.fail(`A database of version ${version}, once the app is updated,
${differences.join('\n')}
${raise}Add the missing steps to migrations.ts, under \`toVersion: ${next}\`.`);
  }
});

// Without the second try that tests get in CI: it would find the file.
test('the newest version is kept, so that later ones can be tested with it', { retry: 0 }, async () => {
  if (isNewestReleased) return;
  const file = releasedFile(schema.version);
  const made = 'select sql from sqlite_master where sql is not null order by type desc, name';
  const statements = (await readOpened('newest.db', made)).map(sql => sql.replaceAll(/, (?="\w+" \w)/g, ',\n  '));
  writeFileSync(file, [...statements, `pragma user_version = ${schema.version}`, ''].join(';\n'));
  expect.fail(`${file} was missing and has now been written: commit it with the migration.
If the tables change again before that, delete it first.`);
});

test.each(releasedVersions)('a database of version %i becomes the newest, with its rows', async version => {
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
