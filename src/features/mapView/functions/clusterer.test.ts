/*
 * Checks the map's calculations without drawing a map: how points are joined and counted, how the
 * slider's track relates zoom to offset, and how the compass adds up its angle. `point` and
 * `image` build the points, and `viewOf` makes the viewport that `markersInView` is asked with.
 */
import { expect, test } from 'vitest';
import { regionAt } from '@/core/platform/map/geometry';
import type { MapMarkerFeature, MapMarkerType } from '../constants/markers';
import { createClusterer, describeCluster } from './clusterer';
import { offsetOfZoom, turnCompass, zoomAtOffset } from './zoomTrack';

/**
 * The picture's address is built from the id, so the address in a result tells which point lent
 * its look. The cast lets a case give just the data it needs.
 */
const point = (markerType: MapMarkerType, id: string, data: object = {}, at = [127, 37.5]) =>
  ({
    type: 'Feature',
    geometry: { type: 'Point', coordinates: at },
    properties: { id: `${markerType}-${id}`, markerType, data: { id, ...data }, url: `${id}.jpg` },
  }) as MapMarkerFeature;
const image = (post: string | number, id: string, at?: number[]) => point('ALBUM', id, { post_id: post }, at);

const options = { minZoom: 3, maxZoom: 20, radius: 80 };
const size = { width: 400, height: 800 };
const viewOf = (longitude: number, zoom: number) => ({
  region: regionAt({ latitude: 37.5, longitude }, zoom, size),
  zoom,
  heading: 0,
  ...size,
});

// Points count as one if they share a post or a card; otherwise their own ids keep them apart. In
// the shop's case the picture comes second and still gives the look.
test.each([
  ['pictures of two posts', [image('a', '1'), image('a', '2'), image('b', '3')], 2, '1.jpg'],
  ['pictures of one post', [image('a', '1'), image('a', '2')], 1, '1.jpg'],
  ['posts whose ids came as numbers', [image(7, '1'), image(8, '2')], 2, '1.jpg'],
  [
    'one card with two addresses',
    ['1', '2'].map(id => point('BUSINESS_CARD', id, { business_card_id: 'c' })),
    1,
    '1.jpg',
  ],
  ['a shop before a picture', [point('BUSINESS', 's'), image('a', '1')], 2, '1.jpg'],
  ['nothing', [], 0, undefined],
])('a cluster counts things, not points, and looks like its first picture: %s', (_, leaves, count, url) => {
  const overview = describeCluster(leaves);
  expect([overview.count, overview.firstMarker?.properties.url]).toEqual([count, url]);
});

test('two posts at one spot stay one marker down to the street, whose tap gives both', () => {
  const clusterer = createClusterer([image('a', '1'), image('b', '2')], options);
  // The app's zoom runs one ahead of the index: 20 asks for level 19, the last on which the index
  // joins points. One level higher the two would come out singly.
  for (const zoom of [3, 12, 20]) {
    const [cluster, ...others] = clusterer.markersInView(viewOf(127, zoom));
    expect([others, cluster?.pointsCount, cluster?.markerType]).toEqual([[], 2, 'ALBUM']);
    expect(clusterer.getChildrenMarkerList(cluster?.clusterId)).toHaveLength(2);
  }
});

test('only what is in view is drawn, also across the date line', () => {
  // The first two points are 0.21 degrees apart, about 153 points on the screen at zoom 10. That
  // is beyond the radius of 80, so they stay two markers, and both fit in a width of 400.
  const clusterer = createClusterer([image('a', '1', [179.99, 37.5]), image('b', '2', [-179.8, 37.5]), image('c', '3')], options); // prettier-ignore
  const ids = (longitude: number) => clusterer.markersInView(viewOf(longitude, 10)).map(({ id }) => id).sort(); // prettier-ignore
  expect(ids(180)).toEqual(['ALBUM.ALBUM-1', 'ALBUM.ALBUM-2']);
  expect(ids(-179.9)).toEqual(['ALBUM.ALBUM-1', 'ALBUM.ALBUM-2']);
  expect(ids(127)).toEqual(['ALBUM.ALBUM-3']);
});

test('a cluster of earlier points has no members any more', () => {
  // With no points there are no clusters, so any number is an unknown id; `undefined` is what a
  // single marker has for its cluster id.
  const clusterer = createClusterer([], options);
  expect([clusterer.getChildrenMarkerList(1234), clusterer.getChildrenMarkerList(undefined)]).toEqual([[], []]);
});

/**
 * 17 levels share 150 points, about 8.8 for each. Zoom 12 is 8 levels below the top, hence 70.6.
 */
const track = { minZoom: 3, maxZoom: 20, maxY: 150 };

test.each([
  [12, 70.6],
  [13, 61.8],
  [20, 0],
  [3, 150],
])('zoom %d stands %d points from the top', (zoom, y) => {
  expect(offsetOfZoom(zoom, track)).toBeCloseTo(y, 1);
  expect(zoomAtOffset(y, track)).toBe(zoom);
});

// An offset of 10 is 1.13 levels down, which rounds to 19; beyond the ends the zoom stops at 20
// and 3.
test.each([
  ['dragged to 10 points', 10, 19],
  ['dragged above the track', -40, 20],
  ['dragged below it', 400, 3],
])('%s', (_, y, zoom) => expect(zoomAtOffset(y, track)).toBe(zoom));

test('the compass turns the shorter way, and never back through a full turn', () => {
  // The picture turns against the heading. For 350 that is -350 or 10, and 10 is nearer to 0; for
  // 300 it is -300 or 60, and from -90 the way to 60 is shorter, 150 against 210.
  expect([turnCompass(0, 350), turnCompass(-90, 300)]).toEqual([10, 60]);
  // Four quarter turns add up to -360; a return to 0 would spin the picture all the way back.
  expect([90, 180, 270, 0].reduce(turnCompass, 0)).toBe(-360);
});
