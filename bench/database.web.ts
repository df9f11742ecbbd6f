import { eq } from 'drizzle-orm';
import type { OpenDatabase } from '@/core/platform/database/types';
import { sortBy, take } from '@/core/storage/database/clauses';
import { update, upsert } from '@/core/storage/database/operations';
import { inBatches, messageRecords, messages, openMessages, percentile, timed } from './databaseMessages';

export interface Figure {
  name: string;
  ms: number;
  ratio?: number;
}

/**
 * Measures the database in a browser: `await benchDatabase(openDatabase)` from a page of the app's own build. It
 * leaves no rows behind.
 */
export async function benchDatabase(openDriver: OpenDatabase): Promise<Figure[]> {
  const database = openMessages('bench', openDriver);
  const newest = (group: number) =>
    database.query(messages, eq(messages.group_id, `group-${group}`), sortBy(messages.message_id, 'desc'), take(50));
  await database.open();
  await database.reset();

  const batches = inBatches(messageRecords(10_000, 100), 500);
  const stored = await timed(async () => {
    for (const batch of batches) await database.write(upsert(messages, batch));
  });
  const reads: number[] = [];
  for (let group = 0; group < 100; group++) reads.push(await timed(() => newest(group).fetch()));

  const arrivals: number[] = [];
  let arrived = () => {};
  const live = newest(0).observe().subscribe(() => arrived());
  await newest(0).fetch();
  const [first] = await newest(0).fetch();
  for (let i = 0; i < 100; i++) {
    arrivals.push(
      await timed(async () => {
        const arrival = new Promise<void>(resolve => (arrived = resolve));
        await database.write(update(messages, first!.id, message => void (message.pending_id = i)));
        await arrival;
      }),
    );
  }
  live.unsubscribe();
  await database.reset();
  await database.close();
  return [
    { name: 'browser: 10,000 messages stored in batches of 500', ms: stored },
    { name: "browser: a group's newest 50 read, 95th percentile", ms: percentile(reads, 0.95) },
    { name: 'browser: a write reaches a live query, 95th percentile', ms: percentile(arrivals, 0.95) },
  ];
}
