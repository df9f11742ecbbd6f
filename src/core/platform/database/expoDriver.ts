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

  async function withStatement<T>(sql: string, work: (statement: SQLiteStatement) => Promise<T>): Promise<T> {
    const statement = statements.get(sql) ?? (await connection.prepareAsync(sql));
    // Set anew after each use, so that the first is the one that was unused for longest.
    statements.delete(sql);
    try {
      const result = await work(statement);
      statements.set(sql, statement);
      return result;
    } catch (error) {
      // A statement that has failed would report that failure again at its next use.
      await statement.finalizeAsync().catch(() => undefined);
      throw error;
    } finally {
      const [oldest] = statements;
      if (oldest && statements.size > STATEMENTS) {
        statements.delete(oldest[0]);
        await oldest[1].finalizeAsync();
      }
    }
  }

  return {
    execute: sql => typed(() => connection.execAsync(sql)),
    read: (sql, values = []) =>
      typed(() =>
        withStatement(sql, async statement => {
          const result = await statement.executeForRawResultAsync<Record<string, SqlValue>>([...values]);
          return result.getAllAsync();
        }),
      ),
    store: ({ head, width, tail }, rows) =>
      typed(async () => {
        const row = `(${Array(width).fill('?').join(', ')})`;
        for (let at = 0, size; at < rows.length; at += size) {
          // Powers of two: few statements for any number of rows, and few different ones to compile.
          size = Math.min(ROWS_AT_ONCE, 2 ** Math.floor(Math.log2(rows.length - at)));
          const values = rows.slice(at, at + size).flat();
          await withStatement(head + Array(size).fill(row).join(', ') + tail, statement =>
            statement.executeAsync(values),
          );
        }
      }),
    close: () => typed(() => connection.closeAsync()),
  };
}
