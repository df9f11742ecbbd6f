import { deleteDatabaseAsync, openDatabaseAsync, type SQLiteStatement } from 'expo-sqlite';
import { typed } from './problems';
import type { DatabaseDriver, OpenOptions, SqlValue } from './types';

/** Size of the prepared-statement cache. */
const STATEMENTS = 200;
/** Rows per insert statement. Each statement costs a round trip to another thread. */
const ROWS_AT_ONCE = 64;

/** The expo-sqlite driver. It uses the async API so that queries don't block rendering. */
export async function openExpoDriver(
  fileName: string,
  settings: string,
  { anew }: OpenOptions = {},
): Promise<DatabaseDriver> {
  if (anew) await deleteDatabaseAsync(fileName);
  const connection = await openDatabaseAsync(fileName);
  try {
    await connection.execAsync(settings);
  } catch (error) {
    // The library would give this connection to the next who opens the file.
    await connection.closeAsync().catch(() => undefined);
    throw error;
  }
  const statements = new Map<string, SQLiteStatement>();

  async function withStatement<T>(sql: string, work: (statement: SQLiteStatement) => Promise<T>): Promise<T> {
    const statement = statements.get(sql) ?? (await connection.prepareAsync(sql));
    // Deleted and re-inserted on each use, which keeps the map in least-recently-used order.
    statements.delete(sql);
    try {
      const result = await work(statement);
      statements.set(sql, statement);
      return result;
    } catch (error) {
      // Discard a failed statement: it would report the same error on its next use.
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
          // Chunk sizes are powers of two, so any row count needs few statements and few distinct ones to prepare.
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
