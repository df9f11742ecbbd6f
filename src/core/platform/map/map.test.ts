/*
 * Checks the map's arithmetic and its bundled ground without drawing anything. The geometry tests
 * share one phone-sized viewport, built by `viewOf` from a centre, zoom and heading, and compare
 * results with values worked out by hand. The last two cover the text form of lines and the data
 * stored in it.
 */
import { expect, test } from 'vitest';
import { boundsInView, isOnMap, placeOnScreen, regionAt, toPoints, toPosition } from './geometry';
import { lineToText, textToLine, type Line } from './ground/lines';
import { readPlaces } from './ground/places';
import { places } from './ground/places.json';
import shapes from './ground/shapes.json';

const phone = { width: 360, height: 640 };
const seoul = { latitude: 37.566, longitude: 126.978 };
const viewOf = (centre: typeof seoul, zoom: number, heading = 0) => ({
  region: regionAt(centre, zoom, phone),
  zoom,
  heading,
  ...phone,
});

test.each([
  ['Seoul', seoul, 12],
  ['beyond the date line', { latitude: -17.7, longitude: -179.9 }, 9],
  ['the far south', { latitude: -84, longitude: 0 }, 3],
])('a position survives the way to the screen and back: %s', (_, position, zoom) => {
  const back = toPosition(toPoints(position, zoom), zoom);
  expect(back.latitude).toBeCloseTo(position.latitude, 9);
  expect(back.longitude).toBeCloseTo(position.longitude, 9);
});

test('a region spans what the map shows, and one level more shows half of it', () => {
  const { longitudeDelta, latitudeDelta } = regionAt(seoul, 12, phone);
  // At zoom 12 the earth is 256 × 4096 = 1,048,576 points wide, so 360 points span about 0.124
  // degrees.
  expect(longitudeDelta).toBeCloseTo((360 * 360) / 256 / 2 ** 12, 9);
  // Mercator stretches the map by 1 / cos(latitude), so a point covers fewer degrees northwards.
  // The cosine is that of the middle alone, hence only 3 decimals.
  expect(latitudeDelta).toBeCloseTo((longitudeDelta * 640 * Math.cos((37.566 * Math.PI) / 180)) / 360, 3);
  expect(regionAt(seoul, 13, phone).latitudeDelta).toBeCloseTo(latitudeDelta / 2, 4);
});

test('a marker on the other side of the date line is drawn beside the middle, not around the earth', () => {
  const { x } = placeOnScreen({ latitude: 0, longitude: -179.9 }, viewOf({ latitude: 0, longitude: 179.9 }, 8));
  // The short way is 0.2 degrees, about 36 points at zoom 8. The long way would be some 65,500.
  expect(x).toBeCloseTo((0.2 / 360) * 256 * 2 ** 8, 6);
});

test('on a map that faces east, what lies east is at the top', () => {
  const { x, y } = placeOnScreen({ ...seoul, longitude: 127 }, viewOf(seoul, 12, 90));
  // 0.022 degrees of longitude are about 64 points here. Negative `y` is above the middle.
  expect(y).toBeLessThan(-50);
  expect(Math.abs(x)).toBeLessThan(0.001);
});

test('a turned map shows further to the sides than a straight one', () => {
  const [west, south, east, north] = boundsInView(viewOf(seoul, 12));
  // Facing east, the screen's 640 points run from west to east and its 360 from south to north.
  const turned = boundsInView(viewOf(seoul, 12, 90));
  expect(turned[0]).toBeLessThan(west);
  expect(turned[2]).toBeGreaterThan(east);
  expect(turned[1]).toBeGreaterThan(south);
  expect(turned[3]).toBeLessThan(north);
});

test.each([
  [{ latitude: 37, longitude: 127 }, true],
  [{ latitude: 37, longitude: null }, false],
  [{ latitude: '37', longitude: 127 }, false],
  [{ latitude: 370, longitude: 127 }, false],
  [{ latitude: NaN, longitude: 127 }, false],
  [undefined, false],
])('%j can stand on a map: %s', (position, expected) => expect(isOnMap(position)).toBe(expected));

test('a line keeps its points, to about 100 metres', () => {
  // Three decimals are steps of about 111 metres of latitude, so these points come back exactly.
  // 180.5 must not turn into -179.5.
  const line: Line = [[126.978, 37.566], [-179.999, -89], [180.5, 0]]; // prettier-ignore
  expect(textToLine(lineToText(line))).toEqual(line);
});

test('the ground has closed areas, and the places that people look for', () => {
  for (const ring of [shapes.land, shapes.lakes].join(',').split(/[ ,]/)) {
    const points = textToLine(ring);
    // A closed ring repeats its first point at the end, so even a triangle has four.
    expect([points.length > 3, points[0]]).toEqual([true, points.at(-1)]);
  }
  const known = readPlaces(places);
  expect(known.filter(place => !isOnMap(place))).toEqual([]);
  expect(known.find(({ name }) => name === 'Gangnam-gu')).toMatchObject({ localName: '강남구', country: 'KR' });
  expect(known.find(({ localName }) => localName === 'Đà Nẵng')?.latitude).toBeCloseTo(16.07, 1);
});
