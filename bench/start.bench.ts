// The app's start in Chromium. The profiles are on the disk, because a private window is slower.
// OTHER_BUILD names the folder of another browser build, whose start is then measured by turns with this one's.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { chromium, type BrowserContext } from '@playwright/test';
import { startServer, type RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { findChromium } from '../scripts/chromium.mjs';
import { buildWebApp } from '../scripts/webBuild';
import type { Workshop } from './workshop';

declare const workshop: Workshop;
declare const screenShown: Promise<number>;

const STARTS = 15;
const STORED_MESSAGES = 65_000;
const MOST_BYTES = 900_000;

const print = (figure: { name: string; ms?: number; ratio?: number; bytes?: number }) =>
  console.log(JSON.stringify(figure));
const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

const profiles = mkdtempSync(join(tmpdir(), 'vemochat-bench-'));
const opened: { close(): Promise<unknown> }[] = [];

interface Installation {
  server: RunningServer;
  browser: BrowserContext;
}

interface FirstScreen {
  name: string;
  /** What the device remembers beside a first run; without it, it is new. */
  used?: { tab: number; isSignedIn: boolean };
  /** An XPath to something that only this screen shows. */
  shows: string;
}

const text = (words: string) => `//*[contains(text(), "${words}")]`;
const chats = { name: 'the list of chats', used: { tab: 1, isSignedIn: true }, shows: text('Brunswick Rovers') };
const firstScreens: FirstScreen[] = [
  { name: 'the welcome pages', shows: '//*[@role="button"]' },
  { name: "a guest's login form", used: { tab: 4, isSignedIn: false }, shows: '//input[@type="password"]' },
  { name: 'the friends', used: { tab: 0, isSignedIn: true }, shows: text('Daniel Okafor') },
  chats,
  { name: 'the communities', used: { tab: 3, isSignedIn: true }, shows: text('Film Night') },
  { name: 'the personal hub', used: { tab: 4, isSignedIn: true }, shows: text('Emma') },
];

/**
 * Timed in the page, because Playwright polls at growing intervals. Being in the document isn't enough: a list measures
 * its rows while they are transparent, and the launch picture covers everything until it starts to fade.
 */
const watchFor = (path: string) => `globalThis.screenShown = new Promise(resolve => {
  const check = () => {
    const found = document.evaluate(${JSON.stringify(path)}, document, null, XPathResult.FIRST_ORDERED_NODE_TYPE);
    const isCovered = (document.getElementById('launch')?.style.opacity ?? '0') !== '0';
    if (!isCovered && found.singleNodeValue?.checkVisibility({ opacityProperty: true })) resolve(performance.now());
    else requestAnimationFrame(check);
  };
  requestAnimationFrame(check);
})`;

/** A browser in which the app starts on this screen. */
async function install(siteDir: string, { used, shows }: FirstScreen = chats, language = 'en'): Promise<Installation> {
  const server = await startServer({ port: 0, quiet: true, siteDir });
  const browser = await chromium.launchPersistentContext(mkdtempSync(join(profiles, 'profile-')), {
    executablePath: findChromium(),
    args: ['--no-sandbox'],
    viewport: { width: 390, height: 844 },
  });
  opened.push(browser, server);
  const device = used?.isSignedIn && (await new Device(server).signInAs('emma'));
  const page = await browser.newPage();
  await page.goto(`${server.url}/metadata.json`);
  await page.evaluate(
    entries => {
      for (const [key, value] of entries)
        localStorage.setItem(`vemochat/${key}`, JSON.stringify({ value, expiry: null }));
    },
    Object.entries({
      ...(used && {
        'default/DARO_FIRST_RUN_APP': false,
        'default/NEED_CLEAR_DATA': false,
        'default/LAST_VERSION_MIGRATED': 4,
        'default/DARO_LAST_TAB_INDEX': used.tab,
      }),
      ...(device && {
        'default/DARO_UID': device.uid,
        'Secrets/DARO_TOKEN': device.token,
        'Secrets/DARO_REFRESH_TOKEN': device.refreshToken,
      }),
    }),
  );
  await page.close();
  await browser.addInitScript(watchFor(shows));
  // Set before every start, because the app goes over to the account's language.
  await browser.addInitScript(
    value => localStorage.setItem('vemochat/default/DARO_LANGUAGE', JSON.stringify({ value, expiry: null })),
    language,
  );
  return { server, browser };
}

/** From the address to the first screen: how long it takes, and the scripts that were requested until then. */
async function start({ server, browser }: Installation) {
  const page = await browser.newPage();
  const requested: { path: string; at: number }[] = [];
  page.on('request', request => requested.push({ path: new URL(request.url()).pathname, at: Date.now() }));
  await page.goto(server.url);
  const [ms, origin] = await page.evaluate(async () => [await screenShown, performance.timeOrigin] as const);
  // Closing it at once would cut off what it still writes, and the next start would pay for that.
  await page.waitForTimeout(1000);
  await page.close();
  const before = requested.filter(({ path, at }) => path.endsWith('.js') && at <= origin + ms);
  return { ms, scripts: new Set(before.map(({ path }) => path)) };
}

async function closeAll() {
  for (const one of opened.splice(0)) await one.close();
}

/** By turns, so that other load on the machine slows both alike. The first start of each only fills its caches. */
async function compare(first: Installation, second: Installation) {
  const times: [number[], number[]] = [[], []];
  for (let i = 0; i <= STARTS; i++) {
    times[0].push((await start(first)).ms);
    times[1].push((await start(second)).ms);
  }
  const [base, ms] = [median(times[0].slice(1)), median(times[1].slice(1))];
  return { base: Math.round(base), ms: Math.round(ms), ratio: Number((ms / base).toFixed(2)) };
}

try {
  const site = buildWebApp();
  for (const screen of firstScreens) {
    // Arabic has the largest table.
    const installation = await install(site, screen, 'eg');
    await start(installation);
    const { scripts } = await start(installation);
    const bytes = [...scripts].reduce((sum, path) => sum + gzipSync(readFileSync(join(site, path))).length, 0);
    print({ name: `All ${scripts.size} scripts before ${screen.name}, in Arabic, compressed`, bytes });
    if (bytes > MOST_BYTES) process.exitCode = 1;
    await closeAll();
  }

  const workshopSite = buildWebApp('.cache/workshop', { EXPO_PUBLIC_WORKSHOP: 'yes' });
  const [fresh, full] = [await install(workshopSite), await install(workshopSite)];
  const filling = await full.browser.newPage();
  await filling.goto(`${full.server.url}/#workshop`);
  await filling.waitForFunction(() => 'workshop' in globalThis);
  await filling.evaluate(count => workshop.storeMessages(count, 500), STORED_MESSAGES);
  await filling.close();
  const { base, ...many } = await compare(fresh, full);
  print({ name: 'Chromium: start to the list of chats, few messages stored', ms: base });
  print({ name: `Chromium: start to the list of chats, ${STORED_MESSAGES} messages stored`, ...many });
  await closeAll();

  if (process.env.OTHER_BUILD) {
    const { base: other, ...ours } = await compare(await install(process.env.OTHER_BUILD), await install(site));
    print({ name: 'Chromium: start to the list of chats, the other build', ms: other });
    print({ name: 'Chromium: start to the list of chats, this build', ...ours });
  }
} finally {
  await closeAll();
  rmSync(profiles, { recursive: true, force: true });
}
process.exit();
