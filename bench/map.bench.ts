// The clustered map in Chromium, with 10,000 points: from its data to the markers, and what panning costs.
import type { Page } from '@playwright/test';
import { startServer } from '@server/start';
import { workshopSite } from '@tests/journeys/buildApp';
import { buildWebApp } from '../scripts/webBuild';
import { percentile } from './databaseMessages';
import { launchChromium, longestTask, reportRatio } from './inChromium';
import type { Workshop } from './workshop';

/**
 * Only a type for the compiler. The name is used inside `page.evaluate`, where it means the page's
 * own global.
 */
declare const workshop: Workshop;

const ROUNDS = 9;
const MARKERS = '[aria-label^="Photo"]';

/** Chromium tells nothing of shorter tasks. */
const SHORTEST_REPORTED = 50;

/**
 * Drags from (180, 500) to (300, 650), then to (60, 350), and both once more. Opposite drags of
 * equal length bring the map back to about where it was, so the next measurement starts from a
 * like view.
 */
async function dragAround(page: Page) {
  for (const side of [1, -1, 1, -1]) {
    await page.mouse.move(180, 500);
    await page.mouse.down();
    await page.mouse.move(180 + side * 120, 500 + side * 150, { steps: 30 });
    await page.mouse.up();
    await page.waitForTimeout(600);
  }
}

/**
 * With `SITE_DIR` set, the workshop site counts as built already; only its presence matters here,
 * not its value. Otherwise the site is built with the workshop switched on.
 */
const server = await startServer({
  port: 0,
  quiet: true,
  siteDir: process.env.SITE_DIR ? workshopSite : buildWebApp(workshopSite, { EXPO_PUBLIC_WORKSHOP: 'yes' }),
});
const browser = await launchChromium();
try {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
  // This page doesn't come from `openSignedIn`, so it needs its own `__name`. Without it, named
  // functions that tsx has wrapped would throw once sent into the page.
  await page.addInitScript('globalThis.__name = value => value');
  await page.goto(`${server.url}/#workshop`);
  await page.getByRole('tab', { name: 'Map', exact: true }).click();
  await page.locator(MARKERS).first().waitFor();
  await page.waitForTimeout(5000);

  const [markers, plain]: number[][] = [[], []];
  for (let i = 0; i < ROUNDS; i += 1) {
    // Going back to 40 points takes the large clusters away. If they stayed, `isThere` would hold
    // from the start and the time would be that of about one frame.
    await page.getByRole('button', { name: '40 points', exact: true }).click();
    await page.waitForTimeout(700);
    markers!.push(
      await page.evaluate(async selector => {
        // The button is found and pressed inside the page, so the clock holds no round trip
        // between Playwright and the browser.
        const button = [...document.querySelectorAll<HTMLElement>('[role="button"]')].find(
          ({ textContent }) => textContent === '10000 points',
        )!;
        const begun = performance.now();
        button.click();
        // Only a large cluster has a number of three digits.
        const isThere = () => [...document.querySelectorAll(selector)].some(marker => /\d{3}/.test(marker.textContent));
        // Looks once per frame, so the time ends on a frame and not at the exact moment of the
        // change.
        do await new Promise(requestAnimationFrame);
        while (!isThere());
        return performance.now() - begun;
      }, MARKERS),
    );
    // Measured in the same round as the markers, so both medians come from the same stretch of the
    // run.
    plain!.push((await page.evaluate(() => workshop.timePlainMarkers(390, 690))).time);
  }
  reportRatio(
    'Chromium: markers of 10,000 points, beside clustering them and drawing as many plain views',
    percentile(markers!, 0.5),
    percentile(plain!, 0.5),
    2,
  );

  const outside = await page.locator(MARKERS).evaluateAll(
    all =>
      all.filter(marker => {
        // Only a marker wholly beyond an edge counts. One that straddles the edge is still partly
        // in view and passes.
        const { left, right, top, bottom } = marker.getBoundingClientRect();
        return right < 0 || left > window.innerWidth || bottom < 0 || top > window.innerHeight;
      }).length,
  );
  console.log(JSON.stringify({ name: 'Chromium: markers that are out of view', count: outside, limit: 0 }));
  if (outside > 0) process.exitCode = 1;

  // The last round left the 10,000 points on the map, so this drag has to come before the switch
  // to 40.
  const many = await longestTask(page, () => dragAround(page));
  await page.getByRole('button', { name: '40 points', exact: true }).click();
  await page.waitForTimeout(1000);
  // `longestTask` gives 0 when no task was reported, hence the floor of 50 for both below, which
  // also rules out a division by zero. Results of 60 and 0 become 60 / 50 = 1.2 and pass; 80 and 0
  // become 1.6 and fail.
  const few = await longestTask(page, () => dragAround(page));
  // Without a graphics card, the map's own drawing takes long too. It is the same for few points.
  reportRatio(
    'Chromium: longest task while a map of 10,000 points is dragged, beside one of 40',
    Math.max(many, SHORTEST_REPORTED),
    Math.max(few, SHORTEST_REPORTED),
    1.5,
  );
} finally {
  await browser.close();
  await server.close();
}
