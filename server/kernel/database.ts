import Libsql from 'libsql';

type Value = string | number | null;
export type Row = Record<string, Value>;

/**
 * The driver takes the whole process down when it is handed a boolean or an object, and outside data reaches it here.
 */
function bindable(value: unknown): Value {
  if (value === undefined || value === null) return null;
  if (typeof value === 'string' || typeof value === 'number') return value;
  if (typeof value === 'boolean') return value ? 1 : 0;
  throw new TypeError(`A ${typeof value} can't be stored as it is`);
}

/** One SQLite file. Every call is done when it returns, so a transaction is an ordinary function. */
export class Database {
  private readonly file: Libsql.Database;
  private readonly statements = new Map<string, Libsql.Statement>();
  private depth = 0;

  constructor(path: string, schema: string) {
    this.file = new Libsql(path);
    if (path !== ':memory:') this.file.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;');
    this.file.exec('PRAGMA foreign_keys = ON;');
    this.file.exec(schema);
  }

  all<T = Row>(sql: string, ...values: unknown[]): T[] {
    return this.prepared(sql).all(values.map(bindable)) as T[];
  }

  one<T = Row>(sql: string, ...values: unknown[]): T | undefined {
    return this.all<T>(sql, ...values)[0];
  }

  /** The number of rows that changed. */
  run(sql: string, ...values: unknown[]): number {
    return this.prepared(sql).run(values.map(bindable)).changes;
  }

  /** Adds a row, or replaces the given columns of the one with the same key. Column names come from code, never from outside. */
  put(table: string, row: Record<string, unknown>, key?: string): void {
    const columns = Object.keys(row);
    const marks = columns.map(() => '?').join(', ');
    const update = key
      ? ` ON CONFLICT (${key}) DO UPDATE SET ${columns.map(column => `${column} = excluded.${column}`).join(', ')}`
      : '';
    this.run(`INSERT INTO ${table} (${columns.join(', ')}) VALUES (${marks})${update}`, ...Object.values(row));
  }

  /** Changes the given columns of the rows that the condition names. */
  update(table: string, change: Record<string, unknown>, where: string, ...values: unknown[]): number {
    const columns = Object.keys(change);
    if (columns.length === 0) return 0;
    const set = columns.map(column => `${column} = ?`).join(', ');
    return this.run(`UPDATE ${table} SET ${set} WHERE ${where}`, ...Object.values(change), ...values);
  }

  /** All or nothing. One inside another is part of the outer one. */
  transaction<T>(work: () => T): T {
    if (this.depth > 0) return work();
    this.file.exec('BEGIN');
    this.depth += 1;
    try {
      const result = work();
      this.file.exec('COMMIT');
      return result;
    } catch (error) {
      // After a full disk SQLite has rolled back by itself, and asking again would hide the cause.
      if (this.file.inTransaction) this.file.exec('ROLLBACK');
      throw error;
    } finally {
      this.depth -= 1;
    }
  }

  close(): void {
    this.statements.clear();
    this.file.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    this.file.close();
  }

  private prepared(sql: string): Libsql.Statement {
    let statement = this.statements.get(sql);
    if (!statement) {
      statement = this.file.prepare(sql);
      this.statements.set(sql, statement);
    }
    return statement;
  }
}

export const asJson = (value: unknown): string => JSON.stringify(value ?? null);

/** What was stored with `asJson`. */
export const fromJson = <T>(text: Value | undefined, otherwise: T): T => {
  if (typeof text !== 'string' || text === '') return otherwise;
  return (JSON.parse(text) as T | null) ?? otherwise;
};

/**
 * For a condition "is one of": the list travels as one value, so its length neither makes a new statement nor meets
 * the limit of values in one.
 */
export const ANY_OF = '(SELECT value FROM json_each(?))';

export function groupBy<Item, Key>(items: Iterable<Item>, keyOf: (item: Item) => Key): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const [key, known] = [keyOf(item), groups.get(keyOf(item))];
    if (known) known.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}
