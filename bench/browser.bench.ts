// The database and long lists in Chromium. The profile lies on the disk: in a private window both are slower.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type BrowserContext, type Page } from '@playwright/test';
import { startServer } from '@server/start';
import { findChromium } from '../scripts/chromium.mjs';
import { buildWebApp } from '../scripts/webBuild';
import type { Figure } from './database.web';
import type { Workshop } from './workshop';

declare const workshop: Workshop;

const STORED_MESSAGES = 65_000;

const print = (figure: Partial<Figure> & { name: string; count?: number }) => console.log(JSON.stringify(figure));

const siteDir = buildWebApp('.cache/workshop', { EXPO_PUBLIC_WORKSHOP: 'yes' });
const server = await startServer({ port: 0, quiet: true, siteDir });
/**
 * A new directory for each run, so that no profile carries data over from an earlier one. It is
 * removed at the end.
 */
const profiles = mkdtempSync(join(tmpdir(), 'vemochat-bench-'));

const openProfile = (name: string) =>
  chromium.launchPersistentContext(join(profiles, name), {
    executablePath: findChromium(),
    args: ['--no-sandbox'],
    viewport: { width: 390, height: 844 },
  });

async function openWorkshop(browser: BrowserContext) {
  const page = await browser.newPage();
  await page.goto(`${server.url}/#workshop`);
  await page.waitForFunction(() => 'workshop' in globalThis);
  return page;
}

/** Scrolls through the gallery's list of 10,000 rows. */
async function scrollLongList(page: Page) {
  await page.getByText('List', { exact: true }).click();
  await page.getByTestId('person').first().waitFor();
  const longest = await page.evaluate(async () => {
    // Starts with a 0, since `Math.max` of nothing would be minus infinity when no long task
    // occurs.
    const tasks: number[] = [0];
    // Observing starts before the scrolling, as only the tasks from then on are to count. Browsers
    // report a task as long from 50 ms, so a result of 0 means that none reached this.
    new PerformanceObserver(list => tasks.push(...list.getEntries().map(entry => entry.duration))).observe({
      type: 'longtask',
    });
    // The scrolling element is found by its shape: its content is higher than 100,000 pixels while
    // it is itself lower than 2,000. The content inside it is just as high but fails the second
    // condition.
    const list = [...document.querySelectorAll('*')].find(
      ({ scrollHeight, clientHeight }) => scrollHeight > 100_000 && clientHeight < 2000,
    );
    if (!list) throw new Error('The list is not there');
    // 300 steps of 120 pixels make 36,000 pixels. Waiting for a frame after each step gives the
    // list the chance to draw rows on the way, instead of jumping to the end at once.
    for (let i = 0; i < 300; i++) {
      list.scrollTop += 120;
      await new Promise(requestAnimationFrame);
    }
    return Math.max(...tasks);
  });
  print({ name: 'Chromium: longest task while scrolling through 10,000 rows', ms: Math.round(longest) });
  print({ name: 'Chromium: rows in the page, of 10,000', count: await page.getByTestId('person').count() });
}

/**
 * Two profiles, so that the 65,000 messages stored in one don't weigh on the figures taken in the
 * other.
 */
const [fresh, full] = [await openProfile('fresh'), await openProfile('full')];

try {
  const page = await openWorkshop(fresh);
  for (const figure of await page.evaluate(() => workshop.benchDatabase())) {
    print({ ...figure, name: `Chromium: ${figure.name}` });
  }
  await scrollLongList(page);
  const { worst, harmless } = await page.evaluate(() => workshop.timeHostileTexts());
  // The ratio sets the worst text beside a harmless one: 12 ms beside 3 ms gives 4.
  print({
    name: 'Chromium: the worst hostile text of 100,000 characters is cut',
    ms: Number(worst.toFixed(1)),
    ratio: Number((worst / harmless).toFixed(1)),
  });
  await page.close();

  const filling = await openWorkshop(full);
  // The count is passed as an argument because a function that runs in the page can't see the
  // constants of this module.
  await filling.evaluate(count => workshop.storeMessages(count, 500), STORED_MESSAGES);
  const toScreen = await filling.evaluate(() => workshop.timeWriteToScreen());
  print({ name: 'Chromium: a write reaches the screen, 95th percentile', ms: Math.round(toScreen * 10) / 10 });
  await filling.close();
} finally {
  // The browsers are closed before their profiles are deleted, since a running one still uses and
  // writes those files.
  await fresh.close();
  await full.close();
  await server.close();
  rmSync(profiles, { recursive: true, force: true });
}
// Ends the process even if something still keeps it alive. An error above never gets here, so it
// isn't turned into a success.
process.exit(0);
