/*
 * Gives the database benchmarks the same messages, schema and clock, so that their figures rest on
 * equal work. The records depend only on their index, which makes each run store the same data.
 * They are cut into batches for writing, each piece of work is timed by itself, and the collected
 * times are boiled down to a percentile.
 */
import type { OpenDatabase } from '@/core/platform/database/types';
import { createDatabase } from '@/core/storage/database/createDatabase';
import { messageSchema } from '@/core/storage/tables/messages';

/** Message records as a server sends them, with their search texts, spread evenly over groups. */
export const messageRecords = (count: number, groups: number) =>
  Array.from({ length: count }, (_, i) => ({
    id: `0b5c9a52-7d1e-4c55-8a3e-${String(i).padStart(12, '0')}`,
    message_id: Math.floor(i / groups) + 1,
    group_id: `group-${i % groups}`,
    creator_id: `user-${i % 97}`,
    type: 'TEXT',
    content: { message: `Shall we meet at seven, or is half past ${i % 12} better for you?`, quoteId: null },
    search_origin_message: `shall we meet at seven, or is half past ${i % 12} better for you?`,
    mentions: [],
    created_at: new Date(1_700_000_000_000 + i * 1000).toISOString(),
    delivered_at: new Date(1_700_000_000_000 + i * 1000).toISOString(),
    updated_at: 1_700_000_000_000 + i * 1000,
    state: 'SENT',
    reactions: { reactions: { LIKE: [`user-${i % 89}`] }, last_react: {} },
    is_edited: false,
    is_recalled: false,
  }));

export const openMessages = (name: string, openDriver: OpenDatabase) =>
  createDatabase({
    name,
    openDriver,
    newId: () => crypto.randomUUID(),
    schema: { version: 1, tables: [messageSchema] },
  });

/**
 * 1,050 items in batches of 500 give 500, 500 and 50, and an empty list gives no batches. `size`
 * must be above zero.
 */
export function inBatches<T>(list: readonly T[], size: number): T[][] {
  return Array.from({ length: Math.ceil(list.length / size) }, (_, i) => list.slice(i * size, (i + 1) * size));
}

/**
 * Sorts a copy, so the caller's list keeps its order. 100 times at a share of 0.95 give index 95,
 * and the cap keeps a share of 1 on the last entry. An empty list gives undefined, despite the
 * type.
 */
export const percentile = (times: readonly number[], share: number) =>
  [...times].sort((a, b) => a - b)[Math.min(times.length - 1, Math.floor(times.length * share))]!;

/**
 * Takes synchronous work as well as promises, since `await` accepts both. A failure goes on to the
 * caller and leaves no time.
 */
export async function timed(work: () => unknown): Promise<number> {
  const start = performance.now();
  await work();
  return performance.now() - start;
}
