// The sketch editor's canvas in Chromium, with 2,000 strokes on it.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { build } from 'vite';
import { launchChromium, reportRatio } from './inChromium';
import type { sketchPage as SketchPage } from './sketchPage';

declare const sketchPage: typeof SketchPage;

const STROKES = 2000;

const outDir = mkdtempSync(join(tmpdir(), 'vemochat-sketch-'));
const browser = await launchChromium();
try {
  await build({
    configFile: false,
    publicDir: false,
    logLevel: 'error',
    resolve: { alias: [{ find: /^@\//, replacement: `${resolve('src')}/` }], extensions: ['.web.ts', '.ts', '.json'] },
    build: { outDir, rollupOptions: { input: 'bench/sketchPage.ts', output: { entryFileNames: 'page.js' } } },
  });
  const page = await browser.newPage();
  await page.addScriptTag({ path: join(outDir, 'page.js'), type: 'module' });
  await page.waitForFunction(() => 'sketchPage' in globalThis);

  const { empty, full } = await page.evaluate(count => sketchPage.timeFrames(count), STROKES);
  // Each frame copies the part around the pen from every layer. That takes 0.03 ms, of the 6 ms of processor time that
  // bring a frame to the screen. A second canvas for the stroke saves the copies, but then a frame takes about 9 ms.
  reportRatio('Chromium: the frames of a stroke over 2,000 others, beside those on an empty sketch', full, empty, 2.2);

  // Drawing is a small part of a frame, which also has to reach the screen through other processes of the browser.
  const system = await browser.newBrowserCDPSession();
  const processorTime = async () => {
    const { processInfo } = await system.send('SystemInfo.getProcessInfo');
    return 1000 * processInfo.reduce((sum, { cpuTime }) => sum + cpuTime, 0);
  };
  const spent = { empty: 0, full: 0 };
  for (let round = 0; round < 8; round++) {
    for (const kind of ['empty', 'full'] as const) {
      const drawOne = await page.evaluateHandle(count => sketchPage.show(count), kind === 'full' ? STROKES : 0);
      const before = await processorTime();
      await drawOne.evaluate((draw, number) => draw(number), round);
      spent[kind] += (await processorTime()) - before;
    }
  }
  reportRatio('Chromium: the same, with all that brings them to the screen', spent.full, spent.empty, 1.3);

  const { undo, anew } = await page.evaluate(count => sketchPage.timeUndo(count), STROKES);
  reportRatio('Chromium: an undo among 2,000 strokes, beside drawing them all', undo, anew, 0.1);
} finally {
  await browser.close();
  rmSync(outDir, { recursive: true });
}
