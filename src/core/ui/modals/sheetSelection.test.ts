/*
 * Tests the selection rules of a sheet as plain functions: each takes the list and a selection and
 * returns a new selection, so taps can be replayed with `reduce`.
 */
import { expect, test } from 'vitest';
import { DEFAULT_ALL_ID } from '@/core/utils/globalVariable';
import { MyModalType, startSelection, toggleEntry, type SheetEntry } from './sheetSelection';

/**
 * `a` has the id 0, so a check for a missing id must not treat it as none.
 */
const [all, a, b, c] = [DEFAULT_ALL_ID, 0, 1, 2].map(id => ({ id, name: `entry ${id}` })) as SheetEntry[] as [
  SheetEntry,
  SheetEntry,
  SheetEntry,
  SheetEntry,
];
const list = [all, a, b, c];

// In the second case the third tick completes the list, which adds `all`; unticking `b` then drops
// both `b` and `all`, leaving `a` and `c`.
test.each([
  ['every entry ticked ticks the one for all', [a, b, c], list, true],
  ['taking one tick away leaves the others', [a, b, c, b], [a, c], false],
  ['the entry for all ticks everything', [a, all], list, true],
  ['and takes all ticks away again', [all, all], [], false],
])('several choices: %s', (_, taps, entries, isAll) => {
  const start = startSelection(list, MyModalType.CHECKBOX);
  const end = taps.reduce((selection, entry) => toggleEntry(list, selection, entry), start);
  expect(end).toEqual({ entries, isAll });
});

test('a sheet opened with the entry for all has everything ticked', () => {
  expect(startSelection(list, MyModalType.CHECKBOX, [all])).toEqual({ entries: list, isAll: true });
});

test('a list without an entry for all counts as all when everything is ticked', () => {
  expect(toggleEntry([a, b], { entries: [a], isAll: false }, b)).toEqual({ entries: [a, b], isAll: true });
});
