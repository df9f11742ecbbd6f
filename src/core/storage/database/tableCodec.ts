import { getTableColumns, getTableName } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { SqlValue, StoreStatement } from '@/core/platform/database/types';
import { optionsOf, type Draft, type Row } from './columns';

/** A row and the values it is stored as, in the order of the table's columns. */
export interface StoredRow<T extends SQLiteTable = SQLiteTable> {
  values: SqlValue[];
  row: Row<T>;
}

type Fields = Record<string, unknown>;

/** A table's SQL statements, and the conversion between rows and stored values. */
export class TableCodec<T extends SQLiteTable = SQLiteTable> {
  readonly name: string;
  /** The `select ... from` prefix of every query. */
  readonly select: string;
  readonly insert: StoreStatement;
  readonly replace: StoreStatement;
  /** The id and scope columns, which determine the live queries that a row affects. */
  readonly marks: string;
  /** A row with every column's default value. */
  readonly blank: StoredRow<T>;
  /** Index of the scope column, or -1. `id` has index 0. */
  readonly scopeAt: number;
  private readonly columns;
  private readonly unsentAt: number;
  /** The condition for rows that only this device has, if the table can have any. */
  readonly unsent?: string;

  constructor(readonly table: T) {
    const entries = Object.entries(getTableColumns(table));
    this.columns = entries.map(([name, column]) => {
      const empty = column.notNull ? (column.mapToDriverValue(null) as SqlValue) : null;
      return { name, column, empty, emptyValue: empty === null ? null : column.mapFromDriverValue(empty) };
    });
    this.name = quote(getTableName(table));
    this.scopeAt = this.columns.findIndex(({ name }) => name === optionsOf(table).scope);
    this.unsentAt = this.columns.findIndex(({ name }) => name === optionsOf(table).unsent?.column);
    this.blank = {
      values: this.columns.map(({ empty }) => empty),
      row: Object.fromEntries(this.columns.map(({ name, emptyValue }) => [name, emptyValue])) as Row<T>,
    };

    const names = entries.map(([, column]) => quote(column.name));
    if (this.unsentAt >= 0) this.unsent = `where ${names[this.unsentAt]} = ${optionsOf(table).unsent?.value}`;
    this.marks = this.scopeAt < 0 ? names[0]! : `${names[0]}, ${names[this.scopeAt]}`;
    const head = `insert into ${this.name} (${names.join(', ')}) values `;
    const changes = names.slice(1).map(name => `${name} = excluded.${name}`);
    this.select = `select ${names.join(', ')} from ${this.name}`;
    this.insert = { head, width: names.length, tail: '' };
    this.replace = { head, width: names.length, tail: ` on conflict ("id") do update set ${changes.join(', ')}` };
  }

  /** Whether only this device has the row. */
  isUnsent(values: readonly SqlValue[]): boolean {
    return this.unsentAt >= 0 && values[this.unsentAt] === optionsOf(this.table).unsent?.value;
  }

  /** Decodes stored values. Unchanged columns reuse the values of `earlier`; if all are, `earlier` is returned. */
  read(values: SqlValue[], earlier?: StoredRow<T>): StoredRow<T> {
    let same = earlier !== undefined;
    const row: Fields = {};
    for (let i = 0; i < this.columns.length; i++) {
      const { name, column, empty, emptyValue } = this.columns[i]!;
      const value = values[i]!;
      if (earlier && earlier.values[i] === value) row[name] = (earlier.row as Fields)[name];
      else {
        same = false;
        row[name] = value === null || value === empty ? emptyValue : column.mapFromDriverValue(value);
      }
    }
    return same ? earlier! : { values, row: Object.freeze(row) as Row<T> };
  }

  /**
   * Encodes a draft. Returns `before.values` itself if nothing changed. A column that rejects its new value keeps the
   * old one, and the other columns are still written.
   */
  values(draft: Draft<T>, before: StoredRow<T> = this.blank): SqlValue[] {
    let values = before.values;
    const isNew = before === this.blank;
    for (let i = isNew ? 0 : 1; i < this.columns.length; i++) {
      const { name, column, empty } = this.columns[i]!;
      const value = (draft as Fields)[name];
      if (value === (before.row as Fields)[name]) continue;
      let stored = empty;
      try {
        if (value !== null && value !== undefined) stored = column.mapToDriverValue(value) as SqlValue;
      } catch {
        console.debug(`${this.name} keeps its ${name}: the new value is of another kind`);
        continue;
      }
      if (stored === before.values[i]) continue;
      if (values === before.values) values = before.values.slice();
      values[i] = stored;
    }
    return values;
  }
}

export const quote = (name: string) => `"${name.replaceAll('"', '""')}"`;

const codecs = new WeakMap<SQLiteTable, TableCodec>();

export function codecOf<T extends SQLiteTable>(table: T): TableCodec<T> {
  let codec = codecs.get(table);
  if (!codec) codecs.set(table, (codec = new TableCodec<SQLiteTable>(table)));
  return codec as unknown as TableCodec<T>;
}
