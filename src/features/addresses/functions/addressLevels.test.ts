/*
 * Checks which selection and level follow a press on a region, and where a selector opens. The
 * first and last tests look nodes up in the real region data, so their outcome depends on it. The
 * second passes bare nodes, because `choose` reads just the pressed node's children and the level.
 */
import { expect, test } from 'vitest';
import { SelectAddressData } from '@/core/utils/regions';
import { choose, levelToOpen, nodesOfLevel } from './addressLevels';
import { SelectAddressTab, withoutChildren, type RegionNode } from './selectAddress';

const { PROVINCE, DISTRICT, WARD } = SelectAddressTab;
const node = (id: number, children?: RegionNode[]): RegionNode => ({
  id,
  order: id,
  en: `${id}`,
  ko: `${id}`,
  children,
});

test('a district without wards ends the selection', () => {
  const [seoul] = SelectAddressData;
  const first = choose(seoul!, PROVINCE, {});
  expect(first).toEqual({ selection: { province: withoutChildren(seoul!) }, level: DISTRICT });
  const gangnam = nodesOfLevel(DISTRICT, first.selection)[0]!;
  expect(choose(gangnam, DISTRICT, first.selection)).toEqual({
    selection: { province: withoutChildren(seoul!), district: gangnam },
  });
});

test('a ward of the former district is not handed over with the new one', () => {
  const wholly = { province: node(1), district: node(2), ward: node(3) };
  // Level 1 is pressed and the old ward lies at level 2, so the filter on deeper levels drops it.
  expect(choose(node(4), DISTRICT, wholly).selection).toEqual({
    province: node(1),
    district: withoutChildren(node(4)),
  });
  expect(choose(node(4, [node(5)]), DISTRICT, wholly).level).toBe(WARD);
});

test.each([
  ['nothing chosen', {}, WARD, PROVINCE],
  ['a province', { province: node(9) }, DISTRICT, DISTRICT],
  ['a district without wards', { province: node(9), district: node(155) }, WARD, DISTRICT],
  ['a province of another country', { province: node(18) }, DISTRICT, PROVINCE],
])('opens where there is something to choose: %s', (_, selection, wanted, level) => {
  // Province 18 isn't found in the data, so its district list is empty and the level steps from 1
  // down to 0.
  expect(levelToOpen(selection, wanted)).toBe(level);
});
