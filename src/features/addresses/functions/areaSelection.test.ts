/*
 * Runs the toggles and ticks of an area selection on a small tree, with selections written as
 * short texts. `write` turns a text into a selection, the function under test changes it, and
 * `read` turns the result back, so a table row shows before, press and after. The two helpers must
 * stay inverse to each other, or the rows lose their meaning.
 */
import { expect, test } from 'vitest';
import type { District, Province } from '@/core/utils/regionTree';
import {
  ticksOf,
  toggleCountry,
  toggleDistrict,
  toggleProvince,
  toggleWholeProvince,
  WHOLE_COUNTRY,
  type AreaSelection,
} from './areaSelection';

const district = (id: number): District => ({
  id,
  order: id,
  en: `${id}`,
  ko: `${id}`,
  latitude: null,
  longitude: null,
});
const province = (id: number, districts: number[]): Province => {
  // Orders run against ids: province 3 gets 7 and province 1 gets 9. Sorting by id would thus give
  // "1 2" where "2 1" is expected.
  return { id, order: 10 - id, en: `${id}`, ko: `${id}`, children: districts.map(district) };
};

/** In the country's order: 3, 2, 1. The first has a single district. */
const tree = [province(3, [31]), province(2, [21, 22]), province(1, [11, 12, 13])];
const find = (id: number) => tree.find(known => known.id === id)!;

/** "2" is a whole province, "1:11,13" one with two of its districts. */
const read = (selection: AreaSelection) => {
  if (!selection) return 'nothing';
  const chosen = selection.map(({ id, children }) =>
    children?.length ? `${id}:${children.map(c => c.id).join()}` : id,
  );
  // The empty list is truthy, so it passes the check above, joins to an empty text and ends up
  // here.
  return chosen.join(' ') || 'country';
};
const write = (text: string): AreaSelection => {
  if (text === 'nothing') return undefined;
  if (text === 'country') return WHOLE_COUNTRY;
  return text.split(' ').map(part => {
    const [id, districts] = part.split(':');
    // The children must come off, or a whole province would read as a list of its districts.
    const { children, ...node } = find(Number(id));
    const ids = districts?.split(',').map(Number);
    return ids ? Object.assign(node, { children: children.filter(child => ids.includes(child.id)) }) : node;
  });
};

// Pressing 1 after "3 2" makes three of three, which settles to the empty list.
test.each([
  ['nothing', 1, '1'],
  ['country', 1, '3 2'],
  ['3 2', 1, 'country'],
  ['1', 2, '2 1'],
  ['2 1:11', 1, '2'],
  ['1', 1, 'nothing'],
])('%s, then province %i: %s', (before, pressed, after) => {
  expect(read(toggleProvince(write(before), find(pressed), tree))).toBe(after);
});

// Unticking 31 in the whole of province 3 leaves no district, which gives the whole province again
// rather than nothing.
test.each([
  ['nothing', 1, 12, '1:12'],
  ['country', 1, 12, '1:11,13'],
  ['3 2', 1, 12, '1:12'],
  ['1', 1, 12, '1:11,13'],
  ['1:13', 1, 11, '1:11,13'],
  ['1:11,13', 1, 12, '1'],
  ['2 1:11,13', 1, 13, '1:11'],
  ['1:12', 1, 12, 'nothing'],
  ['nothing', 3, 31, '3:31'],
  ['3', 3, 31, '3'],
])('%s, then in province %i district %i: %s', (before, of, pressed, after) => {
  expect(read(toggleDistrict(write(before), find(of), district(pressed)))).toBe(after);
});

test.each([
  ['nothing', 'country', '1'],
  ['country', 'nothing', 'nothing'],
  ['3 1', 'country', 'nothing'],
  ['3 2', 'country', '1'],
  ['1:12', 'country', '1'],
])('%s, then "all" of the country: %s, or "all" of province 1: %s', (before, country, whole) => {
  expect([read(toggleCountry(write(before))), read(toggleWholeProvince(write(before), find(1)))]).toEqual([
    country,
    whole,
  ]);
});

// A partly chosen province is ticked in the country's list too, since only its id counts there.
test.each([
  ['nothing', '', ''],
  ['country', 'all 3 2 1', 'all 11 12 13'],
  ['3 1', '3 1', 'all 11 12 13'],
  ['1:11', '1', '11'],
  ['2', '2', ''],
])('%s ticks "%s" in the country and "%s" in province 1', (selection, inCountry, inProvince) => {
  const ticked = (focused: Province | undefined, rows: readonly { id: number }[]) => {
    const { isAll, isTicked } = ticksOf(write(selection), focused);
    return [...(isAll ? ['all'] : []), ...rows.filter(({ id }) => isTicked(id)).map(({ id }) => id)].join(' ');
  };
  expect([ticked(undefined, tree), ticked(find(1), find(1).children)]).toEqual([inCountry, inProvince]);
});
