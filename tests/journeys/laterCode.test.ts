import { gzipSync } from 'node:zlib';
import type { Locator, Page, Route } from '@playwright/test';
import { ko } from '@/core/i18n/tables/ko';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { button, entriesOf, expect, fill, mainTab, pressUntil, test, usedBefore } from './app';

const LATER_SCRIPT = /\/later-\w+\.js$/;
const MAP_WORKER = /maplibre-gl-worker/;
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

test('a map whose worker could not be fetched says so, and opens at the next try, with its guide', async ({
  openAppAs,
}) => {
  // She has posted nothing on the map yet.
  const page = await openAppAs('ruth', { ...onChats, permissions: ['geolocation'] });
  await page.context().setGeolocation({ latitude: -37.766, longitude: 144.961 });
  await page.route(MAP_WORKER, route => route.abort());
  await page.clock.install();
  await mainTab(page, 'Map feed').click();
  await expect(page.getByText('Cannot connect. Please check your connection and try again.')).toBeVisible();
  await page.clock.runFor(1000);
  expect(await page.evaluate(() => Object.keys(localStorage).filter(key => key.includes('GUIDELINE')))).toEqual([]);
  await page.unroute(MAP_WORKER);
  await pressUntil(button(page, 'Try again'), page.locator('canvas.maplibregl-canvas'));
  await expect(page.getByText('Post photos on the map')).toBeVisible();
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

test('a page whose later script a newer version has replaced loads that version', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onChats);
  await expect(rovers(page)).toBeVisible();
  const older = async (route: Route) => {
    const response = await route.fetch();
    await route.fulfill({ response, body: (await response.text()).replace(/later-\w+\.js/, 'later-0.js') });
  };
  await page.route(page.url(), older, { times: 1 });
  const missing = page.waitForResponse(/later-0\.js$/);
  await page.reload();
  expect((await missing).status()).toBe(404);

  await expect.poll(() => hasLaterScript(page).catch(() => false)).toBe(true);
});

const onMap = { DARO_LAST_TAB_INDEX: 2, IS_SHOWED_GUIDELINE_MAP: true };
const replaced: [
  string,
  file: RegExp,
  person: string,
  remembers: Record<string, unknown>,
  sees: (page: Page) => Locator,
][] = [
  ['any map', /\/index-\w+\.js$/, 'emma', onMap, page => page.locator('canvas.maplibregl-canvas')],
  ['its language', /\/ko-\w+\.js$/, 'minji', { DARO_LANGUAGE: 'ko' }, page => mainTab(page, ko.menu_bottom_tab_more)],
];

for (const [what, file, person, remembers, sees] of replaced) {
  test(`a page that can't show ${what} since a newer version replaced its files loads that version`, async ({
    openAppAs,
  }) => {
    const page = await openAppAs(person, { remembers, permissions: ['geolocation'] });
    await page.context().setGeolocation({ latitude: -37.766, longitude: 144.961 });
    let starts = 0;
    page.on('request', request => void (starts += Number(request.isNavigationRequest())));
    await page.route(file, route => (starts > 1 ? route.fallback() : route.fulfill({ status: 404 })));
    const older = async (route: Route) => {
      const response = await route.fetch();
      await route.fulfill({ response, body: (await response.text()).replace(/index-\w+\.js/g, '$&?older') });
    };
    await page.route(page.url(), older, { times: 1 });
    await page.reload();
    await expect(sees(page)).toBeVisible();
    expect(starts).toBe(2);
  });
}

test('a guest signs in without the later script', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await restartWithoutLaterScript(page);
  await fill(page, { 'Phone number': `+${personByKey('emma').phone}`, Password: demoPassword });
  await button(page, 'Log In').click();
  await expect(button(page, 'Settings')).toBeVisible();
});

const password = (page: Page) => page.locator('input[type="password"]');
const onTab = (index: number) => ({ ...usedBefore, DARO_LAST_TAB_INDEX: index });

/** Each tab that a feature builds gets a row, with something that only it shows. */
const firstScreens: [string, person: string | undefined, Record<string, unknown>, (page: Page) => Locator][] = [
  ['the welcome pages', undefined, {}, page => page.getByRole('button').first()],
  ["a guest's login form", undefined, usedBefore, password],
  ['the friends', 'emma', onTab(0), page => page.getByText('Daniel Okafor')],
  ['the chats', 'emma', onTab(1), rovers],
  ['the map', 'emma', { ...onTab(2), IS_SHOWED_GUIDELINE_MAP: true }, page => page.getByText('Real estate')],
  ['the communities', 'emma', onTab(3), page => page.getByText('Cat People')],
  ['the personal hub', 'emma', {}, page => page.getByText('Emma').first()],
];

for (const [name, person, remembers, shows] of firstScreens) {
  test(`a start on ${name} requests all it needs beside the first script, and at most 0.9 MB of scripts`, async ({
    openApp,
    openAppAs,
  }) => {
    const page = await (person ? openAppAs(person, { remembers }) : openApp({ remembers }));
    await expect(shows(page)).toBeVisible();
    await page.goto(new URL('/metadata.json', page.url()).href);
    // Arabic has the largest table.
    const [language] = entriesOf('default', { DARO_LANGUAGE: 'eg' });
    await page.evaluate(({ name, value }) => localStorage.setItem(name, value), language!);

    const requested = new Set<string>();
    page.on('request', request => requested.add(request.url()));
    const scripts = () => [...requested].filter(url => url.endsWith('.js') && !LATER_SCRIPT.test(url));
    const missing = () =>
      [/\/worker-/, /\.wasm$/, /\/fonts-/, /latin-400.*\.woff2$/, /\/eg-/, /\/screen-/, /\/index-/].filter(
        wanted => ![...requested].some(url => wanted.test(url)),
      );
    await page.route(LATER_SCRIPT, route => route.abort());
    let letThrough!: () => void;
    const held = new Promise<void>(resolve => (letThrough = resolve));
    await page.route(/\/index-\w+\.js$/, route => held.then(() => route.continue()));
    await page.goto(new URL('/', page.url()).href, { waitUntil: 'commit' });
    await expect.poll(missing).toEqual([]);
    const early = scripts();

    letThrough();
    await expect(shows(page)).toBeVisible();
    expect(scripts()).toEqual(early);
    let bytes = 0;
    for (const url of early) bytes += gzipSync(await (await page.request.get(url)).body()).length;
    expect(bytes).toBeLessThanOrEqual(900_000);
  });
}
