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

/** Rows come as bare values: the driver takes twice as long to name them. */
interface Prepared {
  statement: Libsql.Statement;
  columns: string[];
}

function named<T>(columns: string[], values: Value[]): T {
  const row: Row = {};
  for (const [i, column] of columns.entries()) row[column] = values[i]!;
  return row as T;
}

/** Milliseconds that a call waits while another program writes into the database. Everybody else waits with it. */
export const LOCK_WAIT = 5000;

/** One SQLite file. Every call is done when it returns, so a transaction is an ordinary function. */
export class Database {
  private readonly file: Libsql.Database;
  private readonly statements = new Map<string, Prepared>();
  private depth = 0;

  constructor(path: string, schema: string) {
    this.file = new Libsql(path, { timeout: LOCK_WAIT });
    // FULL: what people are told is written outlasts a power cut.
    if (path !== ':memory:') this.file.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;');
    this.file.exec('PRAGMA foreign_keys = ON;');
    this.file.exec(schema);
  }

  all<T = Row>(sql: string, ...values: unknown[]): T[] {
    const { statement, columns } = this.prepared(sql);
    return statement.all(values.map(bindable)).map(row => named<T>(columns, row as Value[]));
  }

  /** The first row. */
  one<T = Row>(sql: string, ...values: unknown[]): T | undefined {
    const { statement, columns } = this.prepared(sql);
    const row = statement.get(values.map(bindable)) as Value[] | undefined;
    return row && named<T>(columns, row);
  }

  /**
   * The number of rows that changed. Always in a transaction: the driver leaves a statement open that meets a lock by
   * itself, and no later transaction could be committed.
   */
  run(sql: string, ...values: unknown[]): number {
    return this.transaction(() => this.prepared(sql).statement.run(values.map(bindable)).changes);
  }

  /** How many rows have changed since the start. */
  changes(): number {
    return this.one<{ changes: number }>('SELECT total_changes() AS changes')!.changes;
  }

  /**
   * Adds a row, or replaces the given columns of the one with the same key. What is already so isn't written, so a call
   * that mostly reads needs no room on the disk. Column names come from code, never from outside.
   */
  put(table: string, row: Record<string, unknown>, key?: string): void {
    const columns = Object.keys(row);
    const marks = columns.map(() => '?').join(', ');
    const news = columns.map(column => `excluded.${column}`);
    const update = key
      ? ` ON CONFLICT (${key}) DO UPDATE SET ${columns.map((column, i) => `${column} = ${news[i]}`).join(', ')}
           WHERE (${columns.join(', ')}) IS NOT (${news.join(', ')})`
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

  /**
   * All or nothing. One inside another is part of the outer one. It waits for the lock before it reads anything, since
   * SQLite doesn't wait for one that is wanted halfway.
   */
  transaction<T>(work: () => T): T {
    if (this.depth > 0) return work();
    this.file.exec('BEGIN IMMEDIATE');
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

  /**
   * Reads another file, whose tables are there as `attached.<name>`. The driver closes a file that it has opened itself
   * only when it tidies its memory, and until then Windows refuses to rename it.
   */
  readAttached<T>(path: string, read: () => T): T {
    this.file.prepare('ATTACH ? AS attached').run([path]);
    try {
      return read();
    } finally {
      this.file.exec('DETACH attached');
    }
  }

  close(): void {
    this.statements.clear();
    try {
      this.file.exec('PRAGMA wal_checkpoint(TRUNCATE)');
    } catch {
      // On a full disk, what is written stays in the log beside the file, where the next start finds it.
    }
    this.file.close();
  }

  private prepared(sql: string): Prepared {
    let prepared = this.statements.get(sql);
    if (!prepared) {
      const statement = this.file.prepare(sql);
      const columns = statement.reader ? statement.raw().columns() : [];
      prepared = { statement, columns: columns.map(({ name }) => name) };
      this.statements.set(sql, prepared);
    }
    return prepared;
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
