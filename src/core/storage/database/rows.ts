import { getTableColumns } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';

/** The table's column names as row properties, in schema order, without `id`. */
export const getAllColumnNames = (table: SQLiteTable): string[] =>
  Object.keys(getTableColumns(table)).filter(name => name !== 'id');

/** Picks `id` and the named columns into a new object. Without a row, all values are undefined. */
export function mappingObj<R extends { id: string }, Name extends string = never>(
  row: R | null | undefined,
  names?: readonly Name[],
): Pick<R, 'id' | (Name & keyof R)>;
export function mappingObj(row: Record<string, unknown> | null | undefined, names: readonly string[] = []) {
  return Object.fromEntries(['id', ...names].map(name => [name, row?.[name]]));
}

const NEVER_COPIED = new Set(['id', '__proto__', 'constructor', 'prototype']);

/** Copies a server record's fields into a draft row. Skips `id`, undefined values and unknown columns; copies null. */
export function assignIfExists(
  row: object,
  record: object | null | undefined,
  skip: readonly PropertyKey[] = ['id'],
): void {
  if (!record) return;
  const target = row as Record<string, unknown>;
  // Hot path: `Object.entries` would allocate a pair for every field of every record.
  for (const name of Object.keys(record)) {
    const value = (record as Record<string, unknown>)[name];
    if (value === undefined || NEVER_COPIED.has(name) || skip.includes(name) || !Object.hasOwn(row, name)) continue;
    try {
      target[name] = value;
    } catch {
      console.debug(`Column ${name} can't be written`);
    }
  }
}

const DATE_TIME_WITHOUT_OFFSET = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(:\d\d(\.\d+)?)?)$/;

/**
 * A date and time without an offset, marked as UTC, as the server means it. Any other text stays as it is, also a day
 * without a time.
 */
export const markedAsUtc = (text: string): string =>
  // Hot path (several calls per message): strings that end in "Z" skip the regex.
  text.endsWith('Z') ? text : text.replace(DATE_TIME_WITHOUT_OFFSET, '$1T$2Z');

/** Milliseconds since 1970. A date string without an offset is read as UTC. Defaults to now. */
export function utcToTimestamp(value?: unknown): number {
  if (value === undefined || value === null) return Date.now();
  if (typeof value !== 'string') return new Date(value as Date).getTime();
  return Date.parse(markedAsUtc(value.trim()));
}

export const rawObject = <T>(value: T) => value || {};
export const rawArray = <T>(value: T) => value || [];
