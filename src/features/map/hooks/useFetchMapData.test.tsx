/*
 * Checks that a block makes the map fetch its pictures anew and hand them to the page unasked,
 * with no movement of the map to cause it.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { mapApi } from '@/core/network/services/registry';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { mountHook } from '@tests/helpers/mount';
import type { MapMarkers } from '../data/MapMarkers';
import { useFetchMapData } from './useFetchMapData';

const picture = (id: string) => ({ id, post_id: id, latitude: 37.5, longitude: 127 });

test('the pictures of whoever is blocked leave the map, although it rests', async () => {
  const ask = vi.spyOn(mapApi, 'fetchMapImagesByRadius');
  // The first answer holds both pictures and every later one only the own, so the blocked person's
  // picture can vanish only through a second request.
  ask.mockResolvedValueOnce({ images: [picture('theirs'), picture('own')] });
  ask.mockResolvedValue({ images: [picture('own')] });
  let shown: string[] = [];
  const onChanged = (markers: MapMarkers, isUnasked: boolean) => {
    // Only unasked changes are recorded. What the test's own fetch brings can't satisfy the check
    // at the end.
    if (isUnasked) shown = markers.getAll().map(({ properties }) => properties.data.id);
  };
  const { current, unmount } = await mountHook(useFetchMapData, 'POST_LIST', onChanged);
  // The block repeats the last requests, so without this fetch there would be nothing to repeat.
  await current().fetchData({ postRequest: { latitude: 37.5, longitude: 127, radius: 5 } });
  await act(async () => myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'bo' }));
  // The emitter's handler doesn't hand back its promise, so the result has to be waited for.
  await vi.waitFor(() => expect(shown).toEqual(['own']));
  await unmount();
});
