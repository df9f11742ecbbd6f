// Albums in Chromium: how a large one opens and scrolls, and whether the largest upload job can be stored.
import type { Page } from '@playwright/test';
import { startServer } from '@server/start';
import { startTestServer } from '@tests/helpers/server';
import { mainTab } from '@tests/journeys/app';
import { workshopSite } from '@tests/journeys/buildApp';
import { buildWebApp } from '../scripts/webBuild';
import { percentile } from './databaseMessages';
import {
  builtSite,
  launchChromium,
  longestTask,
  openSignedIn,
  reportLongestTask,
  reportRatio,
  scrollFor,
} from './inChromium';
import { timeUntilShown } from './roomProbes';
import type { Workshop } from './workshop';

/**
 * The median below is taken over this many openings of each album.
 */
const OPENINGS = 9;
const LARGEST_JOB = 10_000;
const sizes = { Small: 50, Large: 5000 };
const PICTURES = ['beach', 'bike', 'bridge', 'cake', 'cat', 'garden', 'latte', 'market', 'soup', 'trail'];

const server = await startTestServer({ siteDir: builtSite(), people: ['Ann', 'Bo'], groups: { Club: ['Ann', 'Bo'] } });
const { backend, people, groups } = server;
// All albums and pictures are written within a single `backend.write`, before a browser exists, so
// the page never sees a half-filled album.
backend.write(() => {
  for (const [name, count] of Object.entries(sizes)) {
    const owner_id = people.Bo.uid;
    backend.db.put('albums', { id: name, group_id: groups.Club, owner_id, name, created_at: count });
    for (let i = 0; i < count; i += 1) {
      // The ten drawings repeat, and the number after the question mark keeps each address
      // different: picture 23 is `cake.svg?23`. Without it, 5,000 tiles would share ten addresses,
      // and the browser would have far less to load.
      const url = `${PICTURES[i % PICTURES.length]}.svg?${i}`;
      const file = JSON.stringify({ origin_name: `${name}-${i}.jpg`, file_type: 'photo', size: 2_000_000, ratio: 133 });
      // Picture 0 gets the highest `created_at` (5,000 in Large) and the last one gets 1. The file
      // name of picture 0 is also the label that `open()` waits for.
      backend.db.put('album_images', {
        id: `${name}-${i}`,
        album_id: name,
        owner_id,
        url,
        file,
        created_at: count - i,
      });
    }
  }
});

const back = (page: Page) => page.getByLabel('Back', { exact: true }).last().click();

async function open(page: Page, name: string) {
  // Buttons ignore a second press within their debounce time.
  await page.waitForTimeout(700);
  // The same text can stand in the page more than once, so the last match is taken.
  const tile = page.getByText(name, { exact: true }).last();
  // Timed in the page, since the back-end shares this process and would hold up its clock.
  return (await timeUntilShown(tile, `[aria-label="${name}-0.jpg"]`, '')).ms;
}

declare const workshop: Workshop;

/**
 * Stores the job, reads it back, reloads the page and reads it again. `browser` is declared
 * further down, so this may be called only after that line has run.
 */
async function measureUploadJob() {
  const site = await startServer({
    port: 0,
    quiet: true,
    siteDir: buildWebApp(workshopSite, { EXPO_PUBLIC_WORKSHOP: 'yes' }),
  });
  const page = await browser.newPage();
  await page.goto(`${site.url}/#workshop`);
  // The page can be loaded before its script has set the global, and a call made earlier would
  // fail.
  await page.waitForFunction(() => 'workshop' in globalThis);
  const { whole, oneFile } = await page.evaluate(count => workshop.storeUploadJob(count), LARGEST_JOB);
  const before = await page.evaluate(() => workshop.readUploadJob());
  // The reload drops whatever the page held in its variables, so the second reading can't come
  // from there.
  await page.reload();
  await page.waitForFunction(() => 'workshop' in globalThis);
  const after = await page.evaluate(() => workshop.readUploadJob());
  await site.close();
  const name = 'Chromium: saving one uploaded file of a job of 10,000, beside saving the job';
  console.log(
    JSON.stringify({ name, ms: Math.round(oneFile), yardstick: Math.round(whole), filesAfterReload: after.length }),
  );
  // The length is checked as well, since two readings that are equally short would pass the
  // comparison. Setting the exit code instead of throwing still lets the browser and the servers
  // be closed.
  if (after.length !== LARGEST_JOB || after.join() !== before.join()) process.exitCode = 1;
}

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await mainTab(page, 'Chat').click();
  await page.getByText('Club', { exact: true }).click();
  await page.getByRole('tab', { name: 'Option' }).last().click();
  await page
    .getByRole('button', { name: /^Album/ })
    .last()
    .click();

  const times = { Small: [] as number[], Large: [] as number[] };
  // Small and Large take turns, so a machine that grows slower or faster during the run affects
  // both medians alike.
  for (let i = 0; i < OPENINGS; i += 1) {
    for (const name of ['Small', 'Large'] as const) {
      times[name].push(await open(page, name));
      await page.waitForTimeout(500);
      await back(page);
    }
  }
  reportRatio(
    'Chromium: opening an album of 5,000 pictures, beside one of 50',
    percentile(times.Large, 0.5),
    percentile(times.Small, 0.5),
    1.3,
  );

  // This opening isn't timed. It leaves the large album on the screen for the scrolling and the
  // count of tiles.
  await open(page, 'Large');
  await page.waitForTimeout(1500);
  reportLongestTask(
    'Chromium: longest task while an album of 5,000 pictures scrolls',
    await longestTask(page, () => scrollFor(page, 200)),
  );
  // Counted after scrolling, so tiles that were passed and never removed from the page count, too.
  const tiles = await page.locator('[aria-label^="Large-"]').count();
  console.log(JSON.stringify({ name: 'Chromium: tiles in the page, of 5,000', count: tiles, limit: 100 }));
  if (tiles > 100) process.exitCode = 1;
  await measureUploadJob();
} finally {
  await browser.close();
  await server.close();
}
