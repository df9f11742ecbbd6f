/*
 * Drives the hook with fake timers and with requests that stay open until a test answers them.
 * `openMap` mounts the hook and waits out its debounce, so `requests[0]` belongs to longitude 127,
 * and a move beyond the fetched circle adds the next one. The tests then answer in a chosen order
 * and compare the ids that the hook returns.
 */
import { act } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { MapRegion } from '@/core/platform/map/types';
import { mountHook } from '@tests/helpers/mount';
import type { MapMarkerFeature } from '../constants/markers';
import { useClusterDataManager } from './useClusterDataManager';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const around = (longitude: number, span = 0.1): MapRegion => ({
  latitude: 37.5,
  longitude,
  latitudeDelta: span,
  longitudeDelta: span,
});
const marker = (id: string) => ({ type: 'Feature', properties: { id } }) as MapMarkerFeature;

/** A map whose requests are answered by hand, in any order. */
async function openMap() {
  const requests: { radius: number; answer: (list?: MapMarkerFeature[]) => void; fail: () => void }[] = [];
  const fetchData = (_: MapRegion, __: number, radius: number) =>
    new Promise<MapMarkerFeature[] | undefined>((answer, reject) => {
      requests.push({ radius, answer, fail: () => reject(new Error('offline')) });
    });
  const hook = await mountHook(useClusterDataManager, { region: around(127), fetchData });
  // Longer than the hook's debounce of 300 ms, so a region that was just given gets requested or
  // skipped before this ends.
  const rest = () => act(() => vi.advanceTimersByTimeAsync(400));
  await rest();
  return {
    requests,
    rest,
    hook,
    shown: () => hook.current().clusterData.map(({ properties }) => properties.id),
    async moveTo(region: MapRegion) {
      await hook.update({ region, fetchData });
      await rest();
    },
  };
}

test('a slow answer for another place never replaces a newer one', async () => {
  const map = await openMap();
  await map.moveTo(around(129));
  map.requests[1]!.answer([marker('here')]);
  await map.rest();
  map.requests[0]!.answer([marker('there')]);
  await map.rest();
  expect(map.shown()).toEqual(['here']);
  // The old answer hasn't made its place count as fetched.
  await map.moveTo(around(127));
  // Two requests came before, and the return to 127 makes the third. Had the refused answer been
  // kept in `lastFetched`, its circle would cover this region and the count would stay at 2.
  expect(map.requests).toHaveLength(3);
});

test('what lies within the fetched circle is not asked for again, unless the map is told to', async () => {
  const map = await openMap();
  // The answer takes its time, and meanwhile the map has found out how large it is.
  await map.moveTo(around(127, 0.099));
  // Spans of 0.1 and 0.099 both give 8 + 1 = 9 km, so the circle under way covers the new one.
  expect(map.requests).toHaveLength(1);
  map.requests[0]!.answer([marker('a')]);
  await map.rest();
  // A radius of 2 km, about 0.9 km from the fetched centre: 2.9 is well within 9.
  await map.moveTo(around(127.01, 0.02));
  expect(map.requests).toHaveLength(1);
  map.hook.current().forgetFetchedArea();
  await map.moveTo(around(127.011, 0.02));
  expect(map.requests).toHaveLength(2);
});

// `undefined` returns before anything is stored and a rejection ends in the `catch`, while an
// empty array is truthy and is applied like a full one.
test.each([
  ['nothing leaves the markers', (map: Awaited<ReturnType<typeof openMap>>) => map.requests[1]!.answer(), ['a']],
  ['a failure leaves them too', (map: Awaited<ReturnType<typeof openMap>>) => map.requests[1]!.fail(), ['a']],
  ['an empty list empties the map', (map: Awaited<ReturnType<typeof openMap>>) => map.requests[1]!.answer([]), []],
])('%s', async (_, respond, left) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const map = await openMap();
  map.requests[0]!.answer([marker('a')]);
  await map.rest();
  await map.moveTo(around(129));
  respond(map);
  await map.rest();
  expect(map.shown()).toEqual(left);
});

test('what a filter has left isn’t replaced by an answer that was waiting to be drawn', async () => {
  const map = await openMap();
  await map.moveTo(around(129));
  // Request 0 is accepted because nothing newer has been yet, and is drawn at once. Request 1
  // comes within the same frame and has to wait.
  await act(async () => {
    map.requests[0]!.answer([marker('there')]);
    map.requests[1]!.answer([marker('here')]);
  });
  expect(map.shown()).toEqual(['there']);
  await act(async () => map.hook.current().setClusterData([marker('filtered')]));
  await map.rest();
  expect(map.shown()).toEqual(['filtered']);
});

test('a map that rests is filled by the way that counts then, not when it moved', async () => {
  const region = around(127);
  const hook = await mountHook(useClusterDataManager, { region, fetchData: () => [marker('before')] });
  // The same region object starts no timer of its own. The one already running calls whatever
  // `newestFetch` holds when it ends.
  await hook.update({ region, fetchData: () => [marker('after')] });
  await act(() => vi.advanceTimersByTimeAsync(400));
  expect(hook.current().clusterData).toEqual([marker('after')]);
});

test('a single street still has a radius, without which the server finds nothing', async () => {
  const map = await openMap();
  await map.moveTo(around(129, 0.0005));
  // This span comes to about 0.04 km, which is cut to 0 and raised to 1.
  expect(map.requests[1]!.radius).toBeGreaterThan(0);
});
