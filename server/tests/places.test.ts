/*
 * Checks the search for places and the way back from a point to its name. A keyword gives
 * suggestions, the place_id of one leads to its details, and those carry the numbers of its
 * country, province and district. The tests only read from the shared server, apart from Emma's
 * sign-in at the start.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { startServer, type RunningServer } from '../start';
import { Device } from './device';

let server: RunningServer;
let emma: Device;
beforeAll(async () => {
  server = await startServer({ quiet: true });
  emma = await new Device(server).signInAs('emma');
});
afterAll(() => server.close());

const search = async (keyword: string): Promise<string[]> =>
  (await emma.call('business/owner/address/autocomplete-place', { keyword })).map(
    (place: { description: string }) => place.description,
  );

// Small letters, capitals with Vietnamese accents, Korean script and the mere beginning of a name
// all have to lead to the place.
test.each([
  ['da nang', 'Da Nang, Vietnam'],
  ['ĐÀ LẠT', 'Đà Lạt, Lâm Đồng, Vietnam'],
  ['강남', 'Gangnam-gu, Seoul, South Korea'],
  ['melb', 'Melbourne, Victoria, Australia'],
])('typing "%s" finds %s first', async (keyword, place) => expect((await search(keyword))[0]).toBe(place));

test('nothing is found for blanks and for nonsense', async () => {
  expect([await search('  '), await search('xyzzyx')]).toEqual([[], []]);
});

test('a suggestion leads to its place, with the ids of its regions', async () => {
  const [{ place_id }] = await emma.call('business/owner/address/autocomplete-place', { keyword: 'gangnam' });
  const place = await emma.call('business/owner/address/place-detail', { place_id });
  expect(place).toMatchObject({ country_id: 1, province_id: 9, district_id: 148 });
  // With one decimal the latitude may differ by less than 0.05.
  expect(place.latitude).toBeCloseTo(37.52, 1);
  await expect(emma.call('business/owner/address/place-detail', { place_id: 'nowhere' })).rejects.toThrow();
});

test.each([
  ['Mapo in Seoul', 37.5606, 126.9256, 'Mapo-gu, Seoul, South Korea', 157],
  [
    'a district of Saigon, whose number is a word in one of the lists',
    10.77,
    106.7,
    'Quận Bốn, Hồ Chí Minh, Vietnam',
    284,
  ],
  ['the open sea', 0, 0, undefined, undefined],
])('a point is called by what lies next to it: %s', async (_, latitude, longitude, name, district) => {
  const place = await emma.call('social/address/reverse-geocode', { latitude, longitude });
  // The answer repeats the point that was asked about, not the middle of the district. Out at sea
  // it still has the coordinates, but no name and no district.
  expect([place.name, place.district_id, place.latitude, place.longitude]).toEqual([
    name,
    district,
    latitude,
    longitude,
  ]);
});
