import type { InferSelectModel } from 'drizzle-orm';
import { customType, sqliteTable, type SQLiteColumnBuilderBase, type SQLiteTable } from 'drizzle-orm/sqlite-core';
import type { SqlValue } from '@/core/platform/database/types';
import { deepFreeze } from './deepFreeze';
import { utcToTimestamp } from './rows';

/*
 * The kinds of columns. Each refuses by a TypeError what it can't hold; texts and numbers are turned
 * into each other, because servers are not strict about them.
 *
 * `.notNull()` marks a column that always has a value: what a row lacks is stored as "", 0 or false.
 * Dates and JSON need no mark: an empty date is read as null, an empty JSON column as what its
 * sanitiser makes of nothing.
 */

export const text = customType<{ data: string; driverData: SqlValue }>({
  dataType: () => 'text',
  toDriver: asText,
  fromDriver: String,
});

/** A text that is stored without blanks around it. */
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

/** A point in time, kept in milliseconds. Takes dates, milliseconds and date texts. */
export const date = customType<{ data: Date | null; driverData: SqlValue }>({
  dataType: () => 'numeric',
  toDriver: asMilliseconds,
  fromDriver: value => (value ? new Date(Number(value)) : null),
});

/**
 * A value kept as JSON text. `sanitise` (`rawObject`, `rawArray`) shapes it on the way in and out. What
 * was read is parsed once while its text is unchanged, shared by all readers and therefore frozen: to
 * change it, store a changed copy.
 */
export function json<T>(sanitise: (value: unknown) => unknown, columnName = '') {
  return customType<{ data: T; driverData: SqlValue }>({
    dataType: () => 'text',
    toDriver: value => asText(JSON.stringify(sanitise(value))),
    fromDriver: value => deepFreeze(sanitise(parsed(value))) as T,
  })(columnName).notNull();
}

export interface TableOptions<Column> {
  /** The column that names the group a row belongs to: a write to one group leaves live queries of others alone. */
  scope?: Column;
  /** Indexes, each a column or several. They are made when the database opens, without a migration. */
  indexes?: readonly (Column | readonly Column[])[];
}

const options = new WeakMap<SQLiteTable, TableOptions<string>>();

export const optionsOf = (table: SQLiteTable): TableOptions<string> => options.get(table) ?? {};

/** A table with the text key `id` before the given columns. */
export function defineTable<Name extends string, Columns extends Record<string, SQLiteColumnBuilderBase>>(
  name: Name,
  columns: Columns,
  tableOptions: TableOptions<keyof Columns & string> = {},
) {
  const table = sqliteTable(name, { id: text().primaryKey(), ...columns });
  options.set(table, tableOptions);
  return table;
}

export type AnyTable = ReturnType<typeof defineTable>;

/** A row as it is read: shared between all readers, so not to be written to. */
export type Row<T extends SQLiteTable> = Readonly<InferSelectModel<T>>;

/** A row while it is being created or updated. */
export type Draft<T extends SQLiteTable> = InferSelectModel<T>;

/* Null stands for what a column that always has a value stores when there is none. */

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

/** A text that is no JSON counts as empty: one damaged column must not hide a whole list. */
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
