import { eq, getTableColumns, getTableName } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/internal/operators/map';
import { takeWhile } from 'rxjs/internal/operators/takeWhile';
import {
  DatabaseError,
  type DatabaseDriver,
  type OpenDatabase,
  type OpenOptions,
  type SqlValue,
} from '@/core/platform/database/types';
import { withRoom } from '@/core/platform/room';
import type { Clause } from './clauses';
import type { Row } from './columns';
import { LiveQueries } from './liveQueries';
import { inTransaction, prepareSchema, type Schema } from './migrations';
import type { Operation } from './operations';
import { Query, type QuerySource } from './query';
import { RowMemory } from './rowMemory';
import { codecOf, type TableCodec } from './tableCodec';
import { Transaction } from './transaction';
import { Turns } from './turns';
import { UnsentRows } from './unsentRows';

export interface DatabaseOptions {
  name: string;
  openDriver: OpenDatabase;
  /** Makes the id of a row that is created without one. */
  newId: () => string;
  schema?: Schema;
  /** Called before the first access to a database that didn't exist. */
  onCreated?: () => void;
  /** Called after `onCreated` if the new database replaces one whose files were lost while the app was running. */
  onReplaced?: () => void;
  /** Called when the files are damaged. Says whether to begin new ones, which then have to be filled. */
  onDamaged?: () => boolean;
  /** Keeps what was rescued from damaged files until new ones hold it, also if the app ends in between. */
  rescued?: { save: (rescued?: Rescued) => void; read: () => Rescued | null | undefined };
}

/** The unsent rows by table, as a schema of this version stores them. */
export interface Rescued {
  version: number;
  owner: number;
  tables: Record<string, SqlValue[][]>;
}

/** The owner of an empty database. */
export const NOBODY = 1;

const problemOf = (error: unknown) => (error instanceof DatabaseError ? error.problem : undefined);
const readOwner = async (driver: DatabaseDriver) => Number((await driver.read('pragma application_id'))[0]![0]);

export class Database implements QuerySource {
  private schema?: Schema;
  private opening?: Promise<DatabaseDriver>;
  private readonly turns = new Turns();
  private readonly live = new LiveQueries();
  private readonly memory = new RowMemory();
  private unsent = new UnsentRows();
  private wasOpen = false;
  /** A number that stands in the file and says whose rows it holds. It is 0 if an earlier version has left them. */
  owner = NOBODY;

  constructor(private readonly options: DatabaseOptions) {
    this.schema = options.schema;
  }

  /** Sets the schema. Call it once, before the first access. */
  define(schema: Schema) {
    this.schema = schema;
  }

  /** Opens the database early, or retries after a failure. Optional: any access opens it on demand. */
  async open(options?: OpenOptions): Promise<void> {
    await this.driver(options);
  }

  private driver(options?: OpenOptions): Promise<DatabaseDriver> {
    const startAnewIfDamaged = (error: unknown) => {
      if (!this.isToBeginAnew(error)) throw error;
      return this.startAnew(options);
    };
    return this.opening ?? this.keep(this.start(options).catch(startAnewIfDamaged));
  }

  private keep(opening: Promise<DatabaseDriver>) {
    this.opening = opening.catch((error: unknown) => {
      this.opening = undefined;
      console.debug(`CheckDB: the database did not open. ${String(error)}`);
      throw error;
    });
    return this.opening;
  }

  private async start(options?: OpenOptions): Promise<DatabaseDriver> {
    if (!this.schema) throw new DatabaseError('failed', 'The database has no schema yet');
    const driver = await this.openDriver(options);
    try {
      const isNew = await prepareSchema(driver, this.schema, () => this.fill(driver));
      this.options.rescued?.save(undefined);
      if (isNew && this.wasOpen) this.options.onReplaced?.();
      this.owner = await readOwner(driver);
      this.wasOpen = true;
      return driver;
    } catch (error) {
      await driver.close().catch(() => undefined);
      throw error;
    }
  }

  private openDriver(options?: OpenOptions) {
    const finishWrites = () => this.turns.write(async () => {});
    const lookAfterFiles = () => this.turns.read(() => this.use(driver => driver.execute('pragma user_version')));
    return this.options.openDriver(this.options.name, { ...options, finishWrites, lookAfterFiles });
  }

  private async fill(driver: DatabaseDriver) {
    this.options.onCreated?.();
    const rescued = this.options.rescued?.read();
    if (rescued && rescued.version === this.schema?.version) {
      this.owner = rescued.owner;
      for (const [name, rows] of Object.entries(rescued.tables)) {
        for (const values of rows) this.unsent.note(codecOf(this.table(name)), values);
      }
    }
    await driver.execute(`pragma application_id = ${this.owner}`);
    for (const [codec, rows] of this.unsent.byTable()) await driver.store(codec.insert, rows);
  }

  private isToBeginAnew(error: unknown) {
    return problemOf(error) === 'damaged' && !!this.options.onDamaged?.();
  }

  /** Begins new files in the place of damaged ones, with what can still be read of the unsent rows. */
  private async startAnew(options?: OpenOptions): Promise<DatabaseDriver> {
    const damaged = await this.openDriver(options).catch(() => undefined);
    if (damaged) {
      for (const table of this.schema?.tables ?? []) await this.unsent.rescue(damaged, codecOf(table));
      this.owner = await readOwner(damaged).catch(() => this.owner);
      await damaged.close().catch(() => undefined);
    }
    const tables = this.unsent.byTable().map(([{ table }, rows]) => [getTableName(table), rows]);
    const { version } = this.schema!;
    this.options.rescued?.save({ version, owner: this.owner, tables: Object.fromEntries(tables) });
    return this.start({ ...options, anew: true });
  }

  /**
   * Runs `work` in the current turn. If the files can't be read or written, it runs again on a newly opened database,
   * which is empty if the files are gone or damaged. Live queries keep their rows until something is stored that concerns them.
   */
  private async use<T>(work: (driver: DatabaseDriver) => Promise<T>): Promise<T> {
    const driver = await this.driver();
    try {
      return await work(driver);
    } catch (error) {
      const isDamaged = this.isToBeginAnew(error);
      if (!isDamaged && problemOf(error) !== 'unreadable') throw error;
      console.debug(`CheckDB: the database is opened again. ${String(error)}`);
      await driver.close().catch(() => undefined);
      this.opening = undefined;
      return work(await (isDamaged ? this.keep(this.startAnew()) : this.driver()));
    }
  }

  /** Moves the write-ahead log into the database file. Every opening has to read all that is left in the log. */
  checkpoint(): Promise<void> {
    return this.turns.write(() => this.use(driver => driver.execute('pragma wal_checkpoint(truncate)')));
  }

  table(name: string): SQLiteTable {
    const table = this.schema?.tables.find(candidate => codecOf(candidate).name === `"${name}"`);
    if (!table) throw new DatabaseError('notFound', `There is no table ${name}`);
    return table;
  }

  query<T extends SQLiteTable>(table: T, ...clauses: Clause[]): Query<T> {
    return new Query(this, table, clauses);
  }

  fetch<T extends SQLiteTable>(query: Query<T>, onStart?: () => void): Promise<Row<T>[]> {
    return this.turns.read(async () => {
      onStart?.();
      const codec = codecOf(query.schema);
      const rows = await this.use(driver => driver.read(query.statement, query.values));
      return rows.map(values => {
        this.unsent.note(codec as unknown as TableCodec, values);
        return this.memory.read(codec, values).row;
      });
    });
  }

  observe<T extends SQLiteTable>(query: Query<T>): Observable<readonly Row<T>[]> {
    return this.live.observe(query, onStart => this.fetch(query, onStart));
  }

  /** The row with this id; fails when there is none. */
  async find<T extends SQLiteTable>(table: T, id: string): Promise<Row<T>> {
    return existing(await this.row(table, id).fetch());
  }

  /** Emits the row now and after every change. Errors if it doesn't exist, completes when it is deleted. */
  observeRow<T extends SQLiteTable>(table: T, id: string): Observable<Row<T>> {
    return this.row(table, id)
      .observe()
      .pipe(
        takeWhile((rows, i) => i === 0 || rows.length > 0),
        map(existing),
      );
  }

  private row<T extends SQLiteTable>(table: T, id: string) {
    return this.query(table, eq(getTableColumns<SQLiteTable>(table).id!, id));
  }

  /** Runs a batch of operations in one transaction. Batches are written one at a time, in call order. */
  write(...operations: Operation[]): Promise<void> {
    const commit = async () => {
      const transaction = await this.use(driver => this.commit(driver, operations));
      this.live.committed(transaction.changes);
    };
    return this.turns.write(commit, withRoom);
  }

  private async commit(driver: DatabaseDriver, operations: readonly Operation[]) {
    const unsent = this.unsent.copy();
    const transaction = new Transaction(driver, this.memory, unsent);
    await inTransaction(driver, async () => {
      for (const operation of operations) await operation(transaction, this.options.newId);
    });
    this.unsent = unsent;
    return transaction;
  }

  async setOwner(owner: number): Promise<void> {
    if (owner === this.owner) return;
    this.owner = owner;
    await this.write(transaction => transaction.setOwner(owner));
  }

  /** Deletes every row of every table and keeps the schema. */
  async reset(): Promise<void> {
    this.owner = NOBODY;
    await this.write(async transaction => {
      for (const table of this.schema?.tables ?? []) await transaction.empty(codecOf(table));
      await transaction.setOwner(NOBODY);
    });
    this.memory.forget();
    await this.turns.write(() => this.wipe());
  }

  /** Deleted rows stay readable in the file until it is vacuumed. Vacuuming needs free space, so it may fail. */
  private async wipe() {
    try {
      await this.use(driver => driver.execute('vacuum; pragma wal_checkpoint(truncate)'));
    } catch (error) {
      console.debug(`CheckDB: the tables are empty, but their files were not wiped. ${String(error)}`);
    }
  }

  /** Completes all live queries. New ones can be started right away. */
  stopObserving() {
    this.live.stop();
  }

  async close(): Promise<void> {
    this.stopObserving();
    await this.turns.write(async () => {
      const driver = await this.opening;
      this.opening = undefined;
      await driver?.close();
    });
  }
}

function existing<R>([row]: readonly R[]): R {
  if (!row) throw new DatabaseError('notFound', 'There is no row with this id');
  return row;
}

/** Creates a separate database, for tests and headless clients. The app uses `database`. */
export const createDatabase = (options: DatabaseOptions) => new Database(options);
