/*
 * Drives the tab of communities in a browser: rooms are created, searched, joined, pinned, left
 * and filtered, while calls from other devices change them under the page. The tab shows two lists
 * that can hold the same room, the reader's own cards and the popular rows, and `card` and `room`
 * keep them apart. Several checks are about absence, so they come after something that proves the
 * list has loaded or the answer has arrived.
 */
import type { Page } from '@playwright/test';
import { createPassword } from '@server/kernel/accounts';
import { demoPassword } from '@server/seed/demo';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, field, fill, mainTab, pressUntil, test, usedBefore } from './app';
import { chooseForChat, dragOnto, fingerOf } from './dragging';
import { holdBack, rowsWith, writeAndWait } from './room';

/**
 * The app opens on the tab it remembers, so these tests begin on the communities without pressing
 * anything.
 */
const onCommunities = { remembers: { DARO_LAST_TAB_INDEX: 3 } };

const myRooms = (page: Page) => page.getByRole('group', { name: 'My communities' });
/**
 * A part of the name is enough here: 'Sunday Hikers' finds the card of 'Sunday Hikers Melbourne'.
 */
const card = (page: Page, name: string) => myRooms(page).getByRole('button', { name });
/** A popular row: unlike a card, it names its topic. */
const room = (page: Page, name: string) =>
  page.getByRole('button', { name }).filter({ hasText: /Hobbies|Local|Dating|Other|Business|Politics/ });
const topic = (page: Page, name: string) => page.getByRole('radio', { name });

test('a room with a password is created, found by a guest, and joined under an anonymous profile', async ({
  openApp,
  openAppAs,
}) => {
  const jack = await openAppAs('jack', onCommunities);
  await button(jack, 'New community').click();
  await fill(jack, { 'Community name': 'Night Owls', 'Max Participants': '50' });
  await jack.getByRole('switch', { name: 'Show chat room on the map' }).click();
  await jack.getByRole('switch', { name: 'Set Chat Room Password' }).click();
  await fill(jack, { Password: 'moonlight', 'Re-enter password': 'moonlight' });
  await button(jack, 'Save').click();
  await expect(jack.getByRole('heading', { name: 'Night Owls' })).toBeVisible();
  await expect(jack.getByText('No messages yet. Write the first one.')).toBeVisible();

  const guest = await openApp({ remembers: { ...usedBefore, ...onCommunities.remembers } });
  await button(guest, 'Search').click();
  await field(guest, 'Search').fill('owls');
  await expect(guest.getByText('Search Results')).toBeVisible();
  await expect(room(guest, 'Night Owls').getByRole('img', { name: 'Needs a password' })).toBeVisible();
  await expect(room(guest, 'Cat People')).toHaveCount(0);
  await room(guest, 'Night Owls').click();
  // A guest may search, but opening a room asks for an account first.
  await fill(guest, { 'Phone number': `+${personByKey('ruth').phone}`, Password: demoPassword });
  await button(guest, 'Log In').click();
  // The sign-in leads back to the search.
  await expect(field(guest, 'Phone number')).toHaveCount(0);
  await field(guest, 'Search').fill('owls');
  await room(guest, 'Night Owls').click();

  await expect(guest.getByText(/Members 1\//)).toBeVisible();
  // The first press leads to the choice of a profile, and the second, once Barn Owl is chosen, to
  // the password.
  await button(guest, 'Join Group').click();
  await button(guest, 'Add Multi-profile').click();
  await field(guest, 'Profile Name').fill('Barn Owl');
  await button(guest, 'Save').click();
  await expect(guest.getByRole('radio', { name: 'Barn Owl' })).toBeChecked();
  await button(guest, 'Join Group').click();

  const password = field(guest, 'Password');
  // Four characters are stopped for being too short. The next attempt is long enough, so it gets
  // as far as being refused as wrong.
  await password.fill('hoot');
  await password.press('Enter');
  await expect(guest.getByText('The password must be at least 6 characters long.')).toBeVisible();
  await password.fill('not-this-one');
  await password.press('Enter');
  await expect(guest.getByText(/password.*isn’t right/)).toBeVisible();
  await password.fill('moonlight');
  await pressUntil(button(guest, 'Confirm'), guest.getByRole('heading', { name: 'Night Owls' }));
  await writeAndWait(guest, 'Anybody awake?');
  // Jack's page has been open since the beginning and gets the message live. It must show the
  // profile's name, and Ruth's own nowhere.
  await expect(rowsWith(jack, 'Anybody awake?')).toContainText('Barn Owl');
  await expect(jack.getByText(personByKey('ruth').name)).toHaveCount(0);

  // Back to the search, not to the form for the password.
  await button(guest, 'Back').click();
  await expect(field(guest, 'Search')).toHaveValue('owls');
});

test('a room that was only looked at enters no list, and is not full for ever', async ({ openAppAs, server }) => {
  const page = await openAppAs('ruth', onCommunities);
  // Another back-end may describe a stranger's room like any other chat.
  await page.route('**/group/detail-public', async route => {
    const answer = await (await route.fetch()).json();
    await route.fulfill({ json: { ...answer, data: { ...answer.data, is_hidden: false, is_staff: false } } });
  });
  await topic(page, 'Dating').click();
  await room(page, 'Table for Two').click();
  await expect(page.getByText('The chat room is full')).toBeVisible();
  await expect(button(page, 'Join Group')).toBeDisabled();
  // This device hasn't shown the list of chats yet, and offers its folders all the same.
  await pressUntil(button(page, 'Share Link'), page.getByRole('dialog').getByRole('tab', { name: 'Chat myself' }));
  await button(page, 'Close').click();
  await button(page, 'Back').click();
  await mainTab(page, 'Chat').click();
  // The Clarkes must be there first: in a list that hasn't loaded yet, the missing room would
  // prove nothing.
  await expect(page.getByRole('button', { name: /^The Clarkes/ })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Table for Two/ })).toHaveCount(0);

  // Omar's leaving takes the room from 2 of 2 members to 1 of 2. Ruth's page has seen it full, and
  // opening it again has to show the free place instead of the earlier state.
  const omar = await new Device(server).signInAs('omar');
  const { groups } = await omar.call('chat/group/popular-open-chat', { keyword: 'Table for Two' });
  await omar.call('chat/member/leave', { group_id: groups[0].id });
  await page.getByRole('tab', { name: 'Community' }).last().click();
  await room(page, 'Table for Two').click();
  await expect(page.getByText('Dating • Members 1/2')).toBeVisible();
  await button(page, 'Join Group').click();
  await expect(page.getByRole('radio', { name: 'Ruth Clarke' })).toBeChecked();
  await button(page, 'Join Group').click();
  await expect(page.getByText('Dating • Members')).toHaveCount(0);
  await pressUntil(button(page, 'Back'), card(page, 'Table for Two'));
});

test('a room that its owner has deleted meanwhile says so and leaves the list, and one with a new name shows it', async ({
  openAppAs,
  server,
}) => {
  const emma = await new Device(server).signInAs('emma');
  const info = { topic: 'LOVE', country: 'AU', allow_anonymous_account: false };
  // `Promise.all` keeps the order of the names, so each variable gets its own room: one is deleted
  // while it is being looked at, one before it is opened, and one is renamed.
  const [asked, looked, renamed] = await Promise.all(
    ['Last Minute', 'Long Gone', 'Old Flame'].map(name =>
      emma.call('chat/group/create', { group_type: 'OPEN_CHAT', name, info }),
    ),
  );
  const page = await openAppAs('daniel', onCommunities);
  await topic(page, 'Dating').click();
  await room(page, 'Last Minute').click();
  await expect(button(page, 'Join Group')).toBeVisible();
  await emma.call('chat/group/delete', { group_id: asked.id });
  await button(page, 'Join Group').click();
  await expect(page.getByText('This chat room has been closed.')).toBeVisible();
  // The list is asked for again now, and not once more before the next room is deleted.
  await Promise.all([page.waitForResponse('**/popular-open-chat'), button(page, 'Back').click()]);
  await expect(room(page, 'Last Minute')).toHaveCount(0);
  await emma.call('chat/group/delete', { group_id: looked.id });
  // The row is still there from the last answer. Pressing it is how the page finds out, and the
  // row has to go.
  await room(page, 'Long Gone').click();
  await expect(room(page, 'Long Gone')).toHaveCount(0);
  // Old Flame itself is never opened. Its new name has to be there after a visit to another room,
  // which must stay in the list.
  await emma.call('chat/group/update', { group_id: renamed.id, name: 'New Flame' });
  await room(page, 'Table for Two').click();
  await button(page, 'Back').click();
  await expect(room(page, 'New Flame')).toBeVisible();
  await expect(room(page, 'Table for Two')).toBeVisible();
});

test('own rooms are pinned by dragging and left; a locked one’s posts lead back past the PIN', async ({
  openAppAs,
  server,
}) => {
  const emma = await new Device(server).signInAs('emma');
  const pins = async () => {
    const { groups } = await emma.call('chat/group/my-open-chat-groups');
    return Object.fromEntries(groups.map(({ name, pinned }: { name: string; pinned: number }) => [name, pinned]));
  };
  const page = await openAppAs('emma', onCommunities);
  const hand = await fingerOf(page);
  await chooseForChat(hand, card(page, 'Northside Gardeners'), 'Pin');
  await expect(card(page, 'Northside Gardeners').getByRole('img', { name: 'Pinned' })).toBeVisible();
  await dragOnto(hand, card(page, 'Film Night'), card(page, 'Sunday Hikers'));
  // The server may get the new order a little after the drag, so it is polled. `toEqual` also
  // demands that Emma has just these three rooms.
  await expect.poll(pins).toEqual({ 'Film Night': 0, 'Sunday Hikers Melbourne': -1, 'Northside Gardeners': 2 });

  // Leaving removes the card, but the room stays among the popular ones and counts one member
  // fewer, 4 instead of 5.
  await expect(room(page, 'Northside Gardeners')).toContainText('5/100');
  await card(page, 'Northside Gardeners').click({ button: 'right' });
  await button(page, 'Leave').click();
  await button(page, 'Confirm').click();
  await expect(card(page, 'Northside Gardeners')).toHaveCount(0);
  await expect(room(page, 'Northside Gardeners')).toContainText('4/100');

  const { db } = server.backend;
  // This device has no salt, because it has never been through the login form.
  await emma.call('auth/pincode/setup', { pincode: createPassword('246810', '') });
  const { id: group_id } = db.one<{ id: string }>(`SELECT id FROM groups WHERE name = 'Film Night'`)!;
  await (await new Device(server).signInAs('jack')).call('chat/member/join-open-chat', { group_id });
  await expect(card(page, 'Film Night')).toContainText('4/100');
  await expect(room(page, 'Film Night')).toContainText('4/100');
  await emma.call('chat/member/lock', { group_id, is_lock: true });
  // Sent after the lock, so the card shows it only once the lock has arrived too.
  await emma.call('chat/member/update-mute-setting', { group_id, mute: 'FOREVER' });
  await expect(card(page, 'Film Night').getByRole('img', { name: 'Muted' })).toBeVisible();
  await card(page, 'Film Night').click();
  await page.getByRole('textbox', { name: /PIN code/i }).fill('246810');
  await expect(page.getByRole('tab', { name: 'Blog', selected: true })).toBeVisible();
  // The PIN has opened the posts. Back must lead from there to the list, not to the PIN form in
  // between.
  await button(page, 'Back').click();
  await expect(card(page, 'Film Night')).toBeVisible();
});

test('a slow response for another topic changes nothing, and a switch that can’t be saved goes back', async ({
  openAppAs,
}) => {
  const page = await openAppAs('daniel', onCommunities);
  const POPULAR = '**/group/popular-open-chat';
  await expect(room(page, 'Cat People')).toBeVisible();
  // The executor of a promise runs at once, so `releaseSlow` is set before anything uses it; `!`
  // tells the compiler so.
  let releaseSlow!: () => void;
  const held = new Promise<void>(resolve => (releaseSlow = resolve));
  await page.route(POPULAR, async route => {
    // Requests for other topics pass straight through. Business is therefore answered while the
    // one for Dating, sent as LOVE, is held back.
    if (route.request().postDataJSON().topic === 'LOVE') await held;
    await route.continue();
  });
  // The request for Dating has to be on its way before the topic changes, or there would be no
  // late answer to ignore.
  await Promise.all([page.waitForRequest(POPULAR), topic(page, 'Dating').click()]);
  await topic(page, 'Business').click();
  await expect(room(page, '망원동')).toBeVisible();
  // The wait is set up before the release. `postData()` is null for a request without a body,
  // which then counts as no match.
  const slow = page.waitForEvent('requestfinished', request => request.postData()?.includes('LOVE') ?? false);
  releaseSlow();
  await slow;

  await button(page, 'Filter').click();
  const sharing = page.getByRole('switch', { name: 'Enable Location' });
  await expect(sharing).toBeVisible();
  // Table for Two belongs to Dating and would appear here if the late answer had replaced the
  // rooms of Business.
  await expect(page.getByText('Table for Two')).toHaveCount(0);
  const [reload] = await Promise.all([page.waitForRequest(POPULAR), sharing.click()]);
  expect(reload.postDataJSON()).toMatchObject({ topic: 'BUSINESS', page_number: 1 });
  await expect(sharing).toBeChecked();

  const refuse = await holdBack(page, '**/account/setting/update', route => route.abort());
  // The block may run several times. It presses only while the switch is on, because a second
  // press would turn it on again, and the short timeouts leave room for another try.
  await expect(async () => {
    if (await sharing.isChecked()) await sharing.click({ timeout: 1000 });
    await expect(sharing).not.toBeChecked({ timeout: 500 });
  }).toPass();
  // Until now the save was held back and the switch already showed the new state; aborting the
  // request has to turn it on again.
  refuse();
  await expect(sharing).toBeChecked();
});
