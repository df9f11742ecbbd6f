import { getTableColumns } from 'drizzle-orm';
import type { SQLiteTable } from 'drizzle-orm/sqlite-core';

/** The names of a table's columns in the schema's order, without `id`, as its rows carry them. */
export const getAllColumnNames = (table: SQLiteTable): string[] =>
  Object.keys(getTableColumns(table)).filter(name => name !== 'id');

/** A new plain record with the row's `id` and the named columns; without a row all of them are absent. */
export function mappingObj<R extends { id: string }, Name extends string = never>(
  row: R | null | undefined,
  names?: readonly Name[],
): Pick<R, 'id' | (Name & keyof R)>;
export function mappingObj(row: Record<string, unknown> | null | undefined, names: readonly string[] = []) {
  return Object.fromEntries(['id', ...names].map(name => [name, row?.[name]]));
}

const NEVER_COPIED = new Set(['id', '__proto__', 'constructor', 'prototype']);

/**
 * Copies what a server's record says into a row that is being written. Absent values and names that are
 * no column of the row are left out; null is copied. `id` never changes.
 */
export function assignIfExists(
  row: object,
  record: object | null | undefined,
  skip: readonly PropertyKey[] = ['id'],
): void {
  if (!record) return;
  const target = row as Record<string, unknown>;
  for (const [name, value] of Object.entries(record)) {
    if (value === undefined || NEVER_COPIED.has(name) || skip.includes(name) || !Object.hasOwn(row, name)) continue;
    try {
      target[name] = value;
    } catch {
      console.debug(`Column ${name} can't be written`);
    }
  }
}

const DATE_TIME_WITHOUT_OFFSET = /^(\d{4}-\d\d-\d\d)[T ](\d\d:\d\d(:\d\d(\.\d+)?)?)$/;

/** Milliseconds since 1970; a date text without an offset is the server's, in UTC. Nothing means now. */
export function utcToTimestamp(value?: unknown): number {
  if (value === undefined || value === null) return Date.now();
  if (typeof value !== 'string') return new Date(value as Date).getTime();
  return new Date(value.trim().replace(DATE_TIME_WITHOUT_OFFSET, '$1T$2Z')).getTime();
}

export const rawObject = <T>(value: T) => value || {};
export const rawArray = <T>(value: T) => value || [];
