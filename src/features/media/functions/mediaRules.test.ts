/*
 * Checks the arithmetic and rules of the media feature against worked numbers, without rendering
 * anything: cropping, the gallery's paging, the picker's filters, thumbnail addresses, expiry and
 * whether a video's page is in view. The crop cases share one frame and one photo.
 */
import { expect, test, vi } from 'vitest';
import { PHOTO_HOST, VIDEO_HOST } from '@/core/utils/files/mediaHosts';
import { coverScale, framedArea, frameOf, turnedFrame, zoomed } from './cropGeometry';
import { getPhotoDisplayList } from './displayList';
import { renderWindow, rubberBand, snapPoint } from './galleryGeometry';
import { isExpired, thumbnailOf } from './previewEntry';
import { isInViewPort } from './visibility';

// Vitest hoists this above the imports, so the modules under test see the fixed hosts too, while
// the other exports stay real.
vi.mock(import('@/core/utils/files/mediaHosts'), async original => ({
  ...(await original()),
  PHOTO_HOST: 'https://media.example/photo',
  VIDEO_HOST: 'https://media.example/video',
}));

const frame = frameOf(343, 2 / 3, false);
const photo = { width: 4000, height: 3000 };
const CENTRE = { x: 0, y: 0 };

// The photo opens at 343 / 4000 = 0.08575, which is also its least scale. The tiny picture needs
// 343 / 50 = 6.86 to cover the frame, which for it overrides the limit of 5.
test.each([
  ['a photo zooms back out to where it opened', photo, 0.01, 0.08575],
  ['a photo zooms in no further than 5', photo, 1000, 5],
  ['a tiny picture keeps covering the frame', { width: 50, height: 40 }, 2, 6.86],
])('crop: %s', (_, picture, factor, scale) => {
  const start = { ...CENTRE, scale: 2 * coverScale(picture, frame) };
  expect(zoomed(start, factor, CENTRE, picture, frame).scale).toBeCloseTo(scale);
});

// The areas are left, top, width and height in the photo's own pixels. At scale 0.343 the frame
// spans 1000 of them, so moving left by 343 shifts the centred left edge from 1500 to 2500.
test.each([
  ['as it opens', { ...CENTRE, scale: 0.08575 }, [0, 167, 4000, 2667]],
  ['dragged beyond its top left corner', { x: 9999, y: 9999, scale: 0.343 }, [0, 0, 1000, 667]],
  ['moved to the left', { x: -343, y: 0, scale: 0.343 }, [2500, 1167, 1000, 667]],
  ['while it is still growing to cover the frame', { ...CENTRE, scale: 0.01 }, [0, 167, 4000, 2667]],
])('crop: the framed pixels %s', (_, placement, area) => {
  // `Object.values` follows the order in which `framedArea` creates its properties, so reordering
  // them there breaks these cases.
  expect(Object.values(framedArea(placement, photo, frame)).map(Math.round)).toEqual(area);
});

// At scale 5 the picture is 250 by 200, which covers the turned width of 229 but not the height of
// 343, so only the height shrinks.
test('crop: a turned frame shrinks to a picture that is too small for it', () => {
  const turned = turnedFrame({ width: 50, height: 40 }, frameOf(343, 2 / 3, true));
  expect([Math.round(turned.frame.width), turned.frame.height, turned.leastScale]).toEqual([229, 200, 5]);
});

// The flick heads for -420 + 0.25 × -800 = -620, which is nearer to -800. At -600 both points are
// 200 away and the earlier one wins.
test.each([
  ['a slow release before half the way', -590, 0, -400],
  ['a short flick', -420, -800, -800],
  ['a tie', -600, 0, -400],
])('gallery: %s', (_, position, velocity, target) => {
  expect(snapPoint(position, velocity, [0, -400, -800])).toBe(target);
});

// Five to render means a reach of 2. At the end of the loop, 7 to 11 wrap to 7, 8, 9, 0, 1 and are
// sorted; in a loop of two the repeats collapse.
test.each([
  ['the first item', 0, 10, false, [0, 1, 2]],
  ['the middle of a million', 500_000, 1e6, false, [499_998, 499_999, 500_000, 500_001, 500_002]],
  ['the end of a loop', 9, 10, true, [0, 1, 7, 8, 9]],
  ['a loop of two', 0, 2, true, [0, 1]],
  ['an empty list', 0, 0, false, []],
])('gallery: mounted at %s', (_, current, length, loop, mounted) => {
  expect(renderWindow(current, length, 5, loop)).toEqual(mounted);
});

test('gallery: a drag beyond the end follows ever more slowly', () => {
  // The results are -50, about 48.4 and about 86.3, so the second 100 adds only about 37.9.
  const [inside, near, far] = [-50, 100, 200].map(value => rubberBand(value, -400, 0, 400)) as [number, number, number];
  expect(inside).toBe(-50);
  expect(near).toBeLessThan(100);
  expect(far - near).toBeGreaterThan(0);
  expect(far - near).toBeLessThan(near);
});

test.each([
  ['the shown page', 390, true],
  ['the shown page, measured a hair too wide', 390.01, true],
  ['the next page', 820, false],
  ['the previous page', -40, false],
])('a video on %s', (_, rectWidth, isVisible) => {
  expect(isInViewPort({ rectTop: 90, rectBottom: 750, rectWidth }, 390)).toBe(isVisible);
});

// These files have no name, so the `uri` decides. `d` isn't recognised as an image and therefore
// counts as a video.
test.each([
  ['Photos', 'ALL', 'a.jpg b.HEIC'],
  ['Videos', 'ALL', 'c.mp4 d'],
  ['All', 'LOCATION', 'a.jpg c.mp4'],
  ['Photos', 'NO_LOCATION', 'b.HEIC'],
  ['All', 'NONE', ''],
] as const)('the picker shows of %s with the filter %s: %s', (kind, filter, shown) => {
  const location = { latitude: 1, longitude: 2 };
  const list = [{ uri: 'a.jpg', location }, { uri: 'b.HEIC' }, { uri: 'c.mp4', location }, { uri: 'd' }];
  const uris = getPhotoDisplayList(list, kind, filter).map(({ uri }) => uri);
  expect(uris.join(' ')).toBe(shown);
});

test.each(['a.jpg', `${PHOTO_HOST}/a.jpg`, `${VIDEO_HOST}/a.mp4`, `${PHOTO_HOST}/thumbnail_a.png`])(
  'the strip loads a thumbnail for %s',
  url => expect(thumbnailOf({ url })).toBe(`${PHOTO_HOST}/thumbnail_a.png`),
);

// At 10:00:50 an end of 10:00:01 is 49 seconds past but in the same minute, so it hasn't expired
// yet. An entry without an end doesn't expire.
test('a picture expires after its minute', ({ onTestFinished }) => {
  vi.useFakeTimers({ now: new Date('2025-03-01T10:00:50Z') });
  onTestFinished(() => void vi.useRealTimers());
  const ends = ['2025-03-01T09:59:59Z', '2025-03-01T10:00:01Z', undefined];
  expect(ends.map(expired_at => isExpired({ url: 'a.jpg', expired_at }))).toEqual([true, false, false]);
});
