export type SqlValue = string | number | null;

/** An open database file. Its owner sees to it that no two calls overlap in a transaction. */
export interface DatabaseDriver {
  /** Runs statements that take no values and give no rows. */
  execute(sql: string): Promise<void>;
  /** The rows of a query, each a list of values in the order of its columns. */
  read(sql: string, values?: readonly SqlValue[]): Promise<SqlValue[][]>;
  /** Stores many rows with one compiled statement, in as few steps as the platform allows. */
  store(statement: StoreStatement, rows: readonly SqlValue[][]): Promise<void>;
  close(): Promise<void>;
}

/** An insert whose list of values can be repeated: `head (?, ?), (?, ?) tail`. */
export interface StoreStatement {
  head: string;
  width: number;
  tail: string;
}

export interface OpenOptions {
  /** Take the database over from another tab of the browser, which then loads itself anew. */
  takeOver?: boolean;
}

export type OpenDatabase = (name: string, options?: OpenOptions) => Promise<DatabaseDriver>;

export type DatabaseProblem =
  /** No room is left on the device. */
  | 'full'
  /** Another program holds the file. */
  | 'locked'
  /** Another tab of the browser has the database open; opening with `takeOver` gets it. */
  | 'openElsewhere'
  /** A value that the column or the driver refuses, or a second row under one id. */
  | 'wrongValue'
  /** The file was written by a newer version of the app. */
  | 'newerVersion'
  | 'notFound'
  | 'failed';

export class DatabaseError extends Error {
  constructor(
    readonly problem: DatabaseProblem,
    message: string,
  ) {
    super(message);
    this.name = 'DatabaseError';
  }
}
