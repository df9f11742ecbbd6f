/*
 * Checks the clipping of rings on small squares, and the two quick selections of the ground on the
 * real data: that they stay small, hold the expected names and have closed outlines.
 */
import { expect, test } from 'vitest';
import { clipRing, type Box } from './ground/clip';
import { CLOSE_ZOOM, groundAround, groundFromAfar } from './ground/groundData.web';
import type { Line } from './ground/lines';

const box: Box = [0, 0, 10, 10];

/**
 * The shoelace formula. The repeated end point of a closed ring adds nothing, the direction
 * doesn't matter, and an empty ring gives 0.
 */
function areaOf(ring: Line) {
  const twice = ring.reduce((sum, [x, y], i) => {
    const [nextX, nextY] = ring[(i + 1) % ring.length]!;
    return sum + x * nextY - nextX * y;
  }, 0);
  return Math.abs(twice) / 2;
}

test.each<[string, Line, number]>([
  ['within', [[1, 1], [3, 1], [3, 3], [1, 3], [1, 1]], 4], // prettier-ignore
  ['over a corner', [[8, 8], [12, 8], [12, 12], [8, 12], [8, 8]], 4], // prettier-ignore
  ['all around', [[-5, -5], [15, -5], [15, 15], [-5, 15], [-5, -5]], 100], // prettier-ignore
  ['outside', [[12, 1], [14, 1], [14, 3], [12, 1]], 0], // prettier-ignore
])('the part of an area that is in view: %s', (_, ring, area) => {
  const clipped = clipRing(ring, box);
  expect(areaOf(clipped)).toBeCloseTo(area, 9);
  // Holds for the empty result too, where both sides are undefined.
  expect(clipped[0]).toEqual(clipped.at(-1));
});

// The last check compares half a screen's height with the 4 degrees that are loaded to each side:
// 360 * 900 / 512 / 256 is about 2.47 degrees, and half of that 1.24.
test('a map of Seoul begins with its surroundings: land, rivers, and names in the person’s language', async () => {
  const ground = await groundAround({ latitude: 37.52, longitude: 127.05 }, 'ko');
  expect(JSON.stringify(ground).length).toBeLessThan(300_000);
  expect(JSON.stringify(ground.places)).toContain('강남구');
  expect(JSON.stringify(ground.places)).not.toContain('Melbourne');
  expect(ground.land.features.length).toBeGreaterThan(0);
  // A phone's height at the widest view that begins this way.
  expect((360 * 900) / 512 / 2 ** CLOSE_ZOOM / 2).toBeLessThan(4);
});

test('a map of the whole earth begins with its large outlines, which are closed', async () => {
  const { land, places } = await groundFromAfar('ko');
  expect(JSON.stringify(land).length).toBeLessThan(1_000_000);
  expect(JSON.stringify(places)).toContain('대한민국');
  for (const { geometry } of land.features)
    for (const ring of (geometry as GeoJSON.Polygon).coordinates)
      expect([ring.length > 3, ring[0]]).toEqual([true, ring.at(-1)]);
});
