import type { OpenDatabase } from '@/core/platform/database/types';
import { defineTable, number, text } from '@/core/storage/database/columns';
import { createDatabase, type Database } from '@/core/storage/database/createDatabase';
import { upsert, type Operation } from '@/core/storage/database/operations';

/*
 * A database for tests that disturb its writer. Each round is one batch that gives all rows the round's number, so rows
 * of two rounds are half a batch.
 */

export const marks = defineTable('marks', { round: number().notNull(), filling: text() });

export const MARKS = 2000;

export const openMarks = (name: string, openDriver: OpenDatabase) =>
  createDatabase({ name, openDriver, newId: String, schema: { version: 1, tables: [marks] } });

/** More than the engine's cache holds: outside a browser, a part of it is in the files before it is committed. */
export function batchOf(round: number, rowSize = 5000): Operation {
  const filling = String(round % 10).repeat(rowSize);
  return upsert(
    marks,
    Array.from({ length: MARKS }, (_, i) => ({ id: `mark-${i}`, round, filling })),
  );
}

/**
 * Writes round after round until it is killed. It says "stored 1", "stored 2" ..., and "halted" when it has written the
 * round `haltIn` and would commit next, which it never does.
 */
export async function writeRounds(database: Database, say: (word: string) => void, haltIn?: number): Promise<never> {
  const halt: Operation = () => new Promise(() => say('halted'));
  for (let round = 1; ; round++) {
    await database.write(batchOf(round), ...(round === haltIn ? [halt] : []));
    say(`stored ${round}`);
  }
}

/** How many rows there are, and of which rounds. */
export async function readRounds(database: Database) {
  const rows = await database.query(marks).fetch();
  const rounds = rows.flatMap(({ round, filling }) => (filling?.endsWith(String(round % 10)) ? [round] : [round, -1]));
  return { rows: rows.length, rounds: [...new Set(rounds)] };
}
