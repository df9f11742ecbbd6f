// Pushes, the notification list and links.
import type { Locator, Page } from '@playwright/test';
import { personalGroupId } from '@server/features/people';
import { sha256 } from '@server/kernel/accounts';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, mainTab, pressUntil, test } from './app';
import { announce, installDrawer, whenReachable } from './drawer';
import { bubble, holdBack, messageField } from './room';

const [emma, daniel] = [personByKey('emma'), personByKey('daniel')];
const withDaniel = personalGroupId(emma.id, daniel.id);
/**
 * The group is JSON within the data, so it goes as a string and not as an object.
 */
const aboutTheChat = { type: 'NEW_MESSAGE', group: JSON.stringify({ id: withDaniel }) };

const HOUR = 60 * 60 * 1000;
/**
 * The property set on the document hides the browser's own. It must be `configurable`, or the
 * second call, from hidden back to visible, would throw. The event is sent by hand, as the browser
 * doesn't know of the change.
 */
const setVisibility = (page: Page, value: DocumentVisibilityState) =>
  page.evaluate(state => {
    Object.defineProperty(document, 'visibilityState', { value: state, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, value);

async function lockTheChat(server: RunningServer) {
  const device = await new Device(server).signInAs('emma');
  // The server gets the PIN as a hash, while the tests type the plain digits into the page.
  await device.call('auth/pincode/setup', { pincode: sha256('246810') });
  await device.call('chat/member/lock', { group_id: withDaniel, is_lock: true });
}

test('a push opens its chat; after a sign-out none is left, none comes and the badge is gone', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await whenReachable(page, server);
  const drawer = await installDrawer(page);
  const say = (text: string) => ask(server, 'message', { from: daniel.id, to: emma.id, text });

  // The markup and the lone `<` must come out in the drawer as they were typed, neither dropped
  // nor escaped.
  await say('Bread <b>and</b> cheese <3');
  await say('Or soup?');
  const sender = await new Device(server).signInAs('daniel');
  const regretted = { group_id: withDaniel, type: 'TEXT', content: { message: 'Or nothing' } };
  const { message_id } = await sender.call('chat/message/send', regretted);
  // Has to be shown once before it is recalled. Otherwise its absence could just mean that it
  // hadn't arrived yet.
  await expect.poll(drawer.shown).toContain('Or nothing');
  await sender.call('chat/message/recall', { group_id: withDaniel, message_id });
  await expect.poll(drawer.shown).toEqual(['Bread <b>and</b> cheese <3', 'Or soup?']);
  await drawer.tap('Bread <b>and</b> cheese <3');
  await expect(bubble(page, 'Or soup?')).toBeVisible();
  await say('You are here already');
  await expect(bubble(page, 'You are here already')).toBeVisible();
  // Read once, after the new bubble is there: a message for the open chat adds nothing, and
  // opening the chat has also cleared 'Or soup?', which wasn't tapped.
  expect(await drawer.shown()).toEqual([]);

  await button(page, 'Back').click();
  // The pattern is bound only at its end, so a count in front of the tab's name does no harm.
  await page.getByRole('tab', { name: /My Vemo$/ }).click();
  await say('Still there?');
  await expect.poll(drawer.shown).toEqual(['Still there?']);
  const other = await new Device(server).signInAs('emma');
  // `message_id` belongs to the recalled message, and two more have come since. Adding 10 marks
  // everything up to a point beyond them as seen, on another device.
  await other.call('chat/message/seen', { group_id: withDaniel, message_id: message_id + 10 });
  await expect.poll(drawer.shown).toEqual([]);
  await setVisibility(page, 'hidden');
  await say('Or gone?');
  // This one is deliberately left in the drawer, so that the sign-out has something to clear.
  await expect.poll(drawer.shown).toContain('Or gone?');
  await setVisibility(page, 'visible');
  await button(page, 'Settings').click();
  await pressUntil(button(page, 'Sign Out'), page.getByRole('dialog'));
  await button(page, 'OK').click();
  // The exact title leaves no place for a count in front, as in "(777) VemoChat".
  await expect(page).toHaveTitle('VemoChat');
  // Read without polling, so the device must already be gone from the table when the title has
  // changed. The message that follows then has nowhere to go.
  expect(server.backend.db.all('SELECT 1 FROM push_devices')).toEqual([]);
  await say('Only for Emma');
  await expect(button(page, 'Log In')).toBeVisible();
  expect(await drawer.shown()).toEqual([]);
  await expect(page).toHaveTitle('VemoChat');
});

test('a push opens the list, which pages, counts and asks for a locked chat’s PIN', async ({ openAppAs, server }) => {
  await lockTheChat(server);
  // With the table empty, the counts below come from the 24 bookings alone.
  server.backend.db.run('DELETE FROM notifications');
  for (let i = 1; i <= 24; i += 1) announce(server, `Booking ${i}`, { type: 'BOOKING_STATUS_CONFIRMED' });
  const page = await openAppAs('emma');
  await whenReachable(page, server);
  const drawer = await installDrawer(page);

  await test.step('the count stands above the dots of its tab', async () => {
    const tab = mainTab(page, 'My Vemo');
    const count = (await tab.getByText('24').boundingBox())!;
    const dots = (await tab.locator('circle').first().boundingBox())!;
    // The lower edge of the count is its top plus its height: at 700 and 14 high, the dots may
    // begin at 714 or below.
    expect(dots.y).toBeGreaterThanOrEqual(count.y + count.height);
  });

  await setVisibility(page, 'hidden');
  // A number that the 24 rows can't give, so the title shows whether it came from this push.
  // Opening the list must replace it.
  await ask(server, 'push', { uid: emma.id, data: { badge_number: '777' } });
  await expect(page).toHaveTitle('(777) VemoChat');
  await drawer.tap('New notifications: ');
  await setVisibility(page, 'visible');
  await expect(button(page, 'Mark All as Read (24)')).toBeVisible();
  await expect(page).not.toHaveTitle(/777/);

  // The text is used as a pattern, which lets `\\d+` stand for any booking. The word boundary
  // keeps 'Booking 1' from matching 'Booking 12'.
  const row = (text: string) => page.getByRole('button', { name: new RegExp(`${text}\\b`) });
  await row('Booking 24').click();
  await expect(page.getByText('This feature is under development.')).toBeVisible();
  await button(page, 'OK').click();
  // Opening a single entry has already counted as reading it, hence 23 and not 24.
  await button(page, 'Mark All as Read (23)').click();
  await expect(button(page, 'Mark All as Read (0)')).toBeVisible();

  // Booking 1 is the oldest and may not be loaded at first. Each round goes to the last row there
  // is and scrolls on, and the short timeout soon starts the next.
  await expect(async () => {
    await row('Booking \\d+').last().scrollIntoViewIfNeeded();
    // The wheel acts on what lies under the pointer, so the pointer has to be over the list.
    await page.mouse.move(200, 500);
    await page.mouse.wheel(0, 3000);
    await expect(row('Booking 1')).toBeInViewport({ timeout: 500 });
  }).toPass();

  announce(server, 'About Sunday', aboutTheChat);
  const unseen = () => server.backend.db.all('SELECT 1 FROM notifications WHERE is_seen = 0');
  await expect.poll(unseen, 'what arrives in the open list doesn’t count as new').toEqual([]);
  await expect(async () => {
    await page.mouse.wheel(0, -5000);
    await expect(row('About Sunday')).toBeInViewport({ timeout: 500 });
  }).toPass();
  await pressUntil(row('About Sunday'), field(page, 'Enter PIN Code'));
  // The PIN field alone isn't enough: the chat must not be usable behind it.
  await expect(messageField(page)).toHaveCount(0);
  await field(page, 'Enter PIN Code').fill('246810');
  await expect(messageField(page)).toBeVisible();
});

test('an invitation to the planner and a reminder, by the clock in Seoul, open their item', async ({
  openAppAs,
  server,
}) => {
  const page = await openAppAs('emma');
  await whenReachable(page, server);
  const drawer = await installDrawer(page);
  const baker = await new Device(server).signInAs('daniel');
  // Due some minutes ago, so that no new hour or day begins between this line and the reminder.
  const [day, hour, minute] = new Date(Date.now() + 9 * HOUR - HOUR / 6).toISOString().split(/[T:]/);
  // Nine hours are added before the time is read as UTC, so `day` is the date in Seoul and fits
  // `+09:00`. At 15:05 UTC it is 00:05 there, and ten minutes less give 23:55 of the day before.
  // Day and time are taken from the same moment, so they still belong together.
  const today = { from_date: `${day}T00:00:00+09:00`, to_date: `${day}T23:59:59+09:00` };
  const title = 'Feed the sourdough';
  const { id: event_id } = await baker.call('social/calendar/event/create', { title, ...today, watchers: [emma.id] });
  await drawer.tap(title);
  await expect(page.getByText(title, { exact: true })).toBeVisible();
  await button(page, 'Add to Planner').click();
  // The button goes once Emma has accepted. The time and the alarm are set only after that.
  await expect(button(page, 'Add to Planner')).toHaveCount(0);
  await pressUntil(button(page, 'Back'), mainTab(page, 'Chat'));

  const times = [{ start_time: `${hour}:${minute}` }];
  await baker.call('social/calendar/event-time/update', { event_id, times, is_alarm: true });
  // As if the back-end had been down since before that.
  server.backend.db.run('UPDATE planner_reminded SET until = until - ?', HOUR);
  // The time is ten minutes past, well within the hour by which `until` was moved back, so the
  // reminder is still to come.
  await drawer.tap(`Planned for ${hour}:${minute}`);
  await expect(page.getByText(title, { exact: true })).toBeVisible();
});

test('an update that a push offers can be skipped', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  await whenReachable(page, server);
  const drawer = await installDrawer(page);
  announce(server, 'A new version', { type: 'UPDATE_APP_VERSION', version: '99999', message: 'Now with oranges' });
  await drawer.tap('A new version');
  await expect(button(page, 'Update now')).toBeVisible();
  await page.getByRole('button', { name: /skip|later/i }).click();
  await expect(mainTab(page, 'Chat')).toBeVisible();
});

test('what is tapped before the main screen is there opens on top of it', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma');
  await whenReachable(page, server);

  // Reloads, taps a notification while `before` is all there is to see, and lets the start
  // continue with `goOn`. The wallet must then be open, and 'Back' must lead to the main screen.
  async function tapAtTheStart(text: string, before: Locator, goOn: () => unknown) {
    // On a busy machine the app may start without waiting for the offer of an update.
    await expect(async () => {
      // Emptied on every attempt, so that the 'Register' awaited below comes from the latest
      // reload and not from an earlier one.
      server.backend.log.reset();
      await page.reload();
      await expect(before).toBeVisible({ timeout: 10_000 });
    }).toPass();
    await expect.poll(() => server.backend.log.list().map(({ path }) => path)).toContain('Register');
    // The reload has replaced the document, so the drawer is installed again before anything is
    // announced.
    const drawer = await installDrawer(page);
    // The wallet opens at once, and so would lie on the start screen. A chat waits for its messages.
    announce(server, text, { type: 'DAILY_TOPUP_NOTIFICATION' });
    await drawer.tap(text);
    await goOn();
    await expect(page.getByRole('heading', { name: 'Wallet' })).toBeVisible();
    await button(page, 'Back').click();
    await expect(mainTab(page, 'Chat')).toBeVisible();
  }
  const release = await holdBack(page, '**/general');
  await tapAtTheStart('Points while it starts', page.locator('body'), release);
  // The update isn't required, so it can be put off with 'Later', which is what `goOn` does here.
  await ask(server, 'switch', { name: 'newer_version', value: { version: 99_999, required_update: false } });
  const later = button(page, 'Later');
  await tapAtTheStart('Points behind an update', later, () => later.click());
});

test('a link opens its chat on a cold start, and a locked one only with the PIN', async ({ openAppAs, server }) => {
  await ask(server, 'message', { from: daniel.id, to: emma.id, text: 'Found me' });
  const path = `/chat/${withDaniel}?`;
  await expect(bubble(await openAppAs('emma', { path }), 'Found me')).toBeVisible();

  await lockTheChat(server);
  // Both kinds of link have to stop at the PIN.
  for (const type of ['chat', 'open_chat']) {
    const locked = await openAppAs('emma', { path: `/${type}/${withDaniel}?` });
    await expect(field(locked, 'Enter PIN Code')).toBeVisible();
    await expect(messageField(locked)).toHaveCount(0);
  }
});

test('a link doesn’t get past the PIN of a chat that arrives only after its room has opened', async ({
  openAppAs,
  server,
}) => {
  await ask(server, 'message', { from: daniel.id, to: emma.id, text: 'Only with the PIN' });
  await lockTheChat(server);
  // Signed in, but the app hasn't run yet.
  const page = await openAppAs('emma', { path: '/favicon.ico' });
  let releaseList = () => {};
  // The promise runs its function at once, so `releaseList` is the real resolver long before it is
  // called. The empty function only gives the variable a first value.
  const listMayArrive = new Promise<void>(resolve => (releaseList = resolve));
  await page.route('**/group/list', route => listMayArrive.then(() => route.continue()));
  // The list is held and the details fail, so neither can tell the room about its chat or the
  // lock.
  await page.route('**/group/detail', route => route.abort());
  await page.goto(`${server.url}/chat/${withDaniel}?`);
  // The room is open by now, without its chat. Releasing the list earlier would test the ordinary
  // order of events.
  await expect(button(page, 'Back')).toBeVisible();

  releaseList();
  await expect(field(page, 'Enter PIN Code')).toBeVisible();
  // The late arrival must bring up the PIN, and no message field may appear before it has been
  // entered.
  await expect(messageField(page)).toHaveCount(0);
  await field(page, 'Enter PIN Code').fill('246810');
  await expect(bubble(page, 'Only with the PIN')).toBeVisible();
});
