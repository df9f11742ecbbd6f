import { open, rm, writeFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '../buildEndpoints';

const MB = 1024 * 1024;

type Take = (request: IncomingMessage) => Promise<unknown>;

let server: Server;
let take: Take;
const folder = join(tmpdir(), `upload-${process.pid}`);
const addressOf = (name: string) => pathToFileURL(`${folder}-${name}`).href;

const textOf = async (request: IncomingMessage) => {
  let text = '';
  for await (const piece of request) text += piece;
  return text;
};

/** Stores every file under its name with "stored-" before it, except those called "bad". */
const store: Take = async request => {
  const names = [...(await textOf(request)).matchAll(/filename="([^"]+)"/g)].map(([, name]) => name!);
  if (names.includes('bad.jpg')) throw new Error('no');
  return names.map(name => ({ url: `stored-${name}`, origin_name: encodeURIComponent(name) }));
};

const start = async () => {
  const { uploadApi } = await import('../services/registry');
  return { uploadApi, ...(await import('./mergeUploads')), ...(await import('./vocabulary')) };
};
let app: Awaited<ReturnType<typeof start>>;

beforeAll(async () => {
  server = createServer(async (request, response) => {
    const data = await take(request).catch(() => undefined);
    response.end(JSON.stringify(data ? { code: 200, data } : { code: 500, message: 'not stored' }));
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  setEndpoints({ API_URL: `http://127.0.0.1:${(server.address() as AddressInfo).port}` });
  app = await start();
  await writeFile(`${folder}-small.jpg`, 'picture');
});
afterAll(async () => {
  server.closeAllConnections();
  server.close();
  for (const name of ['small.jpg', 'large.mp4']) await rm(`${folder}-${name}`, { force: true });
});
beforeEach(() => {
  take = store;
});

const picked = (name: string) => ({ uri: addressOf('small.jpg'), name });

test('files travel in one form with what is known of them', async () => {
  let form = '';
  take = async request => {
    form = await textOf(request);
    return [];
  };
  const files = [
    { ...picked('a.jpg'), imageSource: app.ImageSource.CAMERA, useSmallThumb: true },
    { ...picked('b.jpg'), imageSource: app.ImageSource.GALLERY },
  ];
  await app.uploadApi.uploadFiles(files, app.FileSource.CHAT);
  const parts = [
    ...form.matchAll(/name="([^"]+)"(?:; filename="([^"]+)")?\r\n(?:Content-Type: (\S+)\r\n)?\r\n(.*)\r\n/g),
  ];
  expect(parts.map(part => part.slice(1))).toEqual([
    ['files', 'a.jpg', 'image/jpeg', 'picture'],
    ['files', 'b.jpg', 'image/jpeg', 'picture'],
    ['source', undefined, undefined, '2'],
    ['image_source', undefined, undefined, 'CAMERA'],
    ['use_small_thumb', undefined, undefined, 'true'],
  ]);
});

test('new files take their places among those that the server has', async () => {
  const request = {
    images: [
      { id: 1, url: 'A' },
      { id: '2', url: 'B' },
    ],
    title: 'trip',
  };
  const media = [{ id: '1' }, picked('n1.jpg'), { id: 2 }, picked('n2.jpg'), { id: 3 }];
  await app.handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });
  expect(request).toMatchObject({
    images: [{ url: 'A' }, { url: 'stored-n1.jpg' }, { url: 'B' }, { url: 'stored-n2.jpg' }],
    avatar: 'A',
    title: 'trip',
  });

  const emptied = { images: [], avatar: 'old' };
  await app.handleUpdateMediaFile({ media: [], request: emptied, hasUpdateAvatar: true });
  expect(emptied).toEqual({ images: [], avatar: undefined });
});

test('when one upload fails, the request stays as it was and the caller hears of it', async () => {
  const request = { images: [{ id: 1, url: 'A' }] };
  const media = [{ id: 1 }, picked('n1.jpg'), picked('bad.jpg')];
  await expect(app.handleUpdateMediaFile({ media, request })).rejects.toMatchObject({ message: 'not stored' });
  expect(request).toEqual({ images: [{ id: 1, url: 'A' }] });
});

test('names are decoded once, when they come from an upload', async () => {
  const request = { files: [{ id: 1, url: 'A', origin_name: '50% off %41.pdf' }] };
  await app.uploadFile([{ id: 1 }, picked('한글 a+b.jpg')], request, 'files');
  expect(request.files.map(file => file.origin_name)).toEqual(['50% off %41.pdf', '한글 a%2Bb.jpg']);
});

test('200 MB show their progress, stay on the disk while they travel, and can be stopped', async () => {
  const file = await open(`${folder}-large.mp4`, 'w');
  await file.truncate(200 * MB);
  await file.close();
  const large = [{ uri: addressOf('large.mp4'), name: 'large.mp4' }];
  const inMemory = () => process.memoryUsage().arrayBuffers;
  let received = 0;
  let most = 0;
  const before = inMemory();
  // Slow enough that the whole takes longer than a call may.
  take = async request => {
    received = 0;
    for await (const piece of request) {
      const halts = Math.floor(received / (20 * MB));
      received += (piece as Buffer).length;
      if (Math.floor(received / (20 * MB)) > halts) await new Promise(resolve => setTimeout(resolve, 150));
    }
    return [{ url: 'large.mp4' }];
  };

  const onUploadProgress = vi.fn((_sent: number, _total: number | undefined) => {
    most = Math.max(most, inMemory() - before);
  });
  const began = Date.now();
  await app.uploadApi.uploadFiles(large, app.FileSource.CHAT, { onUploadProgress, timeout: 1000 });
  expect(Date.now() - began).toBeGreaterThan(1000);
  expect(received).toBeGreaterThan(200 * MB);
  expect(onUploadProgress.mock.calls.length).toBeGreaterThan(2);
  expect(onUploadProgress.mock.lastCall).toEqual([received, received]);
  expect(most).toBeLessThan(60 * MB);

  const stop = new AbortController();
  const call = app.uploadApi.uploadFiles(large, app.FileSource.CHAT, {
    signal: stop.signal,
    onUploadProgress: sent => void (sent > 20 * MB && stop.abort()),
  });
  await expect(call).rejects.toMatchObject({ reason: 'cancelled' });
  expect(received).toBeLessThan(200 * MB);
});
