/*
 * Mounts the hook once and feeds it a series of starts and countries, so each step relies on the
 * state that the former one left.
 */
import { act } from 'react';
import { expect, test } from 'vitest';
import { DefaultSelectAddress, SelectAddressData } from '@/core/utils/regions';
import { mountHook } from '@tests/helpers/mount';
import type { AreaSelection } from '../functions/areaSelection';
import { useAreaSelection } from './useAreaSelection';

const seoul = DefaultSelectAddress!;
const [, busan] = SelectAddressData;
/**
 * Each call makes a new object, so the hook can't go by identity and has to compare contents.
 */
const stored = (id: number): AreaSelection => [{ id, order: 0, en: '', ko: '' }];

test('what has been ticked gives way to another start or country, but not to the same area read anew', async () => {
  const { current, update, unmount } = await mountHook(useAreaSelection, stored(seoul.id), 'KR');
  const chosen = () => current().provinceListSelected?.map(({ id }) => id);
  expect(chosen()).toEqual([seoul.id]);
  await act(async () => current().onSelectProvince(busan!));
  await update(stored(seoul.id), 'KR');
  expect(chosen()).toEqual([busan!.id]);

  // The start is equal but the country differs, so the selection becomes the whole country, an
  // empty list.
  await update(stored(seoul.id), 'VN');
  expect(chosen()).toEqual([]);
  await update(stored(18), 'VN');
  expect(chosen()).toEqual([18]);
  await update(stored(busan!.id), 'KR');
  expect(chosen()).toEqual([busan!.id]);
  await unmount();
});
