import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, test, type Browser } from '@playwright/test';
import { build } from 'vite';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { holdNextUpload, LARGE, MB, writeLargeFile } from '@tests/helpers/largeUpload';
import type { Sender } from './upload.page';

declare const sender: Sender;

async function buildPage(outDir: string) {
  await build({
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    define: { __DEV__: 'false', 'process.env': '{}', global: 'globalThis' },
    resolve: {
      alias: [
        { find: /^@\//, replacement: `${resolve('src')}/` },
        { find: /^react-native$/, replacement: 'react-native-web' },
      ],
      extensions: ['.web.ts', '.web.tsx', '.web.js', '.ts', '.tsx', '.mjs', '.js', '.json'],
    },
    build: {
      outDir,
      minify: false,
      rollupOptions: { input: 'tests/journeys/upload.page.ts', output: { entryFileNames: 'page.js' } },
    },
  });
  writeFileSync(join(outDir, 'index.html'), '<input type="file"><script type="module" src="page.js"></script>');
}

/** What all of the browser's processes hold, without the system's cache of files. Only Linux tells. */
async function bytesInMemory(browser: Browser) {
  const { processInfo } = await (await browser.newBrowserCDPSession()).send('SystemInfo.getProcessInfo');
  const statuses = processInfo.map(({ id }) => `/proc/${id}/status`).filter(existsSync);
  const told = statuses.map(file => readFileSync(file, 'utf8')).join('\n');
  return [...told.matchAll(/^Rss(?:Anon|Shmem):\s+(\d+)/gm)].reduce(
    (sum, [, kilobytes]) => sum + Number(kilobytes) * 1024,
    0,
  );
}

test('200 MB show their progress, stay on the disk while they travel, and can be stopped', async ({
  playwright,
  launchOptions,
}) => {
  test.slow();
  const folder = mkdtempSync(join(tmpdir(), 'upload-'));
  await buildPage(join(folder, 'site'));
  writeLargeFile(join(folder, 'film.mp4'));
  const server = await startServer({ quiet: true, siteDir: join(folder, 'site') });
  const { media } = server.backend;
  // A private window would keep the app's files in memory.
  const device = await playwright.chromium.launchPersistentContext(join(folder, 'profile'), launchOptions);
  try {
    const page = await device.newPage();
    await page.goto(server.url);
    await page.evaluate(token => sender.setToken(token), (await new Device(server).signInAs('emma')).token);
    // When a check fails, the page closes under the upload; that must not be told in the check's place.
    const send = () => page.evaluate(() => sender.send()).catch(String);
    const share = () => page.evaluate(() => sender.share);
    const before = await bytesInMemory(device.browser()!);
    await page.locator('input').setInputFiles(join(folder, 'film.mp4'));
    await page.evaluate(() => sender.keep(document.querySelector('input')!.files![0]!));

    const whole = holdNextUpload(server);
    const upload = send();
    await whole.held;
    await expect.poll(share).toBeGreaterThan(0);
    expect(await share()).toBeLessThan(0.5);
    if (process.platform === 'linux') {
      expect(before).toBeGreaterThan(0);
      await expect.poll(async () => (await bytesInMemory(device.browser()!)) - before).toBeLessThan(100 * MB);
    }
    whole.goOn();
    const name = await upload;
    expect(await share()).toBe(1);
    expect(statSync(join(media.folder, name)).size).toBe(LARGE);

    const half = holdNextUpload(server);
    const stopped = send();
    await half.held;
    await page.evaluate(() => sender.stop());
    expect(await stopped).toBe('cancelled');
    half.goOn();
    await expect.poll(() => readdirSync(media.folder)).toEqual([name]);
  } finally {
    await device.close();
    await server.close();
    rmSync(folder, { recursive: true, force: true });
  }
});
