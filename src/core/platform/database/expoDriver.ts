import { openDatabaseAsync, type SQLiteStatement } from 'expo-sqlite';
import { typed } from './problems';
import type { DatabaseDriver, SqlValue } from './types';

/** Compiled statements that are kept. */
const STATEMENTS = 200;
/** Rows that one statement stores: every statement is a way to another thread and back. */
const ROWS_AT_ONCE = 64;

/** The driver over expo-sqlite, by its asynchronous calls: they leave the screen free to draw. */
export async function openExpoDriver(fileName: string, settings: string): Promise<DatabaseDriver> {
  const connection = await openDatabaseAsync(fileName);
  await connection.execAsync(settings);
  const statements = new Map<string, SQLiteStatement>();

  async function compile(sql: string) {
    let statement = statements.get(sql);
    if (!statement) {
      if (statements.size >= STATEMENTS) {
        for (const old of statements.values()) await old.finalizeAsync();
        statements.clear();
      }
      statement = await connection.prepareAsync(sql);
      statements.set(sql, statement);
    }
    return statement;
  }

  return {
    execute: sql => typed(() => connection.execAsync(sql)),
    read: (sql, values = []) =>
      typed(async () => {
        const statement = await compile(sql);
        const result = await statement.executeForRawResultAsync<Record<string, SqlValue>>([...values]);
        return result.getAllAsync();
      }),
    store: ({ head, width, tail }, rows) =>
      typed(async () => {
        const row = `(${Array(width).fill('?').join(', ')})`;
        for (let at = 0, size; at < rows.length; at += size) {
          // Powers of two: any number of rows takes few statements, and few different ones are compiled.
          size = Math.min(ROWS_AT_ONCE, 2 ** Math.floor(Math.log2(rows.length - at)));
          const statement = await compile(head + Array(size).fill(row).join(', ') + tail);
          await statement.executeAsync(rows.slice(at, at + size).flat());
        }
      }),
    close: () => typed(() => connection.closeAsync()),
  };
}
