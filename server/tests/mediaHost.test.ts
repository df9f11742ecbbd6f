/*
 * Checks the files that the back-end serves over plain HTTP: thumbnails of photos, stills of
 * videos, parts of a video, and the length noted at an upload. Emma uploads through the API, and
 * the results are fetched by address without signing in. Sizes are measured on the image received,
 * not taken from an answer.
 */
import { readFileSync } from 'node:fs';
import sharp from 'sharp';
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

const get = (address: string, headers = {}) => fetch(`${server.url}/${address}`, { headers });

/** Answers the stored name without its ending. */
async function upload(name: string, content: Buffer) {
  const form = new FormData();
  form.append('files', new Blob([new Uint8Array(content)]), name);
  const [{ url }] = await emma.call('file/upload', form);
  // Thumbnails are asked for as .png whatever was uploaded: a.jpg becomes thumbnail_a.png.
  return String(url).replace(/\.\w+$/, '');
}

async function sizeOf(address: string) {
  // sharp's metadata gives the stored width and height and doesn't apply an orientation tag, so an
  // upright size means that the pixels themselves were turned.
  const { width, height } = await sharp(await (await get(address)).arrayBuffer()).metadata();
  return [width, height];
}

test("a photo's thumbnails are small and upright, also when they are asked for at the same time", async () => {
  // Orientation 6 means a quarter turn: 2000 × 1000 is to be seen as 1000 × 2000, which gives 360
  // × 720 and 100 × 200.
  const onItsSide = sharp({ create: { width: 2000, height: 1000, channels: 3, background: 'teal' } });
  const base = await upload('side.jpg', await onItsSide.jpeg().withMetadata({ orientation: 6 }).toBuffer());
  // The same thumbnail is wanted twice at once, before either request can find it finished.
  const sizes = ['', '', 'small_'].map(kind => sizeOf(`photo/thumbnail_${kind}${base}.png`));
  expect(await Promise.all(sizes)).toEqual([
    [360, 720],
    [360, 720],
    [100, 200],
  ]);
});

test('a video is served in parts and has a still, and one that cannot be decoded has a drawing', async () => {
  // Both ends of a range count, so 4-7 is four bytes. In an MP4 file they hold the type of its
  // first box.
  const part = await get('video/goal.mp4', { range: 'bytes=4-7' });
  expect([part.status, part.headers.get('content-type'), await part.text()]).toEqual([206, 'video/mp4', 'ftyp']);
  expect(await sizeOf('photo/thumbnail_goal.png')).toEqual([480, 270]);

  const broken = await get(`photo/thumbnail_${await upload('broken.mp4', Buffer.from('No video'))}.png`);
  expect([broken.status, broken.headers.get('content-type')]).toEqual([200, expect.stringContaining('image/svg')]);
  expect((await get('photo/thumbnail_nobody.png')).status).toBe(404);
});

test("an uploaded video's record has its length in milliseconds", async () => {
  const form = new FormData();
  const goal = new Uint8Array(readFileSync('server/seed/pictures/goal.mp4'));
  // The whole video, its first 20 bytes and one of zeros: only the first has a length, and the
  // others are still accepted.
  for (const content of [goal, goal.slice(0, 20), new Uint8Array(64)])
    form.append('files', new Blob([content]), 'a.mp4');
  const files: { duration?: number }[] = await emma.call('file/upload', form);
  expect(files.map(({ duration }) => duration)).toEqual([3213, undefined, undefined]);
});
