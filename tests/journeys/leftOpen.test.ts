/*
 * Journeys through an app that stays open while time goes by: birthdays, planner tasks and votes
 * have to change without a reload. Jumps in time go through pass, which hands them to letTimePass
 * and keeps a running total that is taken back after each test. The browser page has a clock of
 * its own, so a test opens the app, ties the page to the present moment with followClock, and from
 * then on moves both sides together with stayOpen. The new year's tests choose their moment before
 * the app opens.
 */
import type { Page } from '@playwright/test';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { letTimePass } from '@tests/helpers/clocks';
import { button, expect, goOffline, mainTab, plannerDay, test } from './app';
import { openOptions } from './groupPages';

/* The clocks of the device and of the back-end go on together, while the app stays open. */

const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;
/** In Seoul, where the devices are, it may already be the next one. */
const year = Number(new Date().toLocaleDateString('en-US', { timeZone: 'Asia/Seoul', year: 'numeric' }));

let passed = 0;
function pass(time: number) {
  passed += time;
  letTimePass(time);
}
// The argument is read before the sum changes: after 1,200,000 ms the jump is -1,200,000 and the
// total is 0 again, so the next test starts from the real time even if this one failed.
test.afterEach(() => pass(-passed));

/** Ten minutes before the new year. */
const goToNewYearsEve = () => pass(new Date(`${year}-12-31T23:50+09:00`).getTime() - Date.now());

async function followClock(page: Page) {
  await page.clock.install({ time: Date.now() });
  // The reload lets the app's scripts start under the installed clock, so that the dates they read
  // and the timers they set belong to it.
  await page.reload();
}

async function stayOpen(page: Page, time: number) {
  // The back-end moves first, so requests that the page sends from its due timers already meet the
  // new time there.
  pass(time);
  await page.clock.fastForward(time);
}

async function planForToday(server: RunningServer, title: string) {
  // Months later, the demo's own tasks would be overdue and leave no room for it in the month.
  server.backend.db.run('DELETE FROM planner_series');
  const device = await new Device(server).signInAs('emma');
  // The offset pins both ends to 31 December in Seoul, wherever the test runs: 00:00 there is
  // 15:00 UTC on the 30th.
  const [from_date, to_date] = ['T00:00:00.000+09:00', 'T23:59:59.999+09:00'].map(
    time => new Date(`${year}-12-31${time}`),
  );
  await device.call('social/calendar/event/create', { title, event_type: 'TASK', from_date, to_date });
}

test('a friend’s birthday appears at midnight, and lasts a day', async ({ openAppAs, server }) => {
  goToNewYearsEve();
  // Everybody else gets 1 June, so the heading can come from this one friend only.
  server.backend.db.run("UPDATE people SET birthday = iif(name = 'Daniel Okafor', '1990-01-01', '1990-06-01')");
  const page = await openAppAs('emma');
  await followClock(page);
  await mainTab(page, 'Friends').click();
  const birthday = page.getByRole('heading', { name: "Friend's birthday today" });
  // The list has to be loaded first, or the absence checked next would prove nothing.
  await expect(page.getByText('Daniel Okafor')).not.toHaveCount(0);
  await expect(birthday).toHaveCount(0);
  // 23:50 and 20 minutes make 00:10 on 1 January; the DAY after it leads to 00:10 on the 2nd.
  await stayOpen(page, 20 * MINUTE);
  await expect(birthday).toBeVisible();
  await stayOpen(page, DAY);
  await expect(birthday).toHaveCount(0);
});

test('a task that is still open stands on the new day, also offline', async ({ openAppAs, server }) => {
  goToNewYearsEve();
  await planForToday(server, 'Pay the rent');
  const page = await openAppAs('emma');
  await followClock(page);
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await expect(page.getByText('Pay the rent')).not.toHaveCount(0);
  // From here on the page has to work out the new day from what it already holds.
  await goOffline(page);
  await stayOpen(page, 20 * MINUTE);
  await plannerDay(page, `01/01/${year + 1}`).click();
  await expect(page.getByText('Pay the rent').last()).toBeVisible();
  await expect(page.getByText('D+1', { exact: true }).first()).toBeVisible();
});

test('whoever has left the list of today open finds that of the new day', async ({ openAppAs }) => {
  goToNewYearsEve();
  const page = await openAppAs('emma');
  await followClock(page);
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Planner').click();
  await plannerDay(page, `12/31/${year}`).click();
  const chosen = page.getByRole('tab', { selected: true }).last();
  await expect(chosen).toHaveAccessibleName(/^31 /);
  await stayOpen(page, 20 * MINUTE);
  await expect(chosen).toHaveAccessibleName(/^0?1 /);
});

test('a vote ends in the list and on its own page, although no message tells of it', async ({ openAppAs, server }) => {
  // The vote ends after 30 minutes and the test lets 40 go by, so the end falls within the jump.
  const soon = { close_time: Date.now() + 30 * MINUTE, is_closed: 1 };
  server.backend.db.update('board_entries', soon, 'id = ?', 'vote-dinner');
  const page = await openAppAs('emma');
  await followClock(page);
  await openOptions(page, 'Brunswick Rovers');
  await page.getByRole('button', { name: /^Vote/ }).last().click();
  await button(page, 'Participate').click();
  const choice = page.getByRole('checkbox', { name: 'Pizza at the clubhouse' }).last();
  await expect(choice).toBeEnabled();
  await stayOpen(page, 40 * MINUTE);
  await expect(choice).toBeDisabled();
  await button(page, 'Back').click();
  await expect(button(page, 'Participate')).toHaveCount(0);
});
