// The planner's month and day.
import type { Page } from '@playwright/test';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, mainTab, plannerDay, test } from './app';
import { turnWheel, wheel } from './pickers';

/** Somewhere in January 2028, when the lunar New Year of Vietnam is a day before that of Korea. */
const NOW = '2028-01-10T12:00:00+09:00';
/**
 * The dates in plan() carry the offset +09:00, which is this zone's. A page opened with it
 * therefore has the same midnights, and an event of 12 January doesn't spill into the 11th or
 * 13th.
 */
const ZONE = 'Asia/Seoul';

/** Empties a person's planner and puts these dated events into it. */
async function plan(server: RunningServer, person: string, events: [title: string, first: string, last: string][]) {
  const device = await new Device(server).signInAs(person);
  // There is no WHERE clause, so the rows of all people go. It has to run before the events are
  // created, or it would take them too; the counts below rely on finding just the events given.
  server.backend.db.run('DELETE FROM planner_series');
  for (const [title, first, last] of events) {
    // Each event runs from the first millisecond of its first day to the last of its last day. The
    // same date given twice makes one whole day.
    await device.call('social/calendar/event/create', {
      title,
      event_type: 'EVENT',
      from_date: new Date(`${first}T00:00:00.000+09:00`),
      to_date: new Date(`${last}T23:59:59.999+09:00`),
    });
  }
}

async function openPlanner(page: Page) {
  // The clock is set before the reload, so that the app starts with this date as today. Noon in
  // Seoul keeps it the 10th there for hours to come.
  await page.clock.setSystemTime(NOW);
  await page.reload();
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await expect(plannerDay(page, '01/10/2028')).toBeVisible();
}

/** How many days wide each bar with this title is. */
const spansOf = (page: Page, title: string) =>
  page.getByText(title, { exact: true }).evaluateAll(texts =>
    texts.flatMap(text => {
      // This callback runs in the browser, where the outer `page` doesn't exist; here the name
      // stands for the text's parent, the bar itself. Texts inside an inert part of the document
      // are dropped, as they would add bars that nobody can reach.
      const page = text.closest('[inert]') ? undefined : text.parentElement;
      // A column is a seventh of the window. In a window 390 wide, a bar of 220 gives 220 * 7 /
      // 390 = 3.95, which rounds to 4 days; the rounding absorbs gaps and borders.
      return page ? Math.round((page.clientWidth * 7) / window.innerWidth) : [];
    }),
  );

/**
 * The name must match exactly, because '02/2028' is also part of a day's name such as
 * '01/02/2028'.
 */
const month = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();

test('a month shows bars, lunar dates and holidays, and follows the settings', async ({ openAppAs, server }) => {
  // The country has to be set before the app opens: the lunar date and the holiday expected first
  // are those of Vietnam.
  server.backend.db.run("UPDATE people SET country = 'vi' WHERE name = 'Emma Clarke'");
  await plan(server, 'emma', [
    ['Tour', '2028-01-19', '2028-01-24'],
    ...['Breakfast', 'Coffee', 'Lunch', 'Match', 'Party'].map(
      title => [title, '2028-01-12', '2028-01-12'] as [string, string, string],
    ),
  ]);
  const page = await openAppAs('emma', { timezoneId: ZONE });
  await openPlanner(page);

  // 19 January 2028 is a Wednesday. The weeks start on Sunday, so the bar breaks after Saturday
  // the 22nd: 4 days in the first row, then Sunday and Monday, 2 days, in the next.
  await expect.poll(() => spansOf(page, 'Tour')).toEqual([4, 2]);
  await expect(page.getByText('Lunch', { exact: true })).toBeVisible();
  await expect(page.getByText('Match', { exact: true })).toHaveCount(0);
  // Five events fall on the 12th. Three get a bar, and the other two, Match and Party, aren't in
  // the document at all but are counted here.
  await expect(page.getByText('+2', { exact: true })).toBeVisible();
  // The lunar date stands beside the element that plannerDay finds, not in it, hence the step up
  // to the parent.
  await expect(plannerDay(page, '01/26/2028').locator('..')).toContainText('Jan 1');
  await expect(page.getByText('Vietnamese New Year', { exact: true }).first()).toBeVisible();

  await button(page, 'Set schedule').click();
  // Both clicks toggle: Korea is switched on and Vietnam off, so one New Year must replace the
  // other after saving.
  await page.getByRole('checkbox', { name: 'Korea' }).click();
  await page.getByRole('checkbox', { name: 'Vietnam' }).click();
  await button(page, 'Save').click();
  await expect(page.getByText('Korean New Year', { exact: true }).first()).toBeVisible();
  await expect(page.getByText('Vietnamese New Year', { exact: true })).toHaveCount(0);

  await plannerDay(page, '01/12/2028').click();
  await expect(page.getByRole('heading', { name: 'D-Day (5)' })).toBeVisible();
  await page.getByRole('tab', { name: /^27/ }).click();
  await button(page, 'Korean New Year').click();
  // The date looked for is a day later than the tab that was chosen, so it can't merely repeat the
  // chosen day.
  await expect(page.getByText('01/28/2028')).toBeVisible();
});

test('on a phone on its side, a day’s count stands beside its number, not in the next week', async ({
  openAppAs,
  server,
}) => {
  const events = ['Breakfast', 'Match', 'Party'].map(
    title => [title, '2028-01-06', '2028-01-06'] as [string, string, string],
  );
  await plan(server, 'emma', events);
  const page = await openAppAs('emma', { timezoneId: ZONE, viewport: { width: 844, height: 390 } });
  await openPlanner(page);
  const day = plannerDay(page, '01/06/2028');
  const countsWithin = async () =>
    page.getByText(/^\+\d$/).evaluateAll(
      (counts, { x, y, width, height }) =>
        counts
          .filter(count => {
            const { left, top, bottom } = count.getBoundingClientRect();
            // Left edge, top and bottom must lie within the day's box. A count that slipped below
            // its row would fail on `bottom`, even if it were in the right column.
            return left >= x && left < x + width && top >= y && bottom <= y + height;
          })
          .map(count => count.textContent),
      (await day.boundingBox())!,
    );
  // With this little height one of the three events is shown, and two are counted. Polling
  // measures the day and the counts anew each time, until the layout has settled.
  await expect.poll(countsWithin).toEqual(['+2']);
  // The name of the solar term would lie under it.
  await expect(day.locator('..')).toHaveText('6');
});

test('months turn by swipe, by arrow and by choice, and the day goes with them', async ({ openAppAs, server }) => {
  await plan(server, 'emma', [['Regatta', '2031-05-07', '2031-05-07']]);
  const page = await openAppAs('emma', { timezoneId: ZONE });
  await openPlanner(page);

  // The wheel turns wherever the mouse is, so the mouse has to be over the month first.
  await page.mouse.move(200, 400);
  await page.mouse.wheel(300, 0);
  await expect(month(page, '02/2028')).toBeVisible();
  await button(page, 'Next month').click();
  await expect(month(page, '03/2028')).toBeVisible();

  // The answer for these years comes late. By then another day has been chosen, and stays.
  const held = { name: 'slow_answer', value: 3000, path: 'calendar/event/list-by-date-v2', times: 1 } as const;
  server.backend.switches.set(held);
  // The wait begins before the choice that causes the request, and is awaited only after a day has
  // been clicked. That order makes the answer arrive after the click.
  const answered = page.waitForResponse('**/list-by-date-v2');
  await month(page, '03/2028').click();
  await turnWheel(wheel(page, 'Year'), '2031');
  await turnWheel(wheel(page, 'Month'), 'May');
  await button(page, 'Agree').click();
  await plannerDay(page, '05/07/2031').click();
  await answered;
  await expect(button(page, 'Regatta')).toBeVisible();
  // The late answer brings the event, but must not move the selection away from the 7th.
  await expect(page.getByRole('tab', { name: /^7/ })).toHaveAttribute('aria-selected', 'true');

  await button(page, 'Previous month').click();
  await button(page, 'Back').click();
  // The month was turned from May to April in the view of a day. Going back must show April, not
  // the month from which the day was opened.
  await expect(month(page, '04/2031')).toBeVisible();
  await button(page, 'Today').click();
  await expect(plannerDay(page, '01/10/2028')).toBeVisible();
});

test('the create buttons stay where they are dragged to', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  const create = button(page, 'To-do');
  const before = (await create.boundingBox())!;
  await page.mouse.move(before.x + 20, before.y + 20);
  await page.mouse.down();
  // From the grip at +20, +20 this is 50 to the left and 200 up. The ten steps send moves in
  // between, as a real drag does, instead of one jump.
  await page.mouse.move(before.x - 30, before.y - 180, { steps: 10 });
  await page.mouse.up();
  const place = async () => {
    const box = (await create.boundingBox())!;
    return { x: Math.round(box.x), y: Math.round(box.y) };
  };
  // The drag goes up by 200, so a rise of more than 100 proves it while leaving room for some
  // adjustment on release. Only then is the place noted for comparison.
  await expect.poll(async () => (await place()).y).toBeLessThan(before.y - 100);
  const moved = await place();

  await button(page, 'Back').click();
  await button(page, 'Planner').click();
  await expect.poll(place).toEqual(moved);
});
