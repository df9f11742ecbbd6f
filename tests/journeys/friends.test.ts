// Finding people, asking them, and what becomes of it on both sides.
import type { Locator, Page } from '@playwright/test';
import { en } from '@/core/i18n/tables/en';
import { personByKey } from '@server/seed/people';
import type { RunningServer } from '@server/start';
import { Device } from '@server/tests/device';
import { button, expect, field, mainTab, pressUntil, test } from './app';
import { pickPictures, pictureOf } from './pictures';
import { write } from './room';

const [emma, daniel, jack, seojun, sunja, tuan] = ['emma', 'daniel', 'jack', 'seojun', 'sunja', 'tuan'].map(
  personByKey,
) as [Person, Person, Person, Person, Person, Person];
type Person = ReturnType<typeof personByKey>;

/** The contact book has been asked for before. */
const usual = { remembers: { CONTACT_PERMISSION_REQUEST: false } };

const openFriends = (page: Page) => mainTab(page, 'Friends').click();
const turnTo = (page: Page, name: string) => page.getByRole('tab', { name }).first().click();
const act = (page: Page, action: string, { name }: Person) => button(page, `${action}: ${name}`);

/** What the server holds of these two, as the first sees it. */
const relationOf = (server: RunningServer, one: Person, other: Person) => () =>
  server.backend.db.one<{ type: string | null }>(
    'SELECT type FROM relations WHERE person_id = ? AND other_id = ?',
    one.id,
    other.id,
  )?.type;

test('somebody found by number accepts, gets a label, and is blocked and unblocked', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', usual);
  const other = await new Device(server).signInAs('sunja');
  await openFriends(page);

  await test.step('the number finds her, and she is asked', async () => {
    await button(page, 'Search').click();
    await field(page, 'Search friends').fill(`+${sunja.phone}`);
    await button(page, 'Add').click();
    await expect.poll(relationOf(server, sunja, emma)).toBe('INVITATIONS');
    await button(page, 'Back').click();
    await turnTo(page, 'Sent invites');
    await expect(act(page, 'Cancel request', sunja)).toBeVisible();
  });

  await test.step('she accepts, and is among the friends at once', async () => {
    await other.call('social/friend/accept', { uid: emma.id });
    await expect(act(page, 'Cancel request', sunja)).toHaveCount(0);
    await turnTo(page, 'Friends');
    await expect(act(page, 'Message', sunja)).toBeVisible();
  });

  await test.step('the newest friend and another order leave the list at its top', async () => {
    await expect(page.getByRole('heading', { name: /^Friends \(/ })).toBeInViewport();
    await button(page, 'Recent').click();
    await button(page, 'By name').click();
    await expect(act(page, 'Message', sunja)).toBeInViewport();
    await expect(button(page, 'Recent')).toBeInViewport();
  });

  await test.step('her only label can be taken away and another given, which narrows the list to her', async () => {
    const labels = () =>
      server.backend.db.one<{ labels: string }>(
        'SELECT labels FROM relations WHERE person_id = ? AND other_id = ?',
        emma.id,
        sunja.id,
      )?.labels;
    const steps = [
      ['Family', '["FAMILY"]'],
      ['Family', '[]'],
      ['Work', '["COMPANY"]'],
    ] as const;
    for (const [label, stored] of steps) {
      await act(page, 'Relationship type', sunja).click();
      await page.getByRole('checkbox', { name: label }).click();
      await button(page, 'Select').click();
      await expect.poll(labels).toBe(stored);
    }
    await button(page, 'Relationship type').click();
    await page.getByRole('radio', { name: 'Work' }).click();
    await button(page, 'Select').click();
    await expect(act(page, 'Message', jack)).toHaveCount(0);
    await expect(act(page, 'Message', sunja)).toBeVisible();

    const iconIn = (place: Locator) => place.locator('svg').innerHTML();
    const icon = await iconIn(act(page, 'Relationship type', sunja));
    await act(page, 'Message', sunja).click();
    await write(page, 'Hello');
    const name = page.getByRole('heading', { name: sunja.name });
    await expect.poll(() => iconIn(name.locator('..')), 'the chat has the icon of the label').toBe(icon);
    await button(page, 'Back').click();
  });

  await test.step('she is blocked on her profile, and unblocked from the list', async () => {
    await other.call('social/account/setting/update', { share_phone_mode: 'NOT_ALLOWED' });
    await page.getByRole('button', { name: new RegExp(`^${sunja.name}`) }).click();
    await button(page, 'Voice Talk').click();
    await expect(page.getByText(en.error_user_not_display_phone)).toBeVisible();
    await button(page, 'Block').click();
    await button(page, 'Confirm').click();
    await expect.poll(relationOf(server, emma, sunja)).toBe('BLOCK');
    await button(page, 'Back').click();
    await expect(act(page, 'Message', sunja)).toHaveCount(0);
    await turnTo(page, 'Blocked');
    await button(page, 'Unblock').click();
    await expect(button(page, 'Unblock')).toHaveCount(0);
    await expect.poll(relationOf(server, emma, sunja)).toBeNull();
  });
});

test('people are found by their code and in the contact book', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', usual);
  await page.addInitScript(phone => {
    const book = [
      { name: ['Uncle Tuan'], tel: [`+${phone}`] },
      { name: ['Grandma Rose'], tel: ['0491 570 313'] },
      { name: [], tel: ['0491 570 314'] },
    ];
    Object.assign(navigator, { contacts: { select: async () => book } });
  }, tuan.phone);
  await page.reload();

  await mainTab(page, 'Chat').click();
  await button(page, 'Search').click();
  await field(page, 'Search').fill('Uncle');
  await button(page, 'Add: Uncle Tuan').click();
  await expect.poll(relationOf(server, tuan, emma)).toBe('INVITATIONS');
  await field(page, 'Search').fill('Rose');
  await expect(button(page, 'Invite: Grandma Rose')).toBeVisible();
  await page.getByRole('button', { name: /^Grandma Rose/ }).click();
  await expect(button(page, 'Invite')).toBeVisible();
  await expect(button(page, 'Add friend')).toHaveCount(0);
  await button(page, 'Back').click();
  await field(page, 'Search').fill('570314');
  await expect(button(page, 'Invite: (+61) 491-570-314')).toBeVisible();
  await field(page, 'Search').fill(jack.name.slice(0, 3));
  await expect(act(page, 'Message', jack)).toBeVisible();
  await expect(page.getByText('<background>')).toHaveCount(0);
  await button(page, 'Back').click();

  await openFriends(page);
  await pressUntil(button(page, 'Scan QR'), page.getByText(/^Cannot access the camera/));
  await button(page, 'OK').click();
  await button(page, 'Choose from gallery').click();
  await pickPictures(page, [await pictureOf('card.jpg', `https://links.example/profile/${seojun.id}`)]);
  await button(page, 'Accept').click();
  await expect.poll(relationOf(server, seojun, emma)).toBe('FRIEND');
});

test('a new device says that there are no friends only once it knows', async ({ openAppAs, server }) => {
  const path = 'friend/friend-and-request-list';
  server.backend.switches.set({ name: 'slow_answer', value: 20_000, path, uid: emma.id });
  const waiting = await openAppAs('emma', usual);
  await openFriends(waiting);
  await expect(waiting.getByRole('progressbar').last()).toBeVisible();
  await expect(button(waiting, 'Add friend')).toHaveCount(0);

  server.backend.switches.set({ name: 'refused', value: 500, path, uid: daniel.id });
  const refused = await openAppAs('daniel', usual);
  await openFriends(refused);
  await expect(button(refused, 'Add friend')).toBeVisible();
});

test('a friendship that ended while the device was off is gone at the next start', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', usual);
  await openFriends(page);
  await expect(act(page, 'Message', daniel)).toBeVisible();
  await page.goto('about:blank');
  const other = await new Device(server).signInAs('daniel');
  await other.call('social/friend/delete', { uid: emma.id });
  await page.goto(server.url);
  await openFriends(page);
  await expect(act(page, 'Message', jack)).toBeVisible();
  await expect(act(page, 'Message', daniel)).toHaveCount(0);
});
