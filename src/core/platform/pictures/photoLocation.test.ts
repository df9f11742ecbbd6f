/*
 * Tests the EXIF reader on a JPEG header built byte by byte, in both byte orders, then on a
 * truncated one and on files without EXIF data. The builder writes a main directory whose single
 * entry points to the GPS directory, and that directory's four entries point to or hold the
 * values.
 */
import { expect, test } from 'vitest';
import { readPhotoLocation } from './photoLocation';

/** The header of a JPEG with GPS data. */
function photo(
  [latitude, northOrSouth]: [number[], string],
  [longitude, eastOrWest]: [number[], string],
  isLittle: boolean,
) {
  const view = new DataView(new ArrayBuffer(200));
  // EXIF offsets count from the byte-order mark, which is at byte 12 of the file.
  const short = (at: number, value: number) => view.setUint16(12 + at, value, isLittle);
  const long = (at: number, value: number) => view.setUint32(12 + at, value, isLittle);
  const entry = (at: number, tag: number, type: number, count: number) => {
    short(at, tag);
    short(at + 2, type);
    long(at + 4, count);
  };
  // JPEG markers and lengths are big-endian whatever order the EXIF data uses.
  [0xffd8, 0xffe1, 180, 0x4578, 0x6966, 0].forEach((value, i) => view.setUint16(2 * i, value));
  short(0, isLittle ? 0x4949 : 0x4d4d);
  short(2, 42);
  long(4, 8);
  short(8, 1);
  entry(10, 0x8825, 4, 1);
  long(18, 26);
  short(26, 4);
  // Latitude (i = 0) puts tags 1 and 2 at offsets 28 and 40, longitude (i = 1) tags 3 and 4 at 52
  // and 64. The letter fits inside its entry; the three fractions don't, so their entry holds an
  // offset, 80 or 104.
  [northOrSouth, eastOrWest].forEach((ref, i) => {
    entry(28 + 24 * i, 1 + 2 * i, 2, 2);
    view.setUint8(12 + 36 + 24 * i, ref.charCodeAt(0));
    entry(40 + 24 * i, 2 + 2 * i, 5, 3);
    long(48 + 24 * i, 80 + 24 * i);
  });
  // Each number becomes a fraction over 100, so 33 degrees are stored as 3300/100.
  [...latitude, ...longitude].forEach((value, i) => {
    long(80 + 8 * i, value * 100);
    long(84 + 8 * i, 100);
  });
  return new Blob([view], { type: 'image/jpeg' });
}

test.each([true, false])("reads a photo's GPS position (little-endian: %s)", async isLittle => {
  const sydney = photo([[33, 51, 24.48], 'S'], [[151, 12, 55.4], 'E'], isLittle);
  const { latitude, longitude } = (await readPhotoLocation(sydney))!;
  expect([latitude, longitude]).toEqual([expect.closeTo(-33.8568, 4), expect.closeTo(151.2154, 4)]);
  // The fractions start at byte 92, so 90 bytes keep the directories but lose what they point to.
  const cutOff = new Blob([sydney.slice(0, 90)], { type: 'image/jpeg' });
  expect(await readPhotoLocation(cutOff)).toBeUndefined();
});

test('other files have no position', async () => {
  for (const type of ['image/jpeg', 'image/png']) {
    expect(await readPhotoLocation(new Blob(['no picture'], { type }))).toBeUndefined();
  }
  expect(await readPhotoLocation(new Blob([], { type: 'image/jpeg' }))).toBeUndefined();
});
