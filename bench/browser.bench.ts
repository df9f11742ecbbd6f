// The database and the app's start in Chromium. The profile lies on the disk: in a private window both are slower.
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium, type BrowserContext, type Page } from '@playwright/test';
import { startServer } from '@server/start';
import { Device } from '@server/tests/device';
import { findChromium } from '../scripts/chromium.mjs';
import { buildWebApp } from '../scripts/webBuild';
import type { Figure } from './database.web';
import type { Workshop } from './workshop';

declare const workshop: Workshop;

const STARTS = 9;
const STORED_MESSAGES = 65_000;

const print = (figure: Partial<Figure> & { name: string; bytes?: number; count?: number }) =>
  console.log(JSON.stringify(figure));

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

const siteDir = buildWebApp('.cache/workshop', { EXPO_PUBLIC_WORKSHOP: 'yes' });
const server = await startServer({ port: 0, quiet: true, siteDir });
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
    const tasks: number[] = [0];
    new PerformanceObserver(list => tasks.push(...list.getEntries().map(entry => entry.duration))).observe({
      type: 'longtask',
    });
    const list = [...document.querySelectorAll('*')].find(
      ({ scrollHeight, clientHeight }) => scrollHeight > 100_000 && clientHeight < 2000,
    );
    if (!list) throw new Error('The list is not there');
    for (let i = 0; i < 300; i++) {
      list.scrollTop += 120;
      await new Promise(requestAnimationFrame);
    }
    return Math.max(...tasks);
  });
  print({ name: 'Chromium: longest task while scrolling through 10,000 rows', ms: Math.round(longest) });
  print({ name: 'Chromium: rows in the page, of 10,000', count: await page.getByTestId('person').count() });
}

async function signIn(browser: BrowserContext) {
  const device = await new Device(server).signInAs('emma');
  const item = (value: unknown) => JSON.stringify({ value, expiry: null });
  const page = await openWorkshop(browser);
  await page.evaluate(entries => Object.entries(entries).forEach(([key, text]) => localStorage.setItem(key, text)), {
    'vemochat/default/DARO_FIRST_RUN_APP': item(false),
    'vemochat/default/NEED_CLEAR_DATA': item(false),
    'vemochat/default/LAST_VERSION_MIGRATED': item(4),
    'vemochat/default/DARO_LAST_TAB_INDEX': item(1),
    'vemochat/default/DARO_UID': item(device.uid),
    'vemochat/Secrets/DARO_TOKEN': item(device.token),
    'vemochat/Secrets/DARO_REFRESH_TOKEN': item(device.refreshToken),
  });
  await page.close();
}

/** From the address to the chats on screen. */
async function timeToChats(browser: BrowserContext) {
  const page = await browser.newPage();
  const begun = performance.now();
  await page.goto(server.url);
  await page.getByText('Brunswick Rovers').first().waitFor();
  const took = performance.now() - begun;
  // Closing it at once would cut off what it still writes, and the next start would pay for that.
  await page.waitForTimeout(1000);
  await page.close();
  return took;
}

const [fresh, full] = [await openProfile('fresh'), await openProfile('full')];

try {
  const page = await openWorkshop(fresh);
  for (const figure of await page.evaluate(() => workshop.benchDatabase())) {
    print({ ...figure, name: `Chromium: ${figure.name}` });
  }
  await scrollLongList(page);
  const { worst, harmless } = await page.evaluate(() => workshop.timeHostileTexts());
  print({
    name: 'Chromium: the worst hostile text of 100,000 characters is cut',
    ms: Number(worst.toFixed(1)),
    ratio: Number((worst / harmless).toFixed(1)),
  });
  await page.close();

  await signIn(fresh);
  await signIn(full);
  const filling = await openWorkshop(full);
  await filling.evaluate(count => workshop.storeMessages(count, 500), STORED_MESSAGES);
  const toScreen = await filling.evaluate(() => workshop.timeWriteToScreen());
  print({ name: 'Chromium: a write reaches the screen, 95th percentile', ms: Math.round(toScreen * 10) / 10 });
  await filling.close();

  // By turns, so that what else the machine does meets both alike; the first start of each only fills its caches.
  const [freshStarts, fullStarts]: number[][] = [[], []];
  for (let i = 0; i <= STARTS; i++) {
    freshStarts!.push(await timeToChats(fresh));
    fullStarts!.push(await timeToChats(full));
  }
  const [few, many] = [median(freshStarts!.slice(1)), median(fullStarts!.slice(1))];
  print({ name: 'Chromium: start to the list of chats, few messages stored', ms: Math.round(few) });
  print({
    name: `Chromium: start to the list of chats, ${STORED_MESSAGES} messages stored`,
    ms: Math.round(many),
    ratio: Number((many / few).toFixed(2)),
  });

  const scripts = join(buildWebApp(), '_expo/static/js/web');
  const first = readdirSync(scripts).find(file => file.startsWith('index-'))!;
  print({ name: 'Code of the first screen, compressed', bytes: gzipSync(readFileSync(join(scripts, first))).length });
} finally {
  await fresh.close();
  await full.close();
  await server.close();
  rmSync(profiles, { recursive: true, force: true });
}
process.exit(0);
