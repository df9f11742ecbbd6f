/*
 * Fills throwaway database files with generated messages, then times writes, reads and live
 * updates on them and prints one JSON line per figure. The three phases must run in order:
 * `writing` leaves `layer-0.db` full, `reading` queries it, and `arriving` adds further rows to
 * it. A ratio is the layer's time divided by the plain driver's, so above 1 the layer is the
 * slower; the arrival figures have no such yardstick. The files share one temporary folder, which
 * is removed even when a phase throws.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { eq } from 'drizzle-orm';
import Libsql from 'libsql';
import { openLibsqlDriver } from '@/core/platform/database/libsqlDriver';
import { sortBy, take } from '@/core/storage/database/clauses';
import type { Database } from '@/core/storage/database/createDatabase';
import { create, upsert } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { messageSchema as messages } from '@/core/storage/tables/messages';
import { inBatches, messageRecords, openMessages, percentile, timed } from './databaseMessages';

/*
 * The database layer beside the plain driver doing the same work in the same run, both by turns.
 *   npx tsx bench/database.node.bench.ts
 */

const MESSAGES = 65_000;
const GROUPS = 500;
const BATCH = 500;
const ROUNDS = 5;

const folder = mkdtempSync(join(tmpdir(), 'bench-database-'));
const records = messageRecords(MESSAGES, GROUPS);
/**
 * An undefined or zero yardstick spreads to nothing, so `ratio` is left out instead of being
 * divided by zero.
 */
const report = (name: string, ms: number, yardstick?: number) =>
  console.log(JSON.stringify({ name, ms: round(ms), ...(yardstick && { ratio: round(ms / yardstick) }) }));
const round = (value: number) => Math.round(value * 100) / 100;
/**
 * Five rounds give index 2, the third fastest. An even count gives the upper of the two middle
 * times, not their mean.
 */
const median = (times: readonly number[]) => percentile(times, 0.5);

const newest = (database: Database, group: number, rows = 50) =>
  database.query(messages, eq(messages.group_id, `group-${group}`), sortBy(messages.message_id, 'desc'), take(rows));

async function emptyFile(name: string) {
  const path = join(folder, name);
  const database = openMessages(path, openLibsqlDriver);
  await database.open();
  return { path, database };
}

async function writing() {
  const codec = codecOf(messages);
  // Each record is laid over a blank row, so columns that it doesn't set take the blank's values.
  // This happens before the clock starts, so the plain figure holds no encoding.
  const rows = records.map(record => codec.values({ ...codec.blank.row, ...record } as never));
  const plain: number[] = [];
  const layer: number[] = [];
  for (let i = 0; i < ROUNDS; i++) {
    // The plain connection creates no table itself. It relies on the layer having opened the file
    // once, and on that being closed again before the raw connection starts.
    const bare = await emptyFile(`plain-${i}.db`);
    await bare.database.close();
    const connection = new Libsql(bare.path);
    // SQLite keeps this setting per connection, not in the file, so the raw connection has to set
    // it for itself.
    connection.exec('pragma synchronous = normal');
    plain.push(
      await timed(() => {
        // A width of 3 ends the statement in `(?,?,?)`, one placeholder for each value of an
        // encoded row.
        const insert = connection.prepare(`${codec.insert.head}(${Array(codec.insert.width).fill('?').join()})`);
        for (const batch of inBatches(rows, BATCH)) {
          // One transaction per batch makes 130 commits. Without it, SQLite would commit each of
          // the 65,000 rows by itself.
          connection.exec('begin');
          for (const row of batch) insert.run(row);
          connection.exec('commit');
        }
      }),
    );
    connection.close();

    const { database } = await emptyFile(`layer-${i}.db`);
    layer.push(
      await timed(async () => {
        for (const batch of inBatches(records, BATCH)) await database.write(upsert(messages, batch));
      }),
    );
    await database.close();
  }
  report('node: 65,000 messages written in batches of 500', median(layer), median(plain));
}

async function reading() {
  const path = join(folder, 'layer-0.db');
  const database = openMessages(path, openLibsqlDriver);
  await database.open();
  const connection = new Libsql(path);
  const query = connection.prepare('select * from messages where group_id = ? order by message_id desc limit 50');
  const plain: number[] = [];
  const layer: number[] = [];
  // Each group is read twice: rounds 0 and 500 both ask for `group-0`. A group holds 130 messages,
  // so the limit of 50 is filled each time.
  for (let i = 0; i < GROUPS * 2; i++) {
    const group = i % GROUPS;
    plain.push(await timed(() => query.all([`group-${group}`])));
    layer.push(await timed(() => newest(database, group).fetch()));
  }
  connection.close();
  await database.close();
  report("node: a group's newest 50 read, median", median(layer), median(plain));
  report("node: a group's newest 50 read, 95th percentile", percentile(layer, 0.95), percentile(plain, 0.95));
}

async function arriving() {
  const database = openMessages(join(folder, 'layer-0.db'), openLibsqlDriver);
  // These watch groups 1 to 50, while the writes below go to `group-0` alone, so their results
  // stay the same throughout.
  const others = Array.from({ length: 50 }, (_, i) =>
    newest(database, i + 1)
      .observe()
      .subscribe(),
  );
  // The subscription calls whatever `arrived` holds at that moment, so each round can put in its
  // own resolver without subscribing anew. Until then, notices do nothing.
  let arrived = () => {};
  const live = newest(database, 0)
    .observe()
    .subscribe(() => arrived());
  await newest(database, 0).fetch();
  const arrivals: number[] = [];
  for (let i = 0; i < 500; i++) {
    arrivals.push(
      await timed(async () => {
        // The promise has to exist before the write: a notice that came before `write` resolved
        // would otherwise be missed, and the wait could hang.
        const arrival = new Promise<void>(resolve => (arrived = resolve));
        // Stored ids run from 1 to 130 within a group, so each new message sorts first and enters
        // the newest 50 that the live query returns.
        await database.write(create(messages, { group_id: 'group-0', message_id: 1_000_000 + i }));
        await arrival;
      }),
    );
  }
  for (const subscription of [live, ...others]) subscription.unsubscribe();
  await database.close();
  report('node: a write reaches a live query beside 50 others, median', median(arrivals));
  report('node: a write reaches a live query beside 50 others, 95th percentile', percentile(arrivals, 0.95));
}

try {
  await writing();
  await reading();
  await arriving();
} finally {
  rmSync(folder, { recursive: true });
}
