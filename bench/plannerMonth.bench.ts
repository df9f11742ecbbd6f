// The planner's month in Chromium: turning a full one, beside an empty one.
import type { Page } from '@playwright/test';
import { createItem } from '@server/features/plannerEdits';
import type { Call } from '@server/kernel/calls';
import { startTestServer } from '@tests/helpers/server';
import { percentile } from './databaseMessages';
import { builtSite, launchChromium, longestTask, openSignedIn, reportLongestTask, reportRatio } from './inChromium';
import { countWork, installProbes } from './roomProbes';

const ROUNDS = 9;
const ITEMS = 5000;
/** In each of these months, counted from this one. Those after them are empty. */
const IN_VIEW = 300;
const FULL_MONTHS = [0, 1, 2, 3];
const WEEKS = 6;
/** The statement is run, then its columns and its rows are asked for. */
const REQUESTS_OF_A_QUERY = 3;

const server = await startTestServer({ siteDir: builtSite(), people: ['Ann'] });
const { backend, people } = server;
const call: Call = {
  ...backend,
  me: people.Ann.uid,
  caller: undefined,
  path: 'calendar/event/create',
  language: 'en',
  timeZone: -new Date().getTimezoneOffset() / 60,
  appVersion: 1,
  token: '',
};

const today = new Date();
const dayOf = (months: number, day: number) => new Date(today.getFullYear(), today.getMonth() + months, day);

/** Every third item lasts three days. What is past isn't a task, which would be overdue on every day since. */
function plan(months: number, i: number) {
  const day = 1 + (i % 28);
  const priority = 'SABCDE'[i % 6];
  createItem(
    {
      title: `Plan ${i}`,
      event_type: months > 0 && i % 2 ? 'TASK' : 'EVENT',
      priority,
      from_date: dayOf(months, day).getTime(),
      to_date: dayOf(months, day + (i % 3 ? 1 : 3)).getTime() - 1,
      check_list: [],
    },
    call,
  );
}

backend.write(() => {
  for (const months of FULL_MONTHS) for (let i = 0; i < IN_VIEW; i += 1) plan(months, i);
  const others = ITEMS - FULL_MONTHS.length * IN_VIEW;
  for (let i = 0; i < others; i += 1) plan(-3 - (i % 8), i);
});

/** From the click until the next month lies still, with the bars that it has. Timed in the page. */
async function turn(page: Page, name: 'Next month' | 'Previous month', isFull: boolean) {
  const arrow = page.getByRole('button', { name }).last();
  await page.evaluate(hasBars => {
    const shownMonth = () => document.querySelector('[data-testid="month"]:not([inert])')!;
    const before = shownMonth();
    const isThere = () => {
      const month = shownMonth();
      const left = Math.abs(month.getBoundingClientRect().left);
      return month !== before && left < 1 && month.textContent.includes('Plan') === hasBars;
    };
    const measure = async ({ timeStamp }: Event) => {
      for (let frames = 1; ; frames += 1) {
        await new Promise(requestAnimationFrame);
        if (isThere()) return { ms: performance.now() - timeStamp, frames };
      }
    };
    window.measured = new Promise(resolve =>
      addEventListener('click', event => resolve(measure(event)), { capture: true, once: true }),
    );
  }, isFull);
  await arrow.click();
  const { ms } = await page.evaluate(() => window.measured);
  // The month beyond is rendered now.
  await page.waitForTimeout(1000);
  return ms;
}

const pressTimes = async (page: Page, name: string, times: number) => {
  for (let i = 0; i < times; i += 1) await page.getByRole('button', { name }).last().click();
  await page.waitForTimeout(2000);
};

const browser = await launchChromium();
try {
  const page = await openSignedIn(browser, server, people.Ann.uid);
  await page.addInitScript(installProbes);
  await page.reload();
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await page.getByRole('button', { name: 'Planner' }).click();
  // The first sync stores everything.
  await page.locator('[data-testid="month"]:not([inert])').getByText(/^Plan/).first().waitFor({ timeout: 300_000 });
  await pressTimes(page, 'Next month', 1);
  for (let busy = true; busy;) busy = (await countWork(page, async () => {})).requests > 0;

  const times = { full: [] as number[], empty: [] as number[] };
  const turnThereAndBack = async (isFull: boolean) => {
    const list = times[isFull ? 'full' : 'empty'];
    list.push(await turn(page, 'Next month', isFull), await turn(page, 'Previous month', isFull));
  };
  const { requests } = await countWork(page, () => turn(page, 'Next month', true));
  const observations = Math.ceil(requests / REQUESTS_OF_A_QUERY);
  console.log(JSON.stringify({ name: 'Chromium: observations that a turned month adds', observations, limit: WEEKS }));
  if (observations > WEEKS) process.exitCode = 1;
  await turn(page, 'Previous month', true);

  const longest = await longestTask(page, async () => {
    for (let i = 0; i < ROUNDS; i += 1) await turnThereAndBack(true);
  });
  await pressTimes(page, 'Next month', 5);
  for (let i = 0; i < ROUNDS; i += 1) await turnThereAndBack(false);

  const [full, empty] = [percentile(times.full, 0.5), percentile(times.empty, 0.5)];
  reportRatio(`Chromium: turning to a month with ${IN_VIEW} of ${ITEMS} items, beside an empty one`, full, empty, 1.5);
  reportLongestTask('Chromium: longest task while full months are turned', longest);
} finally {
  await browser.close();
  await server.close();
}
process.exit();
