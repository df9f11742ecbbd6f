export type SqlValue = string | number | null;

/** An open database connection. The caller must keep other calls from overlapping with a transaction. */
export interface DatabaseDriver {
  /** Runs statements that take no parameters and return no rows. */
  execute(sql: string): Promise<void>;
  /** The rows of a query, each a list of values in the order of its columns. */
  read(sql: string, values?: readonly SqlValue[]): Promise<SqlValue[][]>;
  /** Writes many rows with a prepared statement, in as few round trips as the platform allows. */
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
  /** Delete the database's files first, since they are damaged. */
  anew?: boolean;
  /** Take the database over from another tab of the browser, which then reloads. */
  takeOver?: boolean;
  /** Called when another tab takes the database over. The takeover waits until it resolves. */
  finishWrites?: () => Promise<void>;
  /** Called each minute where a browser may delete the database's files while nobody uses them. */
  lookAfterFiles?: () => Promise<void>;
}

export type OpenDatabase = (name: string, options?: OpenOptions) => Promise<DatabaseDriver>;

export type DatabaseProblem =
  /** No room is left on the device. */
  | 'full'
  /** The files can't be read or written. They may be gone, or opening the database again may help. */
  | 'unreadable'
  /** The files are there, but what they hold is not a database, or only in part. */
  | 'damaged'
  /** Another program holds the file. */
  | 'locked'
  /** Another tab of the browser has the database open; opening with `takeOver` gets it. */
  | 'openElsewhere'
  /** The browser is too old, or refuses files in a private window. */
  | 'noFiles'
  /** The page came by plain HTTP from another computer: no browser gives it files. */
  | 'notSecure'
  /** The column or the driver rejected a value, or the id is a duplicate. */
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
