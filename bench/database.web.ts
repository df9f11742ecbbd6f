/*
 * Times storing, reading and live updates, through the database layer and, for the first two, also
 * through the driver beneath it, and returns the figures to the caller. A wrapper around
 * `openDriver` keeps hold of the driver that the layer gets, so both sides work on one open
 * database. An untimed first store warms things up, and a reset precedes each timed one. The rows
 * of the last store then serve the reads and the live query.
 */
import { eq } from 'drizzle-orm';
import type { DatabaseDriver, OpenDatabase } from '@/core/platform/database/types';
import { sortBy, take } from '@/core/storage/database/clauses';
import { update, upsert } from '@/core/storage/database/operations';
import { codecOf } from '@/core/storage/database/tableCodec';
import { messageSchema as messages } from '@/core/storage/tables/messages';
import { inBatches, messageRecords, openMessages, percentile, timed } from './databaseMessages';

export interface Figure {
  name: string;
  ms: number;
  /** Times the driver's own time for the same work. */
  ratio?: number;
}

/**
 * 10,000 records over 100 groups make 100 messages each, enough to fill a read of 50.
 */
const GROUPS = 100;

/**
 * Measures the database in a browser: `await benchDatabase(openDatabase)`, from a page of the app's own build.
 * A private window keeps its files behind another process and is several times slower.
 */
export async function benchDatabase(openDriver: OpenDatabase): Promise<Figure[]> {
  let driver: DatabaseDriver | undefined;
  const database = openMessages('bench', async (...options) => (driver = await openDriver(...options)));
  await database.open();
  // `driver` is undefined until the opener above has run, so this line must stay after `open`. It
  // is read once, so the later plain calls count on a reset keeping the same driver.
  const plain = driver!;
  const codec = codecOf(messages);
  const newest = (group: number) =>
    database.query(messages, eq(messages.group_id, `group-${group}`), sortBy(messages.message_id, 'desc'), take(50));

  const records = messageRecords(10_000, GROUPS);
  // Encoded ahead of the clock, so the plain figure covers the driver's work alone.
  const rows = records.map(record => codec.values({ ...codec.blank.row, ...record } as never));
  // Not measured: whichever came first would pay for compiling the engine and its statements.
  for (const batch of inBatches(records, 500)) await database.write(upsert(messages, batch));
  // The warm-up and both timed stores use the same ids. With a reset before each, neither timed
  // store meets rows left by the one before.
  await database.reset();
  const storedPlainly = await timed(async () => {
    for (const batch of inBatches(rows, 500)) {
      await plain.execute('begin');
      await plain.store(codec.insert, batch);
      await plain.execute('commit');
    }
  });
  await database.reset();
  const stored = await timed(async () => {
    for (const batch of inBatches(records, 500)) await database.write(upsert(messages, batch));
  });

  const reads: number[] = [];
  const plainReads: number[] = [];
  for (let group = 0; group < GROUPS; group++) {
    // The driver gets the statement and values that the layer built, so there is no second,
    // handwritten query to keep in step.
    const { statement, values } = newest(group);
    plainReads.push(await timed(() => plain.read(statement, values)));
    reads.push(await timed(() => newest(group).fetch()));
  }

  const arrivals: number[] = [];
  let arrived = () => {};
  const live = newest(0)
    .observe()
    .subscribe(() => arrived());
  // The row to change comes from the live query's own result, so each update touches something
  // that it shows.
  const [first] = await newest(0).fetch();
  for (let i = 0; i < 100; i++) {
    // Set up before the write, so a notice that comes early still finds its resolver.
    const arrival = new Promise<void>(resolve => (arrived = resolve));
    arrivals.push(
      await timed(async () => {
        // The number differs in each round, so no update repeats the value of the one before.
        // `void` keeps the assignment's value from being returned.
        await database.write(update(messages, first!.id, message => void (message.pending_id = i)));
        await arrival;
      }),
    );
  }
  live.unsubscribe();
  await database.reset();
  await database.close();

  return [
    figure('10,000 messages stored in batches of 500', stored, storedPlainly),
    figure("a group's newest 50 read, 95th percentile", percentile(reads, 0.95), percentile(plainReads, 0.95)),
    figure('a write reaches a live query, 95th percentile', percentile(arrivals, 0.95)),
  ];
}

const figure = (name: string, ms: number, yardstick?: number): Figure => ({
  name,
  ms: Math.round(ms * 100) / 100,
  ...(yardstick && { ratio: Math.round((ms / yardstick) * 100) / 100 }),
});
