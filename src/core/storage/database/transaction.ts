import { is, SQL, type Column } from 'drizzle-orm';
import { SQLiteAsyncDialect, type SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { DatabaseDriver, SqlValue } from '@/core/platform/database/types';
import { Changes } from './changes';
import type { RowMemory } from './rowMemory';
import type { StoredRow, TableCodec } from './tableCodec';
import type { UnsentRows } from './unsentRows';

/**
 * Drizzle caches column names by table name. A table may be defined twice (in full, and with only the columns that
 * badges read), so the cache is bypassed.
 */
const dialect = Object.assign(new SQLiteAsyncDialect(), {
  casing: { getColumnCasing: (column: Column) => column.name, clearCache: () => {} },
});

export const toStatement = (condition: SQL) => {
  const { sql, params } = dialect.sqlToQuery(condition);
  return { sql, values: params as SqlValue[] };
};

/** Rows by id, or by a condition. */
export type Which = string | readonly string[] | SQL;

/** The ids are bound as one JSON array, so the statement can be reused and never hits the parameter limit. */
const whereOf = (which: Which) =>
  is(which, SQL)
    ? toStatement(which)
    : { sql: '"id" in (select value from json_each(?))', values: [JSON.stringify([which].flat())] };

/** A batch's open transaction. It records the changed rows for live queries. */
export class Transaction {
  readonly changes = new Changes();

  constructor(
    private readonly driver: DatabaseDriver,
    private readonly memory: RowMemory,
    private readonly unsent: UnsentRows,
  ) {}

  /** The stored rows with these ids, or for which the condition holds. */
  async read<T extends SQLiteTable>(codec: TableCodec<T>, which: Which): Promise<StoredRow<T>[]> {
    const { sql, values } = whereOf(which);
    const rows = await this.driver.read(`${codec.select} where ${sql}`, values);
    return rows.map(row => this.memory.read(codec, row));
  }

  async insert(codec: TableCodec, rows: SqlValue[][]) {
    if (rows.length === 0) return;
    for (const row of rows) this.note(codec, row);
    await this.driver.store(codec.insert, rows);
  }

  /** Overwrites rows. `before` holds their previous values. */
  async replace(codec: TableCodec, rows: SqlValue[][], before: SqlValue[][]) {
    if (rows.length === 0) return;
    for (const row of before) this.touch(codec, row);
    for (const row of rows) this.note(codec, row);
    await this.driver.store(codec.replace, rows);
  }

  async remove(codec: TableCodec, which: Which) {
    const { sql, values } = whereOf(which);
    const removed = await this.driver.read(`delete from ${codec.name} where ${sql} returning ${codec.marks}`, values);
    for (const [id, scope] of removed) {
      this.changes.touch(codec.name, id!, scope);
      this.unsent.forget(codec, id!);
    }
  }

  async empty(codec: TableCodec) {
    await this.driver.execute(`delete from ${codec.name}`);
    this.changes.touchEverything();
    this.unsent.forgetAll(codec);
  }

  async setOwner(owner: number) {
    await this.driver.execute(`pragma application_id = ${owner}`);
  }

  private note(codec: TableCodec, row: SqlValue[]) {
    this.touch(codec, row);
    this.unsent.note(codec, row);
  }

  private touch(codec: TableCodec, row: SqlValue[]) {
    this.changes.touch(codec.name, row[0]!, row[codec.scopeAt]);
  }
}
