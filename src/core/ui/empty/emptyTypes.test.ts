/*
 * Checks that the title and description keys of every empty-screen type exist in the English
 * table.
 */
import { expect, test } from 'vitest';
import { en } from '@/core/i18n/tables/en';
import { EmptyScreenType, getDes, getTitle } from './emptyTypes';

test('every kind of empty list has its words', () => {
  // A numeric enum also maps its values back to names; the filter drops those names.
  const types = Object.values(EmptyScreenType).filter(type => typeof type === 'number');
  const keys = types.flatMap(type => [getTitle('', type), getDes(type)]).filter(Boolean);
  expect(keys.filter(key => !(key in en))).toEqual([]);
});
