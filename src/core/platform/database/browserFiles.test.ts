/*
 * Runs the library's real WebAssembly engine on top of `browserFiles.js`, with folders from a test
 * helper in the place of the browser's. `open` registers the file layer for one `Folder` and
 * connects to its database. The tests copy a `Folder` to freeze a moment, and open the copy to see
 * what a killed page would have left. All tests share one engine.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { Folder, folders, stubFiles } from '@tests/helpers/database/memoryFiles';
import { BROWSER_SETTINGS } from './settings';

interface Library {
  default: (options: object) => Promise<object>;
  Factory: (module: object) => {
    vfs_register: (files: object) => void;
    open_v2: (name: string, flags: undefined, folder: string) => Promise<number>;
    exec: (connection: number, sql: string, onRow: (row: unknown[]) => void) => Promise<void>;
    close: (connection: number) => Promise<void>;
  };
  AccessHandlePoolVFS: { create: (folder: string, module: object) => Promise<object> };
}

// `browserFiles.js` takes the file classes from `self` while it loads, so the stubs must be in
// place before that import.
stubFiles();
const LIBRARY = '../../../../node_modules/expo-sqlite/web/wa-sqlite';
const { default: load } = await vi.importActual<Library>(`${LIBRARY}/wa-sqlite.js`);
const { Factory } = await vi.importActual<Library>(`${LIBRARY}/sqlite-api.js`);
const { AccessHandlePoolVFS } = await vi.importActual<Library>('./browserFiles.js');
const wasm = readFileSync(new URL(`${LIBRARY}/wa-sqlite.wasm`, import.meta.url), 'base64');
const module = await load({ locateFile: () => `data:application/wasm;base64,${wasm}` });
const engine = Factory(module);

type Run = (sql: string) => Promise<unknown[][]>;

async function open(files: Folder) {
  // The map grows with the next line, so the following opening gets another name.
  const folder = `folder-${folders.size}`;
  folders.set(folder, files);
  engine.vfs_register(await AccessHandlePoolVFS.create(folder, module));
  const connection = await engine.open_v2('chat.db', undefined, folder);
  const run: Run = async sql => {
    const rows: unknown[][] = [];
    await engine.exec(connection, sql, row => rows.push(row));
    return rows;
  };
  // Most batches are larger than such a cache.
  await run(`${BROWSER_SETTINGS}; pragma cache_size = 10; create table if not exists message (id integer, seen, text)`);
  return { run, close: () => engine.close(connection) };
}

/** The state of the database, how many messages there are, and the sum of what `seen` says. */
const look = (run: Run) => run('pragma integrity_check; select count(*), total(seen) from message');

/**
 * Works on a copy, so that recovery and closing leave `files` as it was.
 */
async function lookAfterKill(files: Folder) {
  const { run, close } = await open(new Folder(files));
  const found = await look(run);
  await close();
  return found;
}

/**
 * Each message carries 3000 bytes, so 400 of them take 1.2 million, more than the 1,048,576 that
 * `HeldWrites` can hold at once.
 */
const add = (count: number) =>
  `with recursive n(i) as (select 1 union all select i + 1 from n where i < ${count})
   insert into message select i, 0, zeroblob(3000) from n`;

test('a page killed at any moment leaves all that was stored', async () => {
  // The library says so for each file that it was about to make.
  vi.spyOn(console, 'warn').mockReturnValue();
  const files = new Folder();
  const moments: Folder[] = [];
  files.onChange = () => moments.push(new Folder(files));
  const { run } = await open(files);
  let before = [['ok'], [0, 0]] as unknown[][];
  for (const step of [
    add(1),
    `begin; ${add(400)}; update message set seen = seen + 1; update message set seen = seen + 1; commit`,
    `begin; ${add(50)}; rollback`,
    'delete from message where id % 3 = 0',
    'vacuum',
    'pragma wal_checkpoint(truncate)',
    add(2),
  ]) {
    await run(step);
    const left = await lookAfterKill(files);
    const after = await look(run);
    // Once a step has resolved, nothing of it may still be held in memory only.
    expect(left, step).toEqual(after);
    // A kill within a step may leave the state before it or after it, but no mixture. For the
    // second step that is 1 message with a `seen` total of 0, or 401 with 802.
    for (const moment of moments.splice(0)) expect([before, after], step).toContainEqual(await lookAfterKill(moment));
    before = after;
  }
});

test('without room, a batch is told as failed and takes nothing else with it', async () => {
  const start = new Folder();
  await (await open(start)).run(add(20));
  // The room goes from 0 to 196,028 bytes in 29 steps. As 7001 leaves 2 when divided by 3, the
  // kinds of limit take turns.
  for (let room = 0; room < 200_000; room += 7001) {
    const files = new Folder(start);
    const { run } = await open(files);
    // Set only after the opening, which needs room as well.
    files.room = room;
    files.limit = (['browser', 'private', 'disk'] as const)[room % 3]!;
    let count = 20;
    const expectAll = async () => {
      expect(await lookAfterKill(files)).toEqual([['ok'], [count, 0]]);
      expect(await look(run)).toEqual([['ok'], [count, 0]]);
    };
    for (const added of [1, 20, 1]) {
      // Success gives rows and failure a string, so `count` grows only by batches that were
      // stored.
      const problem = await run(add(added)).catch(String);
      if (typeof problem === 'string') expect(problem).toContain('disk is full');
      else count += added;
      await expectAll();
      // This needs room, too.
      await run('pragma wal_checkpoint(truncate)').catch(() => undefined);
      await expectAll();
    }
    // The same connection must work again once there is room.
    files.room = Infinity;
    await run(add(1));
    count += 1;
    await expectAll();
  }
});

test('files that another page keeps open are not told as a full disk', async () => {
  const files = new Folder();
  files.isInUse = true;
  vi.useFakeTimers();
  // An opening is tried 400 times, 50 ms apart, which is nearly 20 seconds. The fake clock must
  // run alongside `open`, which would otherwise wait forever.
  const [problem] = await Promise.all([open(files).catch(String), vi.runAllTimersAsync()]);
  vi.useRealTimers();
  expect(problem).toContain('in use');
});
