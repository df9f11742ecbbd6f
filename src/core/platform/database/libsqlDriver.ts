import { rmSync } from 'node:fs';
import Database from 'libsql';
import { typed } from './problems';
import { COMMON_SETTINGS } from './settings';
import { DatabaseError, type OpenDatabase, type SqlValue } from './types';

/** Size of the prepared-statement cache. */
const STATEMENTS = 200;

/** A name with a slash is a file path. Any other name opens a new, empty in-memory database. */
export const openLibsqlDriver: OpenDatabase = (name, { anew } = {}) =>
  typed(() => {
    if (anew) rmSync(name, { force: true });
    const connection = new Database(/[\\/]/.test(name) ? name : ':memory:', { timeout: 500 });
    connection.exec(COMMON_SETTINGS);
    const statements = new Map<string, Database.Statement>();
    const compile = (sql: string) => {
      let statement = statements.get(sql);
      if (!statement) {
        if (statements.size >= STATEMENTS) statements.clear();
        statements.set(sql, (statement = connection.prepare(sql)));
      }
      return statement;
    };
    return {
      execute: sql => typed(() => void connection.exec(sql)),
      read: (sql, values = []) => typed(() => compile(sql).raw().all(checked(values)) as SqlValue[][]),
      store: ({ head, width, tail }, rows) =>
        typed(() => {
          const statement = compile(`${head}(${Array(width).fill('?').join(', ')})${tail}`);
          for (const row of rows) statement.run(checked(row));
        }),
      close: () => typed(() => void connection.close()),
    };
  });

/** libsql crashes the whole process on a value of an unsupported type. */
function checked(values: readonly SqlValue[]) {
  for (const value of values) {
    if (typeof value !== 'string' && typeof value !== 'number' && value !== null) {
      throw new DatabaseError('wrongValue', `A ${typeof value} can't be stored`);
    }
  }
  return values;
}
