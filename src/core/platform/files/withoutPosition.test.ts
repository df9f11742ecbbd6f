/*
 * Checks that taking the position out of photos and videos leaves the rest of their content as it
 * was. Photos are encoded by sharp, the video is built by hand from boxes, and both go through
 * `sent`, which returns the resulting bytes. Photos are judged by what `told` finds in their
 * metadata and by their pixels, the video byte by byte.
 */
import sharp from 'sharp';
import { expect, test } from 'vitest';
import { withoutPosition } from './withoutPosition';

/** Numbers and words that stand nowhere else in the files. */
const EXIF = {
  IFD0: { Make: 'Camera', Orientation: '6' },
  IFD3: {
    GPSLatitudeRef: 'N',
    GPSLatitude: '37/1 33/1 1234567/89',
    GPSLongitudeRef: 'E',
    GPSLongitude: '126/1 59/1 3/1',
  },
};
/**
 * The latitude is an attribute and the longitude an element, because each form is matched by a
 * pattern of its own.
 */
const XMP = `<x:xmpmeta xmlns:x="adobe:ns:meta/"><a exif:GPSLatitude="37,33.9N"/>
  <exif:GPSLongitude>126,59.9E</exif:GPSLongitude><dc:title>Picnic</dc:title></x:xmpmeta>`;

const noise = () => {
  const pixels = Uint8Array.from({ length: 64 * 48 * 3 }, (_, i) => (i * i) % 251);
  return sharp(pixels, { raw: { width: 64, height: 48, channels: 3 } });
};

const sent = async (file: Uint8Array) =>
  Buffer.from(await (await withoutPosition(new Blob([new Uint8Array(file)]))).arrayBuffer());

async function told(photo: Buffer) {
  const { exif, xmp, orientation } = await sharp(photo, { failOn: 'warning' }).metadata();
  const seconds = Buffer.alloc(4);
  // EXIF keeps a fraction as two 32-bit integers, so the numerator of the latitude's seconds,
  // 1234567/89, can be searched for as four bytes.
  seconds.writeUInt32LE(1234567);
  const texts = ['Camera', 'Picnic', '37,33.9N', '126,59.9E'].filter(text => `${exif}${xmp}`.includes(text));
  return { orientation, texts, hasPosition: exif!.includes(seconds) };
}

test.each(['jpeg', 'png', 'webp', 'avif'] as const)(
  'a %s no longer tells where it was taken, but all else',
  async kind => {
    const photo = await noise().withExif(EXIF).withXmp(XMP).toFormat(kind).toBuffer();
    const before = await told(photo);
    // Without this, a photo that never got its position would pass too.
    expect(before).toMatchObject({ texts: ['Camera', 'Picnic', '37,33.9N', '126,59.9E'], hasPosition: true });
    const after = await sent(photo);
    expect(await told(after)).toEqual({
      ...before,
      // A PNG has it compressed, and it goes as a whole.
      texts: kind === 'png' ? ['Camera'] : ['Camera', 'Picnic'],
      hasPosition: false,
    });
    const pixels = (file: Buffer) => sharp(file).raw().toBuffer();
    expect((await pixels(after)).equals(await pixels(photo))).toBe(true);
  },
);

const box = (name: string, ...content: Buffer[]) => {
  const head = Buffer.alloc(8);
  // The size counts the box's own 8 bytes of head: 100 bytes of content give 108.
  head.writeUInt32BE(8 + Buffer.concat(content).length);
  head.write(name, 4, 'latin1');
  return Buffer.concat([head, ...content]);
};

test('nor does a video', async () => {
  const filmed = (place: string, latitude: string, binary: Buffer) =>
    Buffer.concat([
      box('ftyp', Buffer.from('isom')),
      box('mdat', Buffer.alloc(300_000, '+37.5665+126.9780/')),
      box(
        'moov',
        box('mvhd', Buffer.alloc(100)),
        box('udta', binary, box('\xa9xyz', Buffer.from(`\0\x12\x15\xc7${place}`))),
      ),
      box('uuid', Buffer.alloc(16, 7), Buffer.from(`<exif:GPSLatitude>${latitude}</exif:GPSLatitude>`)),
    ]);
  const home = Buffer.from('\0\0\0\0\x15\xc7Home\0\0\x00\x7e\xfa\x5e\x00\x25\x91\x06\0\0\0\0earth\0\0', 'latin1');
  const told = filmed('+37.5665+126.9780/', '37,33.9N', box('loci', home));
  // Lengths must not change. The 17 characters before the slash become blanks and the slash stays.
  // The same position inside `mdat` stays as well, because picture data are not searched.
  const silent = filmed(`${' '.repeat(17)}/`, ' '.repeat(8), box('free', Buffer.alloc(home.length)));
  expect((await sent(told)).equals(silent)).toBe(true);
});

test.each([
  ['a photo without metadata', () => noise().jpeg().toBuffer()],
  ['a photo that was cut off', async () => (await noise().withExif(EXIF).jpeg().toBuffer()).subarray(0, 60)],
  ['a text', async () => Buffer.from('GPS="37,33.9N"')],
  ['an empty file', async () => Buffer.alloc(0)],
])('%s is sent as it is', async (_, make) => {
  const file = new Blob([new Uint8Array(await make())]);
  // `toBe` asks for the same Blob, not an equal one: without patches nothing is rebuilt.
  expect(await withoutPosition(file)).toBe(file);
});
