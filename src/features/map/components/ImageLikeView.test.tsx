/*
 * Checks which source decides the button's pressed state: the store's answer if it has one, else
 * the `isLiked` prop.
 */
import { expect, test } from 'vitest';
import '@/core/storage/tables/schema';
import { mount } from '@tests/helpers/mount';
import { getMapStore } from '../data/mapStore';
import { ImageLikeView } from './ImageLikeView';

test.each([
  ['its own record, as long as nothing else is known', true, undefined, true],
  ['what the last answer said', true, false, false],
  ['a like that its own record doesn’t know of yet', false, true, true],
])('whether a picture is liked comes from %s', async (_, isLiked, isStoredAsLiked, isOn) => {
  // The cases share one store, so a like left by the case before would decide this one.
  getMapStore().reset();
  // Undefined leaves the store without an entry, which differs from a stored false.
  if (isStoredAsLiked !== undefined) {
    getMapStore().insertOrUpdateImageLiked([{ id: 'lake', is_like: isStoredAsLiked }]);
  }
  const { unmount } = await mount(<ImageLikeView imageId="lake" isLiked={isLiked} />);
  expect(document.querySelector('[aria-pressed]')?.getAttribute('aria-pressed')).toBe(String(isOn));
  await unmount();
});
