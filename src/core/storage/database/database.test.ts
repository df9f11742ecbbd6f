/*
 * Tests the database through the batches, queries and live queries that app code uses, on the
 * driver that runs under Node. To provoke failures, tests wrap the driver's functions, kill a
 * writer process or overwrite a page of a file, and then check which rows are left and which
 * callbacks ran. Tests that need real files share one temporary folder, while the others build a
 * database of their own or use the app's `database`. Where a live query is observed, the extra
 * reads between writes matter: they give it time to emit before the next step.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { fileURLToPath } from 'node:url';
import { eq } from 'drizzle-orm';
import { firstValueFrom, lastValueFrom, toArray } from 'rxjs';
import { afterAll, describe, expect, test, vi } from 'vitest';
import { openDatabase } from '@/core/platform/database';
import { DatabaseError } from '@/core/platform/database/types';
import { onDiskFull } from '@/core/platform/room';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { driverCases } from '@tests/helpers/database/driverCases';
import { MARKS, marks, openMarks, readRounds } from '@tests/helpers/database/rounds';
import { defineTable, flag, json, number, text, type Row } from './columns';
import { createDatabase, type Rescued } from './createDatabase';
import { DATABASE_VERSION, database } from './database';
import { databaseEvents, stopAllObservables } from './lifecycle';
import type { Schema } from './migrations';
import { create, remove, update, upsert, type Operation } from './operations';
import { rawArray, rawObject } from './rows';

const folder = mkdtempSync(join(tmpdir(), 'database-'));
afterAll(() => rmSync(folder, { recursive: true }));

/**
 * `title` and `seen` may be null, while a missing `kind` is stored as "" and a missing `is_hidden`
 * as false. The JSON columns fall back to {} and [], which is what the expected rows below show
 * for fields that were not given.
 */
const rooms = defineTable('rooms', {
  title: text(),
  kind: text().notNull(),
  seen: number(),
  is_hidden: flag().notNull(),
  settings: json<{ mute?: boolean }>(rawObject),
  members: json<string[]>(rawArray),
});

/**
 * A row created without an id gets the id `new`, so a test can create just one such row per
 * database.
 */
const inMemory = (schema: Schema = { version: 1, tables: [rooms] }) =>
  createDatabase({ name: 'memory', openDriver: openDatabase, newId: () => 'new', schema });

describe('the driver under Node', () => {
  test.each(Object.entries(driverCases))('%s', async (_, run) => {
    const check = (holds: boolean, what: string) => expect(holds, what).toBe(true);
    await run({ openDriver: openDatabase, name: join(folder, 'cases.db'), check });
  });

  test('a file locked by another program is reported as locked', async () => {
    const file = join(folder, 'held.db');
    const holder = await openDatabase(file);
    const database = openMarks(file, openDatabase);
    await database.write(create(marks, { id: 'a' }));
    // Takes SQLite's write lock without changing anything. The other connection can then still
    // read, but its write is refused until the `commit` below. The same connection must be able to
    // write again afterwards.
    await holder.execute('begin immediate');
    await expect(database.write(create(marks, { id: 'b' }))).rejects.toMatchObject({ problem: 'locked' });
    expect(await database.query(marks).fetch()).toMatchObject([{ id: 'a' }]);
    await holder.execute('commit');
    await database.write(create(marks, { id: 'b' }));
    await holder.close();
    await database.close();
  });

  /** Kills the writer process as soon as it prints `word`, then reads the database. */
  async function killAt(word: string, haltIn?: number) {
    // Without `haltIn` the name ends in "undefined", so the two tests that call this don't share a
    // file.
    const file = join(folder, `killed-${haltIn}.db`);
    const script = fileURLToPath(new URL('../../../../tests/helpers/database/endlessWriter.ts', import.meta.url));
    const writer = spawn(process.execPath, ['--import', 'tsx', script, file, String(haltIn)], {
      stdio: ['pipe', 'pipe', 'inherit'],
    });
    // Listens before the output is read. If the writer ended during the loop, a listener added
    // later would miss the event and the test would hang.
    const ended = once(writer, 'exit');
    for await (const said of createInterface(writer.stdout)) if (said === word) break;
    writer.kill('SIGKILL');
    // The event carries the exit code and the signal. A writer that crashed by itself would give a
    // code here and fail the test, also when the loop above ended because its output closed
    // without the word.
    expect(await ended).toEqual([null, 'SIGKILL']);
    const database = openMarks(file, openDatabase);
    return readRounds(database).finally(() => database.close());
  }

  test('a process killed in the middle of a batch leaves nothing of it', async () => {
    // The batch in which the writer halted has left no trace: the rows are complete and still
    // carry round 2.
    expect(await killAt('halted', 3)).toEqual({ rows: MARKS, rounds: [2] });
  }, 60_000);

  test('a process killed at any moment leaves whole batches, and all that it has confirmed', async () => {
    const left = await killAt('stored 2');
    expect(left).toEqual({ rows: MARKS, rounds: [expect.any(Number)] });
    // The writer may store more rounds between printing the word and being killed, so the round
    // can be above 2. It can't be below, since round 2 was already confirmed.
    expect(left.rounds[0]).toBeGreaterThanOrEqual(2);
  }, 60_000);
});

test('a reset has succeeded when the tables are empty, though there is no room to wipe the files', async () => {
  const openDriver = async (name: string) => {
    const driver = await openDatabase(name);
    // Fails the one statement with which `reset` wipes the files. The rows were deleted in a
    // transaction committed before it, so `reset` must resolve all the same.
    const execute = (sql: string) => (sql.includes('vacuum') ? Promise.reject(new Error('full')) : driver.execute(sql));
    return { ...driver, execute };
  };
  const database = openMarks('memory', openDriver);
  await database.write(create(marks, { id: 'a' }));
  await database.reset();
  expect(await database.query(marks).fetch()).toEqual([]);
});

describe('when the disk is full', () => {
  async function fillDisk() {
    let isFull = false;
    const openDriver = async (name: string) => {
      const driver = await openDatabase(name);
      // The statements of a batch succeed and its `commit` fails, so the test also covers that a
      // batch already carried out is undone.
      const execute = (sql: string) =>
        isFull && sql === 'commit' ? Promise.reject(new Error('The disk is full')) : driver.execute(sql);
      return { ...driver, execute };
    };
    const database = openMarks('memory', openDriver);
    await database.write(create(marks, { id: 'a' }));
    isFull = true;
    const rounds = async () => (await database.query(marks).fetch()).map(({ round }) => round);
    return { database, rounds, empty: () => void (isFull = false) };
  }
  // Writes to the same row each time, so the round that is left tells which write came last.
  const mark = (round: number) => upsert(marks, [{ id: 'a', round }]);

  test('a write that waits for room undoes no later one, nor comes back after a reset', async () => {
    const { database, rounds, empty } = await fillDisk();
    let resetting: Promise<void> | undefined;
    onDiskFull(async () => {
      // Reads while the write is waiting for room. The row still has its first round, 0, because
      // the failed attempt was undone. The read must not queue behind the waiting write, or the
      // two would wait for each other.
      expect(await rounds()).toEqual([0]);
      empty();
      return true;
    });
    // The first write has to be repeated before the second one runs. If it were queued again
    // behind it, the row would end with round 1.
    await Promise.all([database.write(mark(1)), database.write(mark(2))]);
    expect(await rounds()).toEqual([2]);

    const other = await fillDisk();
    onDiskFull(async () => {
      // Started but not awaited: batches run in call order, so the reset comes after the write
      // that is waiting for this handler. Awaiting it here would block both. As the reset runs
      // last, round 1 is stored and then deleted.
      resetting = other.database.reset();
      other.empty();
      return true;
    });
    await other.database.write(mark(1));
    await resetting;
    expect(await other.rounds()).toEqual([]);
  });

  test('if nothing can be removed, the next writes fail at once', async () => {
    const { database } = await fillDisk();
    const makeRoom = vi.fn(async () => false);
    onDiskFull(makeRoom);
    // The first write asks for room and is refused. The second fails without asking again, hence
    // the single call.
    for (const round of [1, 2]) await expect(database.write(mark(round))).rejects.toThrow('full');
    expect(makeRoom).toHaveBeenCalledOnce();
    // Moves the next reading of the clock 60 seconds ahead. The refusal has lapsed by then, so the
    // third write asks once more.
    vi.spyOn(performance, 'now').mockReturnValueOnce(performance.now() + 60_000);
    await expect(database.write(mark(3))).rejects.toThrow('full');
    expect(makeRoom).toHaveBeenCalledTimes(2);
  });
});

describe('server records', () => {
  test('update the given fields, create new rows, and touch nothing else', async () => {
    const database = inMemory();
    await database.write(create(rooms, { id: '1', title: 'Old', seen: 4, settings: { mute: true }, members: ['a'] }));
    // The first record's numeric id matches the stored row "1". Its null title is stored, its
    // unusable `seen` leaves the 4 in place, and its undefined `is_hidden` changes nothing. The
    // second record comes from `JSON.parse` because that makes `__proto__` an own key, whereas an
    // object literal would set the prototype. The third updates the row that the second has
    // created in the same batch, and the last is passed over for want of an id.
    const records = [
      {
        id: 1,
        title: null,
        seen: { not: 'a number' },
        is_hidden: undefined,
        members: null,
        settings: { mute: false },
        kind: 'NORMAL',
        unknown: 1,
      },
      JSON.parse('{"id":"2","title":"New","seen":"12","is_hidden":1,"__proto__":{"kind":"X"},"constructor":"Y"}'),
      { id: '2', kind: 'SECOND' },
      { title: 'without an id' },
    ];
    // `skip` holds for new rows too: row 1 keeps `mute: true` although its record says false, and
    // row 2 gets the empty default.
    await database.write(upsert(rooms, records, { skip: ['settings'] }));
    expect(await database.query(rooms).fetch()).toEqual([
      { id: '1', title: null, kind: 'NORMAL', seen: 4, is_hidden: false, settings: { mute: true }, members: [] },
      { id: '2', title: 'New', kind: 'SECOND', seen: 12, is_hidden: true, settings: {}, members: [] },
    ]);
  });

  test('derived columns see the stored row and are overridden by the record', async () => {
    const database = inMemory();
    await database.write(create(rooms, { id: '1', title: 'Kept' }));
    const stored: (string | null | undefined)[] = [];
    const derive = (draft: { title: string | null; kind: string }, _: unknown, before?: Row<typeof rooms>) => {
      stored.push(before?.title);
      draft.title = before?.title ?? 'Made';
      draft.kind = 'DERIVED';
    };
    const records = [{ id: '1' }, { id: '2' }, { id: '2', kind: 'SAID' }];
    await database.write(upsert(rooms, records, { derive }));
    // The last entry is the row that the second record made earlier in the same batch, so `derive`
    // sees uncommitted changes. That row keeps its title "Made", and its kind goes from "DERIVED"
    // to "SAID" because the record's own fields are applied after `derive`.
    expect(stored).toEqual(['Kept', undefined, 'Made']);
    const rows = await database.query(rooms).fetch();
    expect(rows.map(({ title, kind }) => [title, kind])).toEqual([
      ['Kept', 'DERIVED'],
      ['Made', 'SAID'],
    ]);
  });

  test('a batch whose own code fails writes nothing, and the writer goes on', async () => {
    const database = inMemory();
    const failing = database.write(
      create(rooms, { id: '1' }),
      update(rooms, '1', room => void room.members.push('shared by all readers')),
    );
    // JSON values are frozen when read, so `push` throws a TypeError inside the transaction. That
    // also undoes the creation of row 1, and the row `new` is the only one left.
    await expect(failing).rejects.toThrow(TypeError);
    await database.write(create(rooms, {}));
    expect((await database.query(rooms).fetch()).map(({ id }) => id)).toEqual(['new']);
  });
});

describe('live queries', () => {
  test('emit only for the listed columns, and for added or removed rows', async () => {
    const database = inMemory();
    await database.write(create(rooms, { id: '1' }));
    const titles: (string | null)[][] = [];
    database
      .query(rooms)
      .observe(['title'])
      .subscribe(rows => titles.push(rows.map(({ title }) => title)));
    const steps = [
      update(rooms, '1', room => void (room.seen = 1)),
      update(rooms, '1', room => void (room.title = 'A')),
      create(rooms, { id: '2', title: 'B' }),
      remove(rooms, '1'),
    ];
    for (const step of steps) {
      await database.write(step);
      // Lets the live query read again before the next write. Otherwise two steps could merge into
      // one emission.
      await database.query(rooms).fetch();
    }
    // Four steps give three further emissions: the change of `seen` is not among the listed
    // columns and adds none.
    expect(titles).toEqual([[null], ['A'], ['A', 'B'], ['B']]);
  });

  test('equal ones share one database query', async () => {
    let reads = 0;
    const openDriver = async (name: string) => {
      const driver = await openDatabase(name);
      return { ...driver, read: (...query: Parameters<typeof driver.read>) => (reads++, driver.read(...query)) };
    };
    const database = createDatabase({ name: 'x', openDriver, newId: String, schema: { version: 1, tables: [rooms] } });
    await database.open();
    // Opening the database reads from it as well, so the count starts afterwards.
    reads = 0;
    const visible = () => database.query(rooms, eq(rooms.is_hidden, false)).observe();
    // Keeps the shared query alive, since `firstValueFrom` unsubscribes as soon as it has its
    // value.
    const first = visible().subscribe();
    const rows = await firstValueFrom(visible());
    // `toBe` demands the very same array, although `visible` builds a new query object at each
    // call.
    expect(await firstValueFrom(visible())).toBe(rows);
    expect(reads).toBe(1);
    first.unsubscribe();
  });

  test('one row: errors if it is missing, completes when it is deleted', async () => {
    const database = inMemory();
    await expect(firstValueFrom(database.observeRow(rooms, '1'))).rejects.toMatchObject({ problem: 'notFound' });
    await expect(database.find(rooms, '1')).rejects.toMatchObject({ problem: 'notFound' });
    await database.write(create(rooms, { id: '1', title: 'A' }));
    // `toArray` emits on completion, so this promise resolves only if deleting the row ends the
    // observable.
    const seen = lastValueFrom(database.observeRow(rooms, '1').pipe(toArray()));
    // Gives the observable time to emit the row before it is removed. If its first read came after
    // the removal, it would fail with `notFound` instead of completing.
    await database.find(rooms, '1');
    await database.write(remove(rooms, '1'));
    expect((await seen).map(({ title }) => title)).toEqual(['A']);
  });

  test('a reset empties every list; stopping completes them, and new ones can start', async () => {
    const database = inMemory();
    await database.write(create(rooms, { id: '1' }));
    const counts = lastValueFrom(database.query(rooms).observe().pipe(toArray()));
    await database.find(rooms, '1');
    await database.reset();
    // Lets the list emit its empty state. Stopped any earlier, it might complete with [1] alone.
    await database.query(rooms).fetch();
    database.stopObserving();
    expect((await counts).map(rows => rows.length)).toEqual([1, 0]);
    expect(await firstValueFrom(database.query(rooms).observe())).toEqual([]);
  });
});

describe('files that are lost while the app runs', () => {
  const letters = defineTable(
    'letters',
    { number: number().notNull(), words: text() },
    { unsent: { column: 'number', value: 0 } },
  );

  /** A database whose files can be deleted, and what it has told. */
  async function losable() {
    let isLost = false;
    const told: string[] = [];
    // Opening again ends the loss, as new files take the place of the lost ones. Until then the
    // wrapped calls fail with `unreadable`, the problem on which the database closes its driver,
    // opens another and repeats the work.
    const openDriver = async (name: string) => {
      isLost = false;
      const driver = await openDatabase(name);
      const unlessLost =
        <Input extends unknown[], T>(call: (...input: Input) => Promise<T>) =>
        (...input: Input) =>
          isLost ? Promise.reject(new DatabaseError('unreadable', 'disk I/O error')) : call(...input);
      return {
        execute: unlessLost(driver.execute),
        read: unlessLost(driver.read),
        store: unlessLost(driver.store),
        close: driver.close,
      };
    };
    const database = createDatabase({
      name: 'memory',
      openDriver,
      newId: String,
      schema: { version: 1, tables: [letters] },
      onCreated: () => told.push('created'),
      onReplaced: () => told.push('replaced'),
    });
    // The second letter has no number, which is stored as 0 and so marks it as unsent. The first
    // has number 1 and need not be kept.
    await database.write(create(letters, { id: 'sent', number: 1 }), create(letters, { id: 'unsent', words: 'Dear' }));
    return { database, told, lose: () => (isLost = true) };
  }
  const idsIn = async (database: Awaited<ReturnType<typeof losable>>['database']) =>
    (await database.query(letters).fetch()).map(({ id }) => id);

  test.each<[string, Operation, string[]]>([
    ['a new row is written all the same', create(letters, { id: 'new' }), ['unsent', 'new']],
    ['what is sent now is no longer unsent', update(letters, 'unsent', letter => void (letter.number = 2)), ['unsent']],
    ['what is deleted does not come back', remove(letters, 'unsent'), []],
  ])('the new ones hold what no server has: %s', async (_, operation, left) => {
    const { database, told, lose } = await losable();
    lose();
    // The batch fails on the lost files, the new ones are filled with the unsent letter, and then
    // the same batch runs on them. That is why the update and the removal still find their row.
    await database.write(operation);
    expect(await idsIn(database)).toEqual(left);
    // The first opening tells `created`. The second tells it again while the files are being
    // filled, and then `replaced`, because this database had been open before.
    expect(told).toEqual(['created', 'created', 'replaced']);
  });

  test('a second loss brings back only what is still unsent', async () => {
    const { database, lose } = await losable();
    await database.write(remove(letters, 'unsent'), create(letters, { id: 'later' }));
    await database.write(update(letters, 'later', letter => void (letter.words = 'Yours')));
    // The second operation fails because the id `sent` exists. The first has by then been noted as
    // unsent, but in a copy that is dropped with the failed batch, so `never` must not turn up
    // below.
    const failing = database.write(create(letters, { id: 'never' }), create(letters, { id: 'sent' }));
    await expect(failing).rejects.toMatchObject({ problem: 'wrongValue' });
    // The second round shows that rows put back after one loss are still remembered for the next,
    // in their latest state.
    for (let i = 0; i < 2; i += 1) {
      lose();
      expect(await database.query(letters).fetch()).toEqual([{ id: 'later', number: 0, words: 'Yours' }]);
    }
  });

  test('a list on the screen stays until something new is stored', async () => {
    const { database, lose } = await losable();
    const lists = lastValueFrom(database.query(letters, eq(letters.number, 1)).observe().pipe(toArray()));
    await idsIn(database);
    lose();
    // This read opens the new files, in which `sent` is missing. The list emits nothing, because
    // filling new files is not a committed batch. The write that follows concerns number 1 and
    // makes the list read again.
    await idsIn(database);
    await database.write(create(letters, { id: 'fetched', number: 1 }));
    await idsIn(database);
    database.stopObserving();
    expect((await lists).map(rows => rows.map(({ id }) => id))).toEqual([['sent'], ['fetched']]);
  });
});

describe('damaged files', () => {
  const letters = defineTable(
    'letters',
    { number: number().notNull(), words: text() },
    { indexes: ['number'], unsent: { column: 'number', value: 0 } },
  );
  const stamps = defineTable('stamps', { words: text() });
  // SQLite's default page size. `damage` spoils exactly one page of this size.
  const PAGE = 4096;

  let rescued: Rescued | undefined;
  const open = (file: string, onDamaged: () => boolean, openDriver = openDatabase) =>
    createDatabase({
      name: file,
      openDriver,
      newId: String,
      schema: { version: 1, tables: [letters, stamps] },
      onDamaged,
      rescued: { save: rows => (rescued = rows), read: () => rescued },
    });

  /** Spoils the page with these words. An earlier one may hold what is left of them from before it was used otherwise. */
  function damage(file: string, words: string) {
    const content = readFileSync(file);
    // Rounds the position down to the start of its page: words found at 9000 lie in the page from
    // 8192 up to 12288.
    const page = Math.floor(content.lastIndexOf(words) / PAGE) * PAGE;
    writeFileSync(file, content.fill(7, page, page + PAGE));
  }

  test.each([
    ['the first page: nothing can be read', 'SQLite format 3', []],
    ['another table', 'A stamp', ['Dear Ann', 'Dear Bo']],
    ['one of the unsent rows', 'Dear Ann', ['Dear Bo']],
  ])('are begun anew with what is unsent: %s', async (where, words, kept) => {
    const file = join(folder, `${where}.db`);
    const before = open(file, () => false);
    // The nine long sent letters between Ann's and Bo's keep those two on different pages, so one
    // spoiled page costs at most one of them.
    await before.write(
      create(stamps, { id: 'stamp', words: 'A stamp' }),
      create(letters, { id: 'ann', words: 'Dear Ann'.padEnd(PAGE) }),
      ...Array.from({ length: 9 }, (_, i) => create(letters, { id: `${i}`, number: 1, words: 'Sent'.padEnd(PAGE) })),
      create(letters, { id: 'bo', words: 'Dear Bo'.padEnd(PAGE) }),
    );
    // Brings the rows from the write-ahead log into the file itself, the only place where `damage`
    // looks.
    await before.checkpoint();
    await before.close();
    damage(file, words);

    // Declining to begin anew passes the error on to the caller and leaves the damaged files for
    // the next opening.
    const refusing = open(file, () => false);
    const readAll = async (database: typeof refusing) =>
      (await Promise.all([database.query(stamps).fetch(), database.query(letters).fetch()])).flat();
    await expect(readAll(refusing)).rejects.toMatchObject({ problem: 'damaged' });
    await refusing.close();

    const onDamaged = vi.fn(() => true);
    let isFull = false;
    const cutOff = open(file, onDamaged, async (name, options) => {
      const driver = await openDatabase(name, options);
      // From the first opening with `anew` on, opening fails as if the disk were full. This acts
      // out an app that ends after the rescue and before new files hold the rows, when `rescued`
      // is the one place that has them.
      isFull ||= !!options?.anew;
      if (!isFull) return driver;
      await driver.close();
      throw new DatabaseError('full', 'disk is full');
    });
    await expect(readAll(cutOff)).rejects.toMatchObject({ problem: 'full' });

    const database = open(file, onDamaged);
    expect((await readAll(database)).map(row => row.words?.trim())).toEqual(kept);
    // The one call was made by `cutOff`. The last database no longer meets damaged files: it fills
    // new ones from `rescued`, which is cleared once they hold the rows.
    expect(onDamaged).toHaveBeenCalledOnce();
    expect(rescued).toBeUndefined();
    await database.close();
  });
});

test('clearing at sign-out completes the live queries of the app database, and they can restart', async () => {
  database.define({ version: DATABASE_VERSION, tables: [rooms] });
  await database.write(create(rooms, {}));
  const signals: string[] = [];
  databaseEvents.clearRequested$.subscribe(() => signals.push('requested'));
  databaseEvents.clearCompleted$.subscribe(() => signals.push('completed'));
  const [room] = await firstValueFrom(database.query(rooms).observe());
  expect(room!.id).toMatch(/^[\da-f-]{36}$/);
  database
    .query(rooms)
    .observe()
    .subscribe({ complete: () => signals.push('ended') });
  stopAllObservables();
  await database.reset();
  // `clearDatabase` emits this event after its reset; here the test does so itself, which brings
  // the `completed` signal.
  myEmitter.emit(EmitEventConstant.CLEAR_DATA_BASE, {});
  expect(signals).toEqual(['ended', 'requested', 'completed']);
});

describe('opening', () => {
  // The table as version 1 knew it. It shares its name with the one in `tables`, which adds two
  // columns and an index.
  const old = defineTable('rooms', { title: text() });
  const steps = ['alter table rooms add column kind text', "update rooms set kind = 'OLD'"];
  const tables = [
    defineTable('rooms', { title: text(), kind: text(), seen: number() }, { indexes: ['kind'] }),
  ] as const;
  const open = (name: string, schema: Schema) =>
    createDatabase({ name: join(folder, name), openDriver: openDatabase, newId: String, schema });

  test('an older database is migrated by versions; one that was cut off starts again', async () => {
    const first = open('old.db', { version: 1, tables: [old] });
    await first.write(create(old, { id: '1', title: 'A' }));
    await first.close();

    // The first step is valid and the second is not, so the migration to version 3 breaks off
    // halfway.
    const cutOff = ['alter table rooms add column seen numeric', 'no statement'];
    const broken = [
      { toVersion: 2, steps },
      { toVersion: 3, steps: cutOff },
    ];
    // The migration to version 2 is kept, while the one to version 3 is undone as a whole,
    // including the column it had added.
    await expect(open('old.db', { version: 3, tables, migrations: broken }).open()).rejects.toThrow('syntax error');

    // "never again" isn't SQL, so opening would fail if the migration to version 2 ran a second
    // time. Adding `seen` again works because the broken attempt left no such column; otherwise
    // SQLite would report a duplicate.
    const whole = [
      { toVersion: 2, steps: ['never again'] },
      { toVersion: 3, steps: cutOff.slice(0, 1) },
    ];
    const migrated = open('old.db', { version: 3, tables, migrations: whole });
    expect(await migrated.query(tables[0]).fetch()).toEqual([{ id: '1', title: 'A', kind: 'OLD', seen: null }]);
    await migrated.close();
    // The file is now at version 3, and a schema of version 2 must refuse it rather than work on
    // tables it doesn't know.
    await expect(open('old.db', { version: 2, tables }).open()).rejects.toMatchObject({ problem: 'newerVersion' });
  });
});
