/*
 * Runs the upload functions against a small HTTP server in the same process, so forms really cross
 * a socket. The server hands each request to `take`, which is `store` unless a test replaces it,
 * and wraps the result in a JSON answer. The client modules are imported once, after the endpoint
 * is set, and shared by the tests as `app`. Picked files have the same bytes on disk and differ in
 * name only.
 */
import { rm, writeFile } from 'node:fs/promises';
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { nextGeneration } from '@/core/utils/generation';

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
  // Finds the names in the raw multipart text: `filename="a.jpg"` gives `a.jpg`, which is answered
  // as `stored-a.jpg`. Fields without a filename are skipped.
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
    // A rejected `take` becomes `undefined` and so a body with code 500, while the HTTP status
    // stays 200. An empty array is truthy and still counts as success.
    const data = await take(request).catch(() => undefined);
    response.end(JSON.stringify(data ? { code: 200, data } : { code: 500, message: 'not stored' }));
  });
  // Port 0 lets the system choose a free one, which is known only once the server is listening.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  setEndpoints({ API_URL: `http://127.0.0.1:${(server.address() as AddressInfo).port}` });
  app = await start();
  await writeFile(`${folder}-small.jpg`, 'picture');
});
afterAll(async () => {
  server.closeAllConnections();
  server.close();
  await rm(`${folder}-small.jpg`, { force: true });
});
beforeEach(() => {
  take = store;
});

const picked = (name: string) => ({ uri: addressOf('small.jpg'), name });

test('files are sent in one form with their metadata', async () => {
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
  // Captures field name, filename, content type and body. The middle two are optional, so plain
  // fields have `undefined` there.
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
  // `withStored` starts from the uploads [n1, n2], then puts A in at 0 and B at 2, giving [A, n1,
  // B, n2]. Ids are compared as strings, so '1' finds 1. Id 3 has no record in the request and is
  // dropped.
  const media = [{ id: '1' }, picked('n1.jpg'), { id: 2 }, picked('n2.jpg'), { id: 3 }];
  await app.handleUpdateMediaFile({ media, request, hasUpdateAvatar: true });
  expect(request).toMatchObject({
    images: [{ url: 'A' }, { url: 'stored-n1.jpg' }, { url: 'B' }, { url: 'stored-n2.jpg' }],
    avatar: 'A',
    title: 'trip',
  });

  // A server may leave out the ids.
  const short = { images: [{ url: 'A' }, { url: 'B' }] };
  // B is recognised by its url. A is left out because the form no longer lists it.
  await app.handleUpdateMediaFile({ media: [{ url: 'B', uri: 'B' }, picked('n1.jpg')], request: short });
  expect(short.images.map(({ url }) => url)).toEqual(['B', 'stored-n1.jpg']);

  // With no files there is no first one, so the old avatar is overwritten with `undefined`.
  const emptied = { images: [], avatar: 'old' };
  await app.handleUpdateMediaFile({ media: [], request: emptied, hasUpdateAvatar: true });
  expect(emptied).toEqual({ images: [], avatar: undefined });
});

test('when one upload fails, the request is unchanged and the call rejects', async () => {
  const request = { images: [{ id: 1, url: 'A' }] };
  // `n1.jpg` is uploaded before `bad.jpg` fails, yet the list is written only after every upload
  // has succeeded.
  const media = [{ id: 1 }, picked('n1.jpg'), picked('bad.jpg')];
  await expect(app.handleUpdateMediaFile({ media, request })).rejects.toMatchObject({ message: 'not stored' });
  expect(request).toEqual({ images: [{ id: 1, url: 'A' }] });
});

test('names are decoded once, when they come from an upload', async () => {
  const request = { files: [{ id: 1, url: 'A', origin_name: '50% off %41.pdf' }] };
  await app.uploadFile([{ id: 1 }, picked('한글 R&D + plans.pdf')], request, 'files');
  expect(request.files.map(file => file.origin_name)).toEqual(['50% off %41.pdf', '한글 R&D + plans.pdf']);
});

test('a request whose files were uploading during a sign-out is cancelled', async () => {
  take = request => {
    // Changes the generation while the upload is under way, so the call rejects although the
    // server answers with a stored file.
    nextGeneration();
    return store(request);
  };
  const request = { images: [] };
  await expect(app.uploadFile([picked('a.jpg')], request)).rejects.toMatchObject({ reason: 'cancelled' });
  expect(request).toEqual({ images: [] });
});

test('files sent one by one each report their status, and a failure doesn’t stop the next', async () => {
  const { uploadFiles } = await import('./uploadFiles');
  const onStatus = vi.fn();
  await uploadFiles([picked('bad.jpg'), picked('a.jpg')], onStatus);
  // Progress calls turn into their percentage and the others into their status word, so the next
  // line can tell them apart by type.
  const told = onStatus.mock.calls.map(([, status, percent]) => percent ?? status);
  expect(told.filter(word => typeof word === 'string')).toEqual(['FAILED', 'SUCCESS']);
  expect(told).toContain(100);
});
