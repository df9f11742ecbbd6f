// The photo picker and its full-screen gallery in Chromium, on a small and on a very large library.
import type { Browser, Page } from '@playwright/test';
import sharp from 'sharp';
import { plantLibrary } from '@tests/helpers/plantLibrary';
import { startTestServer } from '@tests/helpers/server';
import { mainTab } from '@tests/journeys/app';
import { percentile } from './databaseMessages';
import { builtSite, launchChromium, longestTask, openSignedIn } from './inChromium';
import { reportLongestTask, reportRatio, scrollFor } from './inChromium';

const OPENINGS = 9;
const SWIPES = 8;
/** How many of the newest entries have a file. No more come into view, and writing 20,000 would take minutes. */
const WITH_FILE = 600;
/** Milliseconds of work in a second. */
const IDLE_WORK = 15;

const server = await startTestServer({
  siteDir: builtSite(),
  people: ['Ann', 'Bo'],
  groups: { Garden: ['Ann', 'Bo'] },
});
const noise = { type: 'gaussian', mean: 128, sigma: 30 } as const;
const photo = await sharp({ create: { width: 800, height: 600, channels: 3, background: 'teal', noise } })
  .jpeg({ quality: 50 })
  .toBuffer();

async function inChatWithLibrary(browser: Browser, count: number) {
  const page = await openSignedIn(browser, server, server.people.Ann.uid);
  await mainTab(page, 'Chat').click();
  await page.getByRole('button', { name: /^Garden/ }).click();
  await page.getByRole('button', { name: 'Gallery' }).waitFor();
  await page.evaluate(plantLibrary, { count, withFile: WITH_FILE, base64: photo.toString('base64') });
  return page;
}

const goBack = (page: Page) => page.locator('[aria-label=Back]').last().click();

/** From the press until the newest picture is painted. */
async function openPicker(page: Page) {
  // Buttons ignore a second press within their debounce time.
  await page.waitForTimeout(500);
  return page.evaluate(async () => {
    const start = performance.now();
    document.querySelector<HTMLElement>('[aria-label=Gallery]')!.click();
    while (!document.querySelector('[aria-label="IMG_1.jpg"] img')) await new Promise(requestAnimationFrame);
    await new Promise(requestAnimationFrame);
    return performance.now() - start;
  });
}

async function busyTime(page: Page, work: () => Promise<unknown>) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const total = async () =>
    (await session.send('Performance.getMetrics')).metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000;
  const before = await total();
  await work();
  const took = (await total()) - before;
  await session.detach();
  return took;
}

/** Nothing on the screen tells when the last page has come, but the main thread falls idle then. */
async function readWholeLibrary(page: Page) {
  await openPicker(page);
  while ((await busyTime(page, () => page.waitForTimeout(1000))) > IDLE_WORK);
}

async function openGallery(page: Page, count: number) {
  await readWholeLibrary(page);
  await page.locator('[aria-label="Preview: IMG_1.jpg"]').click();
  await page.locator(`[aria-label="1 / ${count}"] img`).first().waitFor();
}

/** How long the main thread works for one swipe, until the strip rests. */
const swipe = (page: Page, toPage: number) =>
  busyTime(page, async () => {
    await page.mouse.move(350, 420);
    await page.mouse.down();
    await page.mouse.move(40, 420, { steps: 15 });
    await page.mouse.up();
    await page.locator(`[aria-label^="${toPage} / "]`).waitFor();
    await page.waitForTimeout(900);
  });

async function medians(pages: Page[], rounds: number, measure: (page: Page, round: number) => Promise<number>) {
  const times = pages.map((): number[] => []);
  for (let round = 0; round < rounds; round += 1) {
    for (const [i, page] of pages.entries()) times[i]!.push(await measure(page, round));
  }
  return times.map(list => percentile(list, 0.5)) as [large: number, small: number];
}

async function measurePicker(browser: Browser) {
  const pages = [await inChatWithLibrary(browser, 20_000), await inChatWithLibrary(browser, 100)];
  // The harder case: the store still holds the library from the last time.
  for (const page of pages) {
    await readWholeLibrary(page);
    await goBack(page);
  }
  const opening = await medians(pages, OPENINGS, async page => {
    const took = await openPicker(page);
    await goBack(page);
    return took;
  });
  reportRatio('Chromium: opening the picker on 20,000 pictures, beside 100', ...opening, 1.3);

  const large = pages[0]!;
  await openPicker(large);
  const longest = await longestTask(large, () => scrollFor(large, 180));
  reportLongestTask('Chromium: longest task scrolling the picker while 20,000 pictures are read', longest);
  await Promise.all(pages.map(page => page.close()));
}

async function measureGallery(browser: Browser) {
  const pages = [];
  for (const count of [10_000, 10]) {
    const page = await inChatWithLibrary(browser, count);
    await openGallery(page, count);
    pages.push(page);
  }
  const swipes = await medians(pages, SWIPES, (page, round) => swipe(page, round + 2));
  reportRatio('Chromium: main thread for a swipe in a gallery of 10,000 items, beside 10', ...swipes, 1.3);
}

const browser = await launchChromium();
try {
  await measurePicker(browser);
  await measureGallery(browser);
} finally {
  await browser.close();
  await server.close();
}
