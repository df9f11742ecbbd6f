/*
 * Runs the map's helper functions on plain values, from the camera's region to the order of tiles
 * in the panel's grid, without rendering anything. Most tests are tables in which each row names
 * its case and gives the input and the exact result. The marker tests follow one path: a record
 * becomes a feature, markers under a tap are split into lists, and those lists are woven into a
 * grid. The last test depends on the stored token, which it sets itself.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { setToken } from '@/core/storage/signInKeys';
import { MapDisplayType, type MapMarker, type MapMarkerType } from '@/features/mapView/constants/markers';
import {
  calculateZoomFromRegion,
  getInitialRegion,
  getRadiusFromRegion,
  getValidPosition,
  getZoomFromRegion,
} from '@/features/mapView/functions/region';
import { getStoryFilter } from './audiences';
import { getMapFilterImageList } from './getMapFilterImageList';
import { getArrangeMarkersIntoGrid, getMarkersByType } from './markerGrid';
import { convertDataToMarker, getMarkerBusinessUrl } from './markers';

afterEach(() => vi.restoreAllMocks());

const SEOUL = { latitude: 37.52, longitude: 127.05 };

// Results are whole kilometres. At a factor of 1.5 a span of 0.011 degrees gives 0 and 0.012 gives
// 1, while a factor of 3 lifts the same 0.011 to 1. A span of NaN must end as 0, not as NaN in a
// request.
test.each([
  ['the map tab at its start', getInitialRegion(SEOUL, 10).latitudeDelta, 1.5, 29],
  ['a few streets', 0.022, 1.5, 1],
  ['just under a kilometre', 0.011, 1.5, 0],
  ['just over a kilometre', 0.012, 1.5, 1],
  ['a wider search around the same streets', 0.011, 3, 1],
  ['a map of size 0', Number.NaN, 1.5, 0],
])('search radius: %s', (_, latitudeDelta, factor, kilometres) => {
  // The longitude span is the same in every row, so only the latitude span and the factor can
  // account for the differences.
  expect(getRadiusFromRegion({ ...SEOUL, latitudeDelta, longitudeDelta: 1 }, factor)).toBe(kilometres);
});

test('zoom: requests carry a higher level than the camera has', () => {
  const region = (longitudeDelta: number) => ({ ...SEOUL, latitudeDelta: 1, longitudeDelta });
  // The span is 360 degrees halved once per level: 360 / 2^3 = 45, and 360 / 2^12 = 0.087890625
  // for level 12 below.
  expect(getInitialRegion(SEOUL, 3)).toEqual({ ...SEOUL, latitudeDelta: 45, longitudeDelta: 45 });
  expect([45, 0.087890625].map(span => calculateZoomFromRegion(region(span)))).toEqual([3, 12]);
  // With a width of 360 the same two spans come out exactly one level higher, 4 and 13 instead of
  // 3 and 12.
  expect([45, 0.087890625].map(span => getZoomFromRegion(region(span), 360))).toEqual([4, 13]);
});

// Zero is a real coordinate, so a check for truthy values would fail the equator row. The limits
// themselves count as valid, and swapped values are caught here because 127 is beyond the 90
// degrees a latitude can have.
test.each([
  ['a place', 37.5, 127, true],
  ['the corner of the map', -90, 180, true],
  ['on the equator', 0, 0, true],
  ['none', undefined, null, false],
  ['half of one', 37.5, undefined, false],
  ['a text', '37.5', '127', false],
  ['latitude and longitude swapped', 127, 37.5, false],
  ['no number', Number.NaN, 127, false],
])('position: %s', (_, latitude, longitude, isValid) => {
  expect(getValidPosition(latitude, longitude)).toEqual(isValid ? { latitude, longitude } : undefined);
});

test('a marker: longitude first, and the kind in its id', () => {
  const image = { id: 'i9', post_id: 'p1', file_data: { url: 'a.jpg' } };
  // The feature's url is the one handed in, a.png, although the record has a.jpg of its own.
  expect(convertDataToMarker(10.5, 106.7, image as never, 'ALBUM', 'p1-i9', 'a.png')).toEqual({
    type: 'Feature',
    geometry: { type: 'Point', coordinates: [106.7, 10.5] },
    properties: { id: 'ALBUM-p1-i9', markerType: 'ALBUM', data: image, url: 'a.png' },
  });
});

test.each([
  ['its avatar', { avatar: 'a.jpg', medias: [{ file_data: { url: 'b.jpg' } }] }, 'thumbnail_a.png'],
  ['its first picture', { avatar: '', medias: [{ file_data: { url: 'b.jpg' } }] }, 'thumbnail_b.png'],
  ["its post's picture", { medias: [], post_media: { file_data: { url: 'c.jpg' } } }, 'thumbnail_c.png'],
  ['none', {}, undefined],
])('the picture of a business: %s', (_, business, ending) => {
  // Only the last part of the address is compared, so the row doesn't depend on the host or folder
  // before it. Without a picture the optional chain passes undefined on to the comparison.
  expect(
    getMarkerBusinessUrl({ id: 'b', ...business })
      ?.split('/')
      .at(-1),
  ).toBe(ending);
});

test('a post shows its most liked picture and how many it has', () => {
  // Modules run in strict mode, where a write to a frozen object throws. The test therefore fails
  // if the grouping changes a marker or its data in place instead of copying.
  const marker = (markerType: MapMarkerType, data: object) =>
    Object.freeze({ id: JSON.stringify(data), markerType, data: Object.freeze(data) }) as unknown as MapMarker;
  // The likes are 2, 5 and 5. The second picture replaces the first, but the third doesn't replace
  // the second, because a tie keeps the one already shown.
  const [few, many, asMany] = ['few', 'many', 'as many'].map((id, i) =>
    marker('ALBUM', { id, post_id: '7', total_likes: i === 0 ? 2 : 5 }),
  ) as [MapMarker, MapMarker, MapMarker];
  // Missing likes become NaN, and NaN < 9 is false, so the picture that came first stays shown and
  // only its count rises to 2.
  const unknownLikes = marker('ALBUM', { id: 'unknown', post_id: '8' });
  const liked = marker('ALBUM', { id: 'liked', post_id: '8', total_likes: 9 });
  // A missing and an empty post id both leave a picture without a group: it is listed by itself
  // and gets no total.
  const [alone, alsoAlone] = [marker('ALBUM', { id: 'x' }), marker('ALBUM', { id: 'y', post_id: '' })];
  // The card shares the key 7 with the post above. They stay apart because the marker type is part
  // of the group's name.
  const [person, shop, card, chat] = [
    marker('USER_PROFILE', { id: 'p' }),
    marker('BUSINESS', { id: 'b' }),
    marker('BUSINESS_CARD', { id: 'c', business_card_id: '7' }),
    marker('COMMUNITY', { id: 'g' }),
  ];

  const found = getMarkersByType([few, many, person, alone, card, chat, asMany, shop, alsoAlone, unknownLikes, liked]);
  expect(found.radomPosList).toEqual([person, shop]);
  expect(found.otherList).toEqual([chat]);
  // Pictures without a group come first, then the groups in the order in which their first marker
  // was met. Replacing the shown picture keeps a Map entry's place, so post 7 stays ahead of the
  // card that came before its last picture.
  expect(found.sortList.map(({ data }) => [data.id, 'total' in data ? data.total : undefined])).toEqual([
    ['x', undefined],
    ['y', undefined],
    ['many', 3],
    ['c', 1],
    ['unknown', 2],
  ]);
  expect(getMarkersByType(undefined)).toEqual({ radomPosList: [], sortList: [], otherList: [] });
});

test.each([
  ['people keep their columns', ['P1', 'P2'], ['A', 'B', 'C', 'D'], ['G'], [2, 0], 'A B P1 P2 C D G'],
  ['more people than rows of pictures', ['1', '2', '3', '4', '5'], [], [], [0, 1, 2, 0, 1], '1 2 3 4 5'],
  ['no people', [], ['A', 'B'], ['G', 'H'], [], 'A B G H'],
  ['a row that stays short', ['P'], ['A'], [], [2], 'A P'],
  ['nothing', [], [], [], [], ''],
])('grid: %s', (_, fixed, sorted, other, columns, order) => {
  // In the first case, seven items need three rows. Column 2 makes the first row A B P1, column 0
  // makes the second P2 C D, and G is left for the third. A column beyond a short row's end just
  // appends, hence A P.
  expect(getArrangeMarkersIntoGrid(fixed, sorted, other, columns).join(' ')).toBe(order);
});

test('grid: without columns, everything is still there once', () => {
  const [fixed, sorted] = [
    ['P1', 'P2'],
    ['A', 'B', 'C', 'D', 'E'],
  ];
  // With no columns given they are drawn at random, so the order differs between runs and only the
  // sorted contents can be compared.
  const order = getArrangeMarkersIntoGrid(fixed, sorted);
  expect(order.toSorted()).toEqual([...fixed!, ...sorted!].toSorted());
});

test("a post's pictures follow its latest version", () => {
  const image = (id: string, post_id = 'p') => ({ id, post_id });
  const current = [image('1'), image('other', 'q'), image('2')];
  const ids = (incoming?: { id: string; post_id: string }[]) =>
    getMapFilterImageList('p', current, incoming).map(({ id }) => id);
  // Picture 1 is gone from the new version, 2 keeps its place and 3 is appended, although 3 came
  // in first. The other post's picture is untouched.
  expect(ids([image('3'), image('2')])).toEqual(['other', '2', '3']);
  expect([ids([]), ids()]).toEqual([['other'], ['other']]);
});

// The token changes the default audiences of the post list, while the personal map gives the same
// list in both states.
test('whose posts are shown by default', () => {
  setToken('');
  expect(getStoryFilter(MapDisplayType.POST_LIST)).toEqual([129]);
  expect(getStoryFilter(MapDisplayType.ONLY_PERSONAL)).toEqual([101]);
  setToken('token');
  expect(getStoryFilter(MapDisplayType.POST_LIST)).toEqual([100, 101, 102, 103, 104, 105, 129]);
  expect(getStoryFilter(MapDisplayType.ONLY_PERSONAL)).toEqual([101]);
  setToken('');
});
