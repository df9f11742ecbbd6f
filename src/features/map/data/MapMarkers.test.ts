/*
 * Checks how `MapMarkers` behaves when answers arrive late, out of order, or not at all. Each of
 * the three requests is replaced by a promise that stays open until the test settles it by place,
 * which lets a test choose the order of answers. A latitude serves as the name of a place and
 * returns in the ids, so `shop-2` came from the question about latitude 2. Other tests change
 * posts while a question is open, or afterwards, and look at which pictures remain.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ResponseCode } from '@/core/network/envelope';
import { RequestFailure } from '@/core/network/failure';
import { chatApi, mapApi } from '@/core/network/services/registry';
import { nextGeneration } from '@/core/utils/generation';
import { makeMapRequests } from '../functions/mapQuery';
import { MapMarkers } from './MapMarkers';

/** Each call waits for its answer. The second part of an id names the place that was asked for. */
function holdAnswers() {
  // Settled calls are never taken out, so the length is the number of requests sent so far.
  const waiting: { place: number; answer: () => void; fail: () => void }[] = [];
  const hold = <T>(place: number, value: T) =>
    new Promise<T>((resolve, reject) =>
      waiting.push({ place, answer: () => resolve(value), fail: () => reject(new Error('offline')) }),
    );
  // The longitude is the same everywhere, which leaves the latitude alone to tell places apart.
  const at = (latitude: number) => ({ latitude, longitude: 127 });
  // The second record has no address and must not become a marker.
  vi.spyOn(mapApi, 'nearByBusiness').mockImplementation(({ latitude }) =>
    hold(latitude, [{ id: `shop-${latitude}`, address: at(latitude) }, { id: 'nowhere' }]),
  );
  // Here the second record does have a position, but latitude 200 is out of range and has to be
  // dropped too.
  vi.spyOn(mapApi, 'fetchMapImagesByRadius').mockImplementation(({ latitude }) =>
    hold(latitude, {
      images: [
        { id: `image-${latitude}`, post_id: 'post', ...at(latitude) },
        { id: 'nowhere', post_id: 'post', latitude: 200, longitude: 127 },
      ],
    }),
  );
  // These coordinates are written with the longitude first, unlike the other two kinds.
  vi.spyOn(chatApi, 'fetchGroupsOnMap').mockImplementation(({ latitude }) =>
    hold(latitude, {
      groups: [
        { id: `chat-${latitude}`, info: { origin_location: { coordinates: [127, latitude] } } },
        { id: 'nowhere' },
      ],
    } as never),
  );
  // Also reaches calls that were settled before. That changes nothing, since a promise keeps its
  // first outcome.
  const settle = (place: number, how: 'answer' | 'fail' = 'answer') => {
    for (const call of waiting.filter(call => call.place === place)) call[how]();
  };
  return { settle, waiting };
}

const around = (latitude: number, filter = {}) =>
  makeMapRequests({ latitude, longitude: 127, radius: 5 }, filter, 'POST_LIST');
const idsOf = (markers: readonly { properties: { data: { id: string } } }[] | undefined) =>
  markers?.map(({ properties }) => properties.data.id);

let held: ReturnType<typeof holdAnswers>;
beforeEach(() => {
  held = holdAnswers();
});
afterEach(() => void vi.restoreAllMocks());

/**
 * The order matters: `settle` reaches only calls that are already waiting. `fetch` sends its
 * requests before its first pause, so they are in the list by then.
 */
async function fetched(markers: MapMarkers, place: number, filter = {}) {
  const found = markers.fetch(around(place, filter));
  held.settle(place);
  return idsOf(await found);
}

test('what has a position is on the map; only what has changed is asked for again', async () => {
  const markers = new MapMarkers('POST_LIST');
  expect(await fetched(markers, 1)).toEqual(['shop-1', 'image-1', 'chat-1']);
  expect(await fetched(markers, 1)).toEqual(['shop-1', 'image-1', 'chat-1']);
  // Three requests came from the first fetch and none from the second, which asked the same.
  expect(held.waiting).toHaveLength(3);

  const onlyShops = { businessRequest: { business_areas: ['001'] } };
  expect(await fetched(markers, 1, onlyShops)).toEqual(['shop-1']);
  // Only the shop request is new, so 3 becomes 4. The other two kinds are not wanted and lose
  // their markers without a call.
  expect(held.waiting).toHaveLength(4);
  expect(await fetched(markers, 1)).toEqual(['shop-1', 'image-1', 'chat-1']);
  // All three go out again, 4 + 3: the shop request differs once more, and the emptied kinds no
  // longer hold a request to compare with.
  expect(held.waiting).toHaveLength(7);
});

test('a late answer never puts another place’s markers on the map', async () => {
  const markers = new MapMarkers('POST_LIST');
  // Both questions are open at once, and the second is answered first.
  const [first, second] = [markers.fetch(around(1)), markers.fetch(around(2))];
  held.settle(2);
  expect(idsOf(await second)).toEqual(['shop-2', 'image-2', 'chat-2']);
  held.settle(1);
  expect(await first).toBeUndefined();
  expect(idsOf(markers.getAll())).toEqual(['shop-2', 'image-2', 'chat-2']);
});

test('a failure changes nothing, and the next question asks again', async () => {
  const markers = new MapMarkers('POST_LIST');
  await fetched(markers, 1);
  const failing = markers.fetch(around(2));
  // This question is still the latest one, so its error reaches the caller instead of being
  // swallowed.
  held.settle(2, 'fail');
  await expect(failing).rejects.toThrow('offline');
  expect(idsOf(markers.getAll())).toEqual(['shop-1', 'image-1', 'chat-1']);
  expect(await fetched(markers, 3)).toEqual(['shop-3', 'image-3', 'chat-3']);
});

test('a guest sees the rest of the map if open chats are only for people with an account', async () => {
  const refused = new RequestFailure('status', { code: ResponseCode.UNAUTHORIZED });
  vi.spyOn(chatApi, 'fetchGroupsOnMap').mockRejectedValue(refused);
  expect(await fetched(new MapMarkers('POST_LIST'), 1)).toEqual(['shop-1', 'image-1']);
});

test('an answer for somebody who has signed out is dropped', async () => {
  const markers = new MapMarkers('POST_LIST');
  const found = markers.fetch(around(1));
  // Moves the generation on between question and answer, as a change of account would.
  nextGeneration();
  held.settle(1);
  expect(await found).toBeUndefined();
  expect(markers.getAll()).toEqual([]);
});

/**
 * Without a latitude the file has no position at all, so it gives no marker.
 */
const file = (id: string, latitude?: number) => ({
  id,
  file_data: { url: `${id}.jpg`, ...(latitude && { latitude, longitude: 127 }) },
});

test('a post shows its pictures as they are now, also when an older answer is on its way', async () => {
  const markers = new MapMarkers('POST_LIST');
  await fetched(markers, 1);
  // Only `a` has a position. It joins the end of the images, which come before the chats.
  markers.showPost({ id: 'new', files: [file('a', 1), file('b')] });
  expect(idsOf(markers.getAll())).toEqual(['shop-1', 'image-1', 'a', 'chat-1']);
  markers.showPost({ id: 'new' });
  expect(idsOf(markers.getAll())).toContain('a');
  // The new list replaces the old one: `a` is gone, and `b` has no position to show.
  markers.showPost({ id: 'new', files: [file('b')] });
  expect(idsOf(markers.getAll())).toEqual(['shop-1', 'image-1', 'chat-1']);

  const found = markers.fetch(around(2));
  // Removed after the question was sent. The answer still holds `image-2` of this post, and the
  // change has to be applied to it again.
  markers.removePost('post');
  held.settle(2);
  expect(idsOf(await found)).toEqual(['shop-2', 'chat-2']);
  // This question was asked after the removal, so its answer is taken as it comes and the post's
  // picture is back.
  expect(await fetched(markers, 3)).toEqual(['shop-3', 'image-3', 'chat-3']);
});

// 101 is `MINE` and 105 is `FRIENDS`. In the last case no images are asked for, so there is no
// layer in which a post could show.
test.each([
  ['the person’s own posts', { postRequest: { privacy_settings_filters: [101] } }, true],
  ['friends only', { postRequest: { privacy_settings_filters: [105] } }, false],
  ['shops only', { businessRequest: { business_areas: ['001'] } }, false],
])('a new post on a map that shows %s', async (_, filter, isShown) => {
  const markers = new MapMarkers('POST_LIST');
  await fetched(markers, 1, filter);
  markers.showPost({ id: 'new', files: [file('a', 1)] });
  expect(idsOf(markers.getAll())?.includes('a')).toBe(isShown);
});
