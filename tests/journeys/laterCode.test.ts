import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';
import { button, expect, pressUntil, test, usedBefore } from './app';

const LATER_SCRIPT = /\/later-\w+\.js$/;
const onChats = { remembers: { DARO_LAST_TAB_INDEX: 1 } };
const rovers = (page: Page) => page.getByText('Brunswick Rovers').first();

/** The page's own record of its downloads. One that failed has no status. */
const hasLaterScript = (page: Page) =>
  page.evaluate(
    pattern =>
      (performance.getEntriesByType('resource') as PerformanceResourceTiming[]).some(
        ({ name, responseStatus }) => pattern.test(name) && responseStatus === 200,
      ),
    LATER_SCRIPT,
  );

/** Starts the app again, with no way to get more than what the start needs. Routing also turns the cache off. */
async function restartWithoutLaterScript(page: Page) {
  await page.route(LATER_SCRIPT, route => route.abort());
  const refused = page.waitForEvent('requestfailed', request => LATER_SCRIPT.test(request.url()));
  await page.reload();
  await refused;
}

test('screens and modals that were never opened open without a network', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await expect(rovers(page)).toBeVisible();
  await expect.poll(() => hasLaterScript(page)).toBe(true);
  await page.context().setOffline(true);

  await rovers(page).click();
  await expect(page.getByRole('textbox')).toBeVisible();
  await pressUntil(button(page, 'Back'), page.getByRole('tab', { name: 'My Vemo' }));
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await pressUntil(button(page, 'Settings'), button(page, 'My Profile'));
  await pressUntil(button(page, 'My Profile'), button(page, 'Update name'));
  await pressUntil(button(page, 'Update name'), page.getByRole('dialog').getByRole('textbox'));
});

test('a screen whose code could not be fetched says so, and opens at the next try', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await restartWithoutLaterScript(page);

  await rovers(page).click();
  await expect(page.getByText('Cannot connect. Please check your connection and try again.')).toBeVisible();
  await page.unroute(LATER_SCRIPT);
  await pressUntil(button(page, 'Try again'), page.getByRole('textbox'));
});

test('code that could not be fetched is fetched by itself once it can be', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await restartWithoutLaterScript(page);
  await page.context().setOffline(true);
  await page.unroute(LATER_SCRIPT);
  expect(await hasLaterScript(page)).toBe(false);

  await page.context().setOffline(false);
  await expect.poll(() => hasLaterScript(page)).toBe(true);
});

test('all that a start needs is requested beside the first script, and its scripts stay within 0.9 MB', async ({
  openApp,
}) => {
  // Arabic has the largest table. A guest keeps it, where an account would bring its own language.
  const page = await openApp({ remembers: { ...usedBefore, ...onChats.remembers, DARO_LANGUAGE: 'eg' } });
  await expect(page.getByRole('tab')).toHaveCount(5);
  await page.goto(new URL('/metadata.json', page.url()).href);

  const requested = new Set<string>();
  page.on('request', request => requested.add(request.url()));
  const missing = () =>
    [/\/worker-\w+\.js$/, /\.wasm$/, /\/fonts-\w+\.css$/, /latin-400.*\.woff2$/, /\/eg-\w+\.js$/].filter(
      wanted => ![...requested].some(url => wanted.test(url)),
    );
  await page.route(LATER_SCRIPT, route => route.abort());
  let letThrough!: () => void;
  const held = new Promise<void>(resolve => (letThrough = resolve));
  await page.route(/\/index-\w+\.js$/, route => held.then(() => route.continue()));
  await page.goto(new URL('/', page.url()).href, { waitUntil: 'commit' });
  await expect.poll(missing).toEqual([]);

  letThrough();
  await expect(page.getByRole('tab')).toHaveCount(5);
  let bytes = 0;
  for (const url of [...requested].filter(url => url.endsWith('.js') && !LATER_SCRIPT.test(url))) {
    bytes += gzipSync(await (await page.request.get(url)).body()).length;
  }
  expect(bytes).toBeLessThanOrEqual(900_000);
});
