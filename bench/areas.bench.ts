// The area picker in Chromium: ticking all of thousands of suburbs, beside the districts of a city.
import type { Page } from '@playwright/test';
import { startServer } from '@server/start';
import { workshopSite } from '@tests/journeys/buildApp';
import { buildWebApp } from '../scripts/webBuild';
import { percentile } from './databaseMessages';
import { launchChromium, reportRatio } from './inChromium';
import { timeUntilShown } from './roomProbes';

const PRESSES = 20;

/**
 * Only whether `SITE_DIR` is set matters here, not its value: if it is, the site already built in
 * `workshopSite` is served, otherwise it is built first.
 */
const server = await startServer({
  port: 0,
  quiet: true,
  siteDir: process.env.SITE_DIR ? workshopSite : buildWebApp(workshopSite, { EXPO_PUBLIC_WORKSHOP: 'yes' }),
});
const browser = await launchChromium();

/** From the press on "all" until the first row has its tick, or has lost it. */
async function measure(page: Page, country: string, province: string, firstDistrict: string) {
  await page.getByRole('button', { name: country, exact: true }).click();
  await page.getByRole('tab', { name: province, exact: true }).click();
  const all = page.getByRole('checkbox', { name: `All of ${province}` });
  const times: number[] = [];
  for (let i = 0; i < PRESSES; i += 1) {
    // Each press turns the state round. Any state other than "true", such as a partly ticked box,
    // is expected to become "true".
    const next = (await all.getAttribute('aria-checked')) === 'true' ? 'false' : 'true';
    // The wait is for the first district's box, not for the pressed one, so the time includes the
    // tick's way to the rows.
    times.push((await timeUntilShown(all, `[role="checkbox"][aria-checked="${next}"]`, firstDistrict)).ms);
  }
  // With 20 presses, ticking and unticking both go into the median.
  return percentile(times, 0.5);
}

try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  // Runs in the page before its own scripts, so that code which calls `__name` there finds a
  // function that hands its argument back.
  await page.addInitScript('globalThis.__name = value => value');
  await page.goto(`${server.url}/#workshop`);
  await page.getByRole('tab', { name: 'Areas', exact: true }).click();
  // Seoul is the yardstick, and goes first.
  const seoul = await measure(page, 'KR', 'Seoul', 'Gangnam-gu');
  const newSouthWales = await measure(page, 'AU', 'New South Wales', 'Abbotsbury');
  reportRatio(
    'Chromium: ticking all suburbs of New South Wales, beside all districts of Seoul',
    newSouthWales,
    seoul,
    2,
  );
} finally {
  await browser.close();
  await server.close();
}
