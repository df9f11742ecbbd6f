import type { InferSelectModel } from 'drizzle-orm';
import { customType, sqliteTable, type SQLiteColumnBuilderBase, type SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { SqlValue } from '@/core/platform/database/types';
import { deepFreeze } from './deepFreeze';
import { utcToTimestamp } from './rows';

/*
 * The column types. Each throws a TypeError for a value it can't store. Strings and numbers are coerced into each
 * other, because servers mix them up.
 *
 * In a `.notNull()` column a missing value is stored as "", 0 or false. Date and JSON columns don't need it: an empty
 * date reads as null, and an empty JSON column as its sanitiser's default.
 */

export const text = customType<{ data: string; driverData: SqlValue }>({
  dataType: () => 'text',
  toDriver: asText,
  fromDriver: String,
});

/** A string that is trimmed when stored. */
export const trimmedText = customType<{ data: string; driverData: SqlValue }>({
  dataType: () => 'text',
  toDriver: value => asText(value).trim(),
  fromDriver: String,
});

export const number = customType<{ data: number; driverData: SqlValue }>({
  dataType: () => 'numeric',
  toDriver: asNumber,
  fromDriver: Number,
});

export const flag = customType<{ data: boolean; driverData: SqlValue }>({
  dataType: () => 'numeric',
  toDriver: value => (asNumber(value) ? 1 : 0),
  fromDriver: Boolean,
});

/** A timestamp, stored in milliseconds. Accepts dates, milliseconds and date strings. */
export const date = customType<{ data: Date | null; driverData: SqlValue }>({
  dataType: () => 'numeric',
  toDriver: asMilliseconds,
  fromDriver: value => (value ? new Date(Number(value)) : null),
});

/**
 * A value stored as JSON. `sanitise` (`rawObject`, `rawArray`) runs on write and on read. Parsed values are cached,
 * shared by all readers and therefore frozen: to change one, store a modified copy.
 */
export function json<T>(sanitise: (value: unknown) => unknown, columnName = '') {
  return customType<{ data: T; driverData: SqlValue }>({
    dataType: () => 'text',
    toDriver: value => asText(JSON.stringify(sanitise(value))),
    fromDriver: value => deepFreeze(sanitise(parsed(value))) as T,
  })(columnName).notNull();
}

export interface TableOptions<Column> {
  /** The column with the row's group id. A write to one group doesn't re-run the live queries of other groups. */
  scope?: Column;
  /** Indexes, each a column or several. They are made when the database opens, without a migration. */
  indexes?: readonly (Column | readonly Column[])[];
  /** Says which rows no server has yet. They go along when the database's files are lost or damaged. Index the column. */
  unsent?: { column: Column; value: number };
}

const options = new WeakMap<SQLiteTable, TableOptions<string>>();

export const optionsOf = (table: SQLiteTable): TableOptions<string> => options.get(table) ?? {};

/** Defines a table with a text primary key `id` followed by the given columns. */
export function defineTable<Name extends string, Columns extends Record<string, SQLiteColumnBuilderBase>>(
  name: Name,
  columns: Columns,
  tableOptions: TableOptions<keyof Columns & string> = {},
) {
  const table = sqliteTable(name, { id: text().primaryKey(), ...columns });
  options.set(table, tableOptions);
  return table;
}

/** A row as it is read: shared between all readers, so not to be written to. */
export type Row<T extends SQLiteTable> = Readonly<InferSelectModel<T>>;

/** A row while it is being created or updated. */
export type Draft<T extends SQLiteTable> = InferSelectModel<T>;

/* Null becomes "", the default of a not-null column. */

function asText(value: unknown): string {
  if (value === null) return '';
  if (typeof value === 'string') return value;
  if (typeof value === 'number' || typeof value === 'boolean' || typeof value === 'bigint') return String(value);
  throw new TypeError('not a text');
}

function asNumber(value: unknown): number {
  const result = typeof value === 'string' && value.trim() === '' ? Number.NaN : Number(value);
  if (!Number.isFinite(result) || (typeof value === 'object' && value !== null)) throw new TypeError('not a number');
  return result;
}

/** Invalid JSON reads as empty, so that one corrupt value doesn't fail the whole query. */
function parsed(value: SqlValue): unknown {
  try {
    return JSON.parse(String(value));
  } catch {
    return null;
  }
}

function asMilliseconds(value: unknown): number {
  if (value === null) return 0;
  const result = value === undefined ? Number.NaN : utcToTimestamp(value);
  if (Number.isNaN(result)) throw new TypeError('not a date');
  return result;
}
