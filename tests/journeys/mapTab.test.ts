/*
 * Journeys on the map tab: opening what is tapped, narrowing by chips, searching, recovering from
 * a dead line and signing in as a guest. Most begin by fixing the device's position with standAt,
 * which reloads the page, so the map opens at a known place and its markers can be named. Where
 * timing matters, requests are held or awaited explicitly: a wait for an answer is set up before
 * the action that causes it.
 */
import type { Page, Route } from '@playwright/test';
import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { button, expect, field, fill, goOffline, mainTab, pressUntil, test, usedBefore } from './app';

/**
 * Opens the app on the map tab, with the guide already marked as seen.
 */
const onMap = { remembers: { DARO_LAST_TAB_INDEX: 2, IS_SHOWED_GUIDELINE_MAP: true }, permissions: ['geolocation'] };
const SAMSEONG = { latitude: 37.5188, longitude: 127.0519 };
const CHEONGDAM = { latitude: 37.5262, longitude: 127.0521 };

/** The position comes at once. After three seconds the map opens elsewhere, and stays there if it has been zoomed. */
async function standAt(page: Page, place: typeof SAMSEONG) {
  // The function runs in the page and can't see the test's variables, so the place is handed over
  // as an argument.
  await page.addInitScript(({ latitude, longitude }) => {
    const fix = { coords: { latitude, longitude, accuracy: 5 }, timestamp: Date.now() } as GeolocationPosition;
    // Answers within the call itself, so the app never waits for the browser's own reading and the
    // error callback stays unused.
    navigator.geolocation.getCurrentPosition = onFix => onFix(fix);
    navigator.permissions.query = () => Promise.resolve({ state: 'granted' } as PermissionStatus);
  }, place);
  // Needed for the replacement to be in place before the app's first script reads the position.
  await page.reload();
}

const marker = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();

/** As far as it takes to tell it from its neighbours. */
const zoomInOn = (page: Page, name: string) => pressUntil(button(page, 'Zoom in'), marker(page, name));

test('what is tapped on the map opens: a cluster, a shop, an open chat and a post', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onMap);
  await standAt(page, SAMSEONG);
  await zoomInOn(page, '봄 헤어');
  await marker(page, '봄 헤어').click();
  await expect(page.getByText('서울 강남구 삼성동 41-3')).toBeVisible();
  await button(page, 'Close').click();
  // The shop has to be closed before the next place, or its address could be mistaken for
  // something new.
  await expect(page.getByText('서울 강남구 삼성동 41-3')).toHaveCount(0);

  await standAt(page, CHEONGDAM);
  // The plural with a colon is the name of a cluster; it opens a list, from which a single picture
  // leads to the detailed view.
  await marker(page, /^Photos: /).click();
  await expect(page.getByText(/^All \(\d+\)$/)).toBeVisible();
  await page.getByRole('button', { name: 'Preview' }).first().click();
  await expect(page.getByText('Detailed view')).toBeVisible();
  await button(page, 'Back').click();
  await button(page, 'Close').click();

  // Standing at the same place again reloads the page and resets the zoom that earlier steps left
  // behind.
  await standAt(page, CHEONGDAM);
  await zoomInOn(page, '청담 산책 모임');
  await marker(page, '청담 산책 모임').click();
  await expect(page.getByText('저녁마다 한강까지 천천히 걸어요.')).toBeVisible();
});

test('the chips narrow what the map shows, and a press more shows all again', async ({ openAppAs }) => {
  const page = await openAppAs('emma', onMap);
  await standAt(page, SAMSEONG);
  // Photos must have been there first, so that their absence further down is the work of the chip.
  await expect(marker(page, /^Photos: /)).toBeVisible();

  await button(page, 'Other').click();
  await button(page, 'Hair and beauty').click();
  await expect(marker(page, '봄 헤어')).toBeVisible();
  // Without the plural, the pattern covers single photos and clusters alike.
  await expect(page.getByRole('button', { name: /^Photo/ })).toHaveCount(0);
  // The tab now says what was chosen in it.
  await expect(page.getByRole('button', { name: 'Hair and beauty' })).toHaveCount(2);

  await button(page, 'Hair and beauty').click();
  await expect(marker(page, /^Photos: /)).toBeVisible();

  await test.step('under another page, the create button rests', async () => {
    // Counts the animations that repeat without end, which is how the beating of the create button
    // shows. Polling allows for the time that a change of page takes.
    const countBeating = () =>
      page.evaluate(
        () => document.getAnimations().filter(one => one.effect?.getTiming().iterations === Infinity).length,
      );
    await expect.poll(countBeating).toBe(1);
    // The map of people has a button of its own.
    await page.getByRole('tab', { name: 'Friends', exact: true }).first().click();
    await expect(button(page, 'Gender')).toBeVisible();
    await expect.poll(countBeating).toBe(1);
    await mainTab(page, 'Chat').click();
    // With the map covered, no endless animation may go on running underneath.
    await expect.poll(countBeating).toBe(0);
  });
});

test('a shop found by its name opens, and late answers for the place before don’t take it off the map', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma', onMap);
  const held: Route[] = [];
  // Seoul lies north of the equator and Brunswick south of it, so the sign is enough: 37.5188 is
  // held and a latitude near -37.8 goes through.
  const isSeoul = (route: Route) => (route.request().postDataJSON() as { latitude: number }).latitude > 0;
  // A route that is only stored stays unanswered, which keeps the request pending until it is
  // continued below.
  await page.route(/map\/search\/near-by-business$/, route => (isSeoul(route) ? held.push(route) : route.continue()));
  await standAt(page, SAMSEONG);
  // At least one request for the old place has to be under way before the search moves the map.
  await expect.poll(() => held.length).toBeGreaterThan(0);

  await button(page, 'Search').click();
  await field(page, 'Search...').fill('Okafor');
  await page.getByText('Okafor’s Bakery').last().click();
  const address = page.getByText('214 Sydney Road, Brunswick VIC 3056');
  await expect(address).toBeVisible();

  // The wait begins before the held requests are let go, or a quick answer could slip by.
  const answered = page.waitForResponse(/map\/search\/near-by-business$/);
  await Promise.all(held.map(route => route.continue()));
  await answered;
  await button(page, 'Close').click();
  // The late answers are in by now. If they had replaced the shops of the new place, this marker
  // could not be found.
  await zoomInOn(page, 'Okafor’s Bakery');
});

test('a map that was opened on a dead line fills itself once that is better', async ({ openAppAs }) => {
  // Starts on another tab, so that the map is opened for the first time after the line has gone.
  const page = await openAppAs('emma', { ...onMap, remembers: { ...onMap.remembers, DARO_LAST_TAB_INDEX: 1 } });
  await standAt(page, SAMSEONG);
  // The app must have loaded before the line is cut, or there would be nothing to switch tabs in.
  await expect(page.getByText('Brunswick Rovers').first()).toBeVisible();
  const goOnline = await goOffline(page);
  // Without a line the app sends no request that could be seen to fail.
  const failed = page.waitForEvent('console', note => note.text().includes('markers of the map'));
  await mainTab(page, 'Map').click();
  await button(page, 'Used goods').click();
  // Waiting for the failed attempt makes sure that the markers come from a later one, after the
  // line is back.
  await failed;
  await goOnline();
  await expect(marker(page, /^Photos: /)).toBeVisible();
  await expect(button(page, 'Rent')).toBeVisible();
});

test('a guest sees the map, and what friends share once signed in there', async ({ openApp }) => {
  const page = await openApp({ ...onMap, remembers: { ...usedBefore, ...onMap.remembers } });
  await standAt(page, SAMSEONG);
  await expect(marker(page, /^Photos: /)).toBeVisible();
  // Choosing Friends as a guest brings up the login, which is filled in below.
  await button(page, 'Story').click();
  await button(page, 'Friends').click();
  // Matches only a request for pictures whose body names the friends' audience, so the guest's
  // earlier requests don't count.
  const answered = page.waitForResponse(
    response =>
      response.url().endsWith('map/image/get-near') &&
      !!response.request().postData()?.includes(String(MapPostPrivacyType.FRIENDS)),
  );
  await fill(page, { 'Phone number': `+${personByKey('emma').phone}`, Password: demoPassword });
  await button(page, 'Log In').click();
  await answered;
  await expect(marker(page, /^Photos: /)).toBeVisible();
});
