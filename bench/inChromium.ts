// What the benchmarks in Chromium share: a signed-in app, the longest task, and the line that a figure is printed in.
import { chromium, type Browser, type Page } from '@playwright/test';
import { startSession } from '@server/kernel/sessions';
import type { RunningServer } from '@server/start';
import { findChromium } from '../scripts/chromium.mjs';
import { buildWebApp } from '../scripts/webBuild';

export const builtSite = () => process.env.SITE_DIR ?? buildWebApp();

export const launchChromium = () => chromium.launch({ executablePath: findChromium(), args: ['--no-sandbox'] });

/**
 * The app at a phone's size, on a device where this person has signed in before. `prepare` gets the page before it opens
 * the app.
 */
export async function openSignedIn(
  browser: Browser,
  server: RunningServer,
  uid: string,
  prepare?: (page: Page) => Promise<unknown>,
): Promise<Page> {
  const { token, refresh_token } = startSession(server.backend.db, uid, 'normal', { id: 'bench', name: 'Bench' });
  const remembered = {
    'default/DARO_FIRST_RUN_APP': false,
    'default/FIRST_LAUNCH': false,
    'default/NEED_CLEAR_DATA': false,
    'default/IS_SHOWED_GUIDELINE_MAP': true,
    'default/DARO_UID': uid,
    'Secrets/DARO_TOKEN': token,
    'Secrets/DARO_REFRESH_TOKEN': refresh_token,
  };
  const localStorage = Object.entries(remembered).map(([name, value]) => ({
    name: `vemochat/${name}`,
    value: JSON.stringify({ value, expiry: null }),
  }));
  const page = await browser.newPage({
    viewport: { width: 390, height: 844 },
    permissions: ['geolocation'],
    geolocation: { latitude: 37.56, longitude: 126.98 },
    storageState: { cookies: [], origins: [{ origin: server.url, localStorage }] },
  });
  // tsx wraps named functions in this helper, also those that are sent into the page.
  await page.addInitScript('globalThis.__name = value => value');
  await prepare?.(page);
  await page.goto(server.url);
  return page;
}

declare global {
  interface Window {
    longTasks: number[];
  }
}

/** The longest task on the main thread during `work`. The browser reports only those of 50 ms and more; else it is 0. */
export async function longestTask(page: Page, work: () => Promise<unknown>) {
  await page.evaluate(() => {
    const durations: number[] = (window.longTasks = []);
    new PerformanceObserver(tasks => durations.push(...tasks.getEntries().map(task => task.duration))).observe({
      type: 'longtask',
    });
  });
  await work();
  // Time for the last layout and its report.
  await page.waitForTimeout(500);
  return page.evaluate(() => Math.max(0, ...window.longTasks));
}

/** Turns the mouse wheel in the middle of the screen, at the pace of a quick reader. Negative steps go up. */
export async function scrollFor(page: Page, steps: number, step = 120) {
  await page.mouse.move(195, 420);
  for (let i = 0; i < steps; i += 1) {
    await page.mouse.wheel(0, step);
    await page.waitForTimeout(16);
  }
}

const round = (value: number) => Math.round(value * 100) / 100;

/** Prints a time beside its yardstick, and fails the run if their ratio is over the limit. */
export function reportRatio(name: string, ms: number, yardstick: number, limit: number) {
  console.log(
    JSON.stringify({ name, ms: round(ms), yardstick: round(yardstick), ratio: round(ms / yardstick), limit }),
  );
  if (ms / yardstick > limit) process.exitCode = 1;
}

/** Prints the result of `longestTask`, and fails the run if it is over the limit. */
export function reportLongestTask(name: string, ms: number, limit = 50) {
  console.log(JSON.stringify({ name, ms, limit }));
  if (ms > limit) process.exitCode = 1;
}
