/*
 * Puts a driver through its paces by way of the app's own database layer, on one table with
 * number, text, json, flag and date columns. `onEmpty` wraps the cases: it wipes the named
 * database through a bare driver, opens it again with the schema, runs the case and closes it.
 * Cases work through `database` and turn to `driver`, the connection beneath it, for raw SQL. What
 * they find goes to `check`, and errors are first turned into words by `problemOf` so that they
 * can be compared.
 */
import { eq } from 'drizzle-orm';
import { DatabaseError, type DatabaseDriver, type OpenDatabase } from '@/core/platform/database/types';
import { contains, sortBy, take } from '@/core/storage/database/clauses';
import { date, defineTable, flag, json, number, text, type Row } from '@/core/storage/database/columns';
import { createDatabase, type Database } from '@/core/storage/database/createDatabase';
import { create, everyRow, remove, update, upsert } from '@/core/storage/database/operations';
import { rawObject } from '@/core/storage/database/rows';

/*
 * What every driver must be able to do, as plain functions: Vitest runs them under Node, a page runs them in a
 * browser. Each starts from an empty database under the given name, which no one else may have open.
 *
 *   for (const [name, run] of Object.entries(driverCases)) await run({ openDriver, name, check });
 */

export interface CaseSetting {
  openDriver: OpenDatabase;
  name: string;
  /**
   * What a failed check does is up to the caller: unless this throws, the case runs on.
   */
  check: (holds: boolean, what: string) => void;
}

const notes = defineTable(
  'notes',
  {
    number: number(),
    group_id: text(),
    body: json<{ text?: string }>(rawObject),
    is_read: flag(),
    made_at: date(),
    length: number(),
  },
  { scope: 'group_id', indexes: [['group_id', 'number']] },
);

const SCHEMA = { version: 1, tables: [notes] };

interface Opened {
  database: Database;
  driver: DatabaseDriver;
}

async function open({ openDriver, name }: CaseSetting): Promise<Opened> {
  let driver: DatabaseDriver | undefined;
  const database = createDatabase({
    name,
    // Rows created without an id, as in the search case, get theirs here.
    newId: () => `new-${Math.random()}`,
    schema: SCHEMA,
    openDriver: async (...options) => (driver = await openDriver(...options)),
  });
  await database.open();
  return { database, driver: driver! };
}

async function empty({ openDriver, name }: CaseSetting) {
  const driver = await openDriver(name);
  const tables = await driver.read("select name from sqlite_master where type = 'table'");
  for (const [table] of tables) await driver.execute(`drop table "${table}"`);
  // Dropping tables leaves the version number as it was, so it is reset separately. Without
  // `vacuum` the freed pages would stay in the file, and the full disk case could fill them
  // without growing.
  await driver.execute('pragma user_version = 0; vacuum');
  await driver.close();
}

const onEmpty = (run: (opened: Opened, setting: CaseSetting) => Promise<void>) => async (setting: CaseSetting) => {
  await empty(setting);
  const opened = await open(setting);
  try {
    await run(opened, setting);
  } finally {
    // Runs after a failed case too, as the next one needs the name to itself. The restart case has
    // closed this database already, so a second `close` must do no harm.
    await opened.database.close();
  }
};

const problemOf = (work: Promise<unknown>) =>
  work.then(
    () => 'none',
    (error: unknown) => (error instanceof DatabaseError ? error.problem : String(error)),
  );

/**
 * `some(3, 'b')` gives b0, b1 and b2, numbered 0 to 2. A longer call for the same group repeats
 * those ids, so an upsert changes these rows and adds the rest.
 */
const some = (count: number, group = 'a') =>
  Array.from({ length: count }, (_, i) => ({ id: `${group}${i}`, number: i, group_id: group, length: 1 }));

export const driverCases: Record<string, (setting: CaseSetting) => Promise<void>> = {
  'rows come back as they were stored, after a restart too': onEmpty(async ({ database }, setting) => {
    // The number doesn't fit into 32 bits, the date has odd milliseconds, and the text has both
    // kinds of quotes, wildcards and joined emoji.
    const stored = {
      number: 5_000_000_000,
      group_id: '가족 👨‍👩‍👧 "it\'s" 100%_\\',
      body: { text: 'line\nbreak — \u{1F600}' },
      is_read: true,
      made_at: new Date(1_700_000_000_123),
      length: -37.566_535,
    };
    await database.write(create(notes, { id: 'one', ...stored }), create(notes, { id: 'nothing' }));
    await database.close();
    const again = await open(setting);
    // Descending by id, 'one' comes before 'nothing'.
    const [one, nothing] = await again.database.query(notes, sortBy(notes.id, 'desc')).fetch();
    await again.database.close();
    // Comparing as JSON also demands the table's order of columns, which `stored` follows.
    setting.check(JSON.stringify(one) === JSON.stringify({ id: 'one', ...stored }), 'every kind of value is the same');
    const blank = { id: 'nothing', number: null, group_id: null, body: {}, is_read: null, made_at: null, length: null };
    setting.check(JSON.stringify(nothing) === JSON.stringify(blank), 'what was never said is empty');
  }),

  'any number of rows goes into one batch': onEmpty(async ({ database }, { check }) => {
    await database.write(upsert(notes, some(1237)));
    // Of group a, 1,237 rows are there already and 64 are new. The 40,000 of group b exceed the
    // 32,766 values that SQLite by default lets one statement bind.
    await database.write(upsert(notes, [...some(1301), ...some(40_000, 'b')]));
    const rows = await database.query(notes, eq(notes.group_id, 'a'), sortBy(notes.number)).fetch();
    check(rows.length === 1301 && rows.every((row, i) => row.number === i), 'each row is there once');
    await database.write(
      remove(
        notes,
        some(40_000, 'b').map(({ id }) => id),
      ),
    );
    check((await database.query(notes).fetch()).length === 1301, 'as many are deleted by their ids');
  }),

  'a refused batch leaves what was stored, and the next one is written': onEmpty(
    async ({ database, driver }, { check }) => {
      await database.write(upsert(notes, some(10)));
      // Not awaited, so the next write is handed over while this one is pending. The update comes
      // before the create that fails on 'a3', so a length of 2 would show that it had been kept.
      const taken = database.write(
        update(notes, everyRow, note => void (note.length = 2)),
        create(notes, { id: 'a3' }),
      );
      const next = database.write(create(notes, { id: 'next' }));
      check((await problemOf(taken)) === 'wrongValue', 'an id that is taken is a wrong value');
      await next;
      const rows = await database.query(notes, sortBy(notes.id)).fetch();
      check(rows.length === 11 && rows.every(row => row.length !== 2), 'no part of the refused batch is left');
      const odd = driver.read('select ?', [{} as unknown as string]);
      check((await problemOf(odd)) === 'wrongValue', 'what is no value is told as such');
    },
  ),

  'a full disk is told as such and costs only the batch': onEmpty(async ({ database, driver }, { check }) => {
    await database.write(upsert(notes, some(10)));
    const [[pages]] = (await driver.read('pragma page_count')) as [[number]];
    // SQLite holds this limit per connection. Five more pages can't take 500 texts of 1,000
    // characters, even at its largest page size of 65,536 bytes.
    await driver.read(`pragma max_page_count = ${pages + 5}`);
    const long = some(500, 'b').map(({ id }) => ({ id, body: { text: 'x'.repeat(1000) } }));
    check((await problemOf(database.write(upsert(notes, long)))) === 'full', 'the writer hears of it');
    check((await database.query(notes).fetch()).length === 10, 'what was stored is there');
    await driver.read('pragma max_page_count = 1000000');
    await database.write(upsert(notes, long));
    check((await database.query(notes).fetch()).length === 510, 'with room again it is written');
  }),

  'a reader never meets half a batch': onEmpty(async ({ database }, { check }) => {
    const seen = new Set<number>();
    const live = database
      .query(notes)
      .observe()
      .subscribe(rows => seen.add(rows.length));
    // The first batch leads from 0 rows to 600. The second fails on its repeated id and must leave
    // 600, and the third swaps 300 rows for 300 others. A count such as 1, 300 or 900 would be a
    // batch half done.
    const writes = [
      database.write(upsert(notes, some(300)), upsert(notes, some(300, 'b'))),
      database.write(remove(notes, everyRow), create(notes, { id: 'x' }), create(notes, { id: 'x' })),
      database.write(upsert(notes, some(300, 'c')), remove(notes, eq(notes.group_id, 'b'))),
    ].map(problemOf);
    for (let i = 0; i < 50; i++) seen.add((await database.query(notes).fetch()).length);
    await Promise.all(writes);
    live.unsubscribe();
    check(
      [...seen].every(count => count === 0 || count === 600),
      `the rows seen were ${[...seen].join()}`,
    );
  }),

  'a live query follows its group and keeps unchanged rows': onEmpty(async ({ database }, { check }) => {
    await database.write(upsert(notes, [...some(5), ...some(5, 'b')]));
    const lists: (readonly Row<typeof notes>[])[] = [];
    const newest = database.query(notes, eq(notes.group_id, 'a'), sortBy(notes.number, 'desc'), take(3));
    const live = newest.observe().subscribe(rows => lists.push(rows));
    await newest.fetch();
    // The query holds a4, a3 and a2, so this change to group b must not be announced, while the
    // next one, to a3, must be.
    await database.write(update(notes, 'b1', note => void (note.length = 9)));
    await database.write(update(notes, 'a3', note => void (note.length = 9)));
    await newest.fetch();
    live.unsubscribe();
    const [before, after] = lists;
    check(lists.length === 2, `it told of the one change (${lists.length})`);
    // Compares the objects themselves: a4 and a2 must be the same ones as before, and only a3 is
    // renewed.
    check(
      after?.[1]?.length === 9 && after[0] === before?.[0] && after[2] === before?.[2],
      'the other rows are the same',
    );
  }),

  'signs typed into a search are letters': onEmpty(async ({ database }, { check }) => {
    // Taken as wildcards, '0%' would also find '1000', and 'a_' would also find 'aXb'.
    const texts = ['100%', '1000', 'a_b', 'aXb', 'c\\d'];
    await database.write(...texts.map(group_id => create(notes, { group_id })));
    for (const typed of ['0%', 'a_', '\\']) {
      const found = await database.query(notes, contains(notes.group_id, typed)).fetch();
      check(found.length === 1 && found[0]!.group_id!.includes(typed), `${typed} finds itself only`);
    }
  }),
};
