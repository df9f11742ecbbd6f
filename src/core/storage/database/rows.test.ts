/*
 * Checks how fields are picked from rows, how server records are copied into them, and how date
 * texts become milliseconds. The helpers run on plain objects, and no database is opened: a table
 * definition only supplies column names. The case tables cover values to be skipped as well as
 * copied.
 */
import { expect, test } from 'vitest';
import { defineTable, flag, text } from './columns';
import { assignIfExists, getAllColumnNames, mappingObj, utcToTimestamp } from './rows';

test('a row is mapped by the columns of its table', () => {
  const table = defineTable('rooms', { title: text(), is_hidden: flag() });
  const row = { id: '1', title: 'A', is_hidden: false, more: 1 };
  expect(getAllColumnNames(table)).toEqual(['title', 'is_hidden']);
  expect(mappingObj(row, getAllColumnNames(table))).toEqual({ id: '1', title: 'A', is_hidden: false });
  expect(mappingObj(row)).toEqual({ id: '1' });
  expect(mappingObj(null, ['title'])).toEqual({ id: undefined, title: undefined });
});

// The third case's skip list replaces the default `['id']`, yet `id` stays '1' because it is
// barred separately. The row only inherits `toString`, so the own-property check rejects it.
test.each([
  ['nothing said', { title: undefined }, undefined, { id: '1', title: 'A', seen: 1 }],
  ['null is a value', { title: null }, undefined, { id: '1', title: null, seen: 1 }],
  ['the id never changes', { id: '2', title: 'B' }, ['seen'], { id: '1', title: 'B', seen: 1 }],
  ['no column of the row', { status: 'X', toString: 'Y' }, undefined, { id: '1', title: 'A', seen: 1 }],
  ['no record', null, undefined, { id: '1', title: 'A', seen: 1 }],
])('a record is copied into a row: %s', (_, record, skip, after) => {
  const row = { id: '1', title: 'A', seen: 1 };
  assignIfExists(row, record, skip);
  expect(row).toEqual(after);
});

test('a property whose setter throws is skipped, and the others are copied', () => {
  // Assigning to a read-only property throws, since modules run in strict mode.
  const row = Object.defineProperty({ title: 'A', seen: 1 }, 'title', { writable: false });
  assignIfExists(row, { title: 'B', seen: 2 });
  expect(row).toEqual({ title: 'A', seen: 2 });
});

// `Date.UTC` counts months from 0, so 4 is May. 07:08:09 at +09:00 is 22:08:09 UTC the day before.
test.each([
  ['2024-05-06 07:08:09', Date.UTC(2024, 4, 6, 7, 8, 9)],
  ['2024-05-06T07:08:09.120', Date.UTC(2024, 4, 6, 7, 8, 9, 120)],
  ['2024-05-06T07:08:09+09:00', Date.UTC(2024, 4, 5, 22, 8, 9)],
  ['2024-05-06', Date.UTC(2024, 4, 6)],
  [new Date(5), 5],
  [5, 5],
])('%s is a time in UTC', (value, timestamp) => {
  expect(utcToTimestamp(value)).toBe(timestamp);
});
