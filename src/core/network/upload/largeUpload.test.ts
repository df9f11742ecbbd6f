/*
 * Uploads one large file through `uploadApi` to a server in the same process and checks progress,
 * memory use, the stored size and cancelling. `holdNextUpload` pauses each upload part-way, so
 * that the test can look at it or abort it before letting it go on. The second upload starts only
 * after the first is stored, because its outcome is compared with that file.
 */
import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { expect, onTestFinished, test, vi } from 'vitest';
import { setEndpoints } from '@/core/platform/endpoints/buildEndpoints';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { holdNextUpload, LARGE, MB, writeLargeFile } from '@tests/helpers/largeUpload';
import { FileSource } from './vocabulary';

// The flag has to be set before the new context is made, because `gc` becomes a global only in
// contexts created afterwards.
setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc') as () => void;

function bytesInMemory() {
  collectGarbage();
  return process.memoryUsage().arrayBuffers;
}

test('a 200 MB upload reports progress, is streamed from disk, and can be cancelled', async () => {
  const server = await startServer({ quiet: true });
  const folder = mkdtempSync(join(tmpdir(), 'upload-'));
  onTestFinished(async () => {
    await server.close();
    rmSync(folder, { recursive: true });
  });
  setEndpoints({ API_URL: server.url });
  const { uploadApi } = await import('../services/registry');
  const { setToken } = await import('@/core/storage/signInKeys');
  setToken((await new Device(server).signInAs('emma')).token);
  writeLargeFile(join(folder, 'film.mp4'));
  const film = [{ uri: `file://${folder}/film.mp4`, name: 'film.mp4' }];
  const { media } = server.backend;

  const before = bytesInMemory();
  let share = 0;
  // A missing total counts as infinite, so the share is 0 instead of NaN.
  const onUploadProgress = (sent: number, total = Infinity) => void (share = sent / total);
  const whole = holdNextUpload(server);
  const upload = uploadApi.uploadFiles(film, FileSource.CHAT, { onUploadProgress, timeout: 600_000 });
  await whole.held;
  await vi.waitUntil(() => share > 0.05);
  expect(share).toBeLessThan(0.5);
  // Client and server share this process. Memory is released shortly after garbage collection.
  await vi.waitFor(() => expect(bytesInMemory() - before).toBeLessThan(15 * MB));
  whole.goOn();
  const [stored] = await upload;
  expect(share).toBe(1);
  expect(statSync(join(media.folder, stored!.url)).size).toBe(LARGE);

  const stop = new AbortController();
  const half = holdNextUpload(server);
  const stopped = uploadApi.uploadFiles(film, FileSource.CHAT, { signal: stop.signal });
  await half.held;
  stop.abort();
  await expect(stopped).rejects.toMatchObject({ reason: 'cancelled' });
  half.goOn();
  // The folder must hold the first film alone, so nothing of the aborted one is left. The server
  // may still be tidying up when the call has already rejected, hence the wait.
  await vi.waitFor(() => expect(readdirSync(media.folder)).toEqual([stored!.url]));
});
