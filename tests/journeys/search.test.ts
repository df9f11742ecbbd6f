/*
 * Searches from the chat tab and from the friends tab and checks which kinds of results appear, as
 * tabs and as buttons. The first test writes one message and then keeps a single page through all
 * its steps: online, after a short break, offline, and after another device has locked the chat.
 * Its steps therefore depend on their order and on the search text left in the field.
 */
import type { Page } from '@playwright/test';
import { sha256 } from '@server/kernel/accounts';
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { button, expect, field, goOffline, test } from './app';
import { holdBack, openChat, rowsWith, writeAndWait } from './room';

/**
 * Exact, as names are otherwise matched as parts, and "Chat" would find "Chat rooms" too.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const found = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last();

/**
 * Waits for the tab of all results, so callers don't look at a page that hasn't searched yet.
 */
async function searchFor(page: Page, text: string) {
  await field(page, 'Search').fill(text);
  await expect(tab(page, 'All')).toBeVisible();
}

test('one search finds people, chats, messages and plans, also offline', async ({ openAppAs, server }) => {
  const emma = await openAppAs('emma');
  await openChat(emma, 'Daniel Okafor');
  await writeAndWait(emma, 'Marmalade and apples');
  await button(emma, 'Back').click();

  await button(emma, 'Search').click();
  await searchFor(emma, 'a');
  for (const name of ['Friends', 'Chat rooms', 'Messages', 'Planner']) await expect(tab(emma, name)).toBeVisible();

  await test.step('a page of one kind, and back to all', async () => {
    await tab(emma, 'Planner').click();
    await expect(emma.getByText(/^To-Do \(\d+\)$/)).toBeVisible();
    await emma.goBack();
    await expect(tab(emma, 'All')).toHaveAttribute('aria-selected', 'true');
  });

  await test.step('an opened hit and a short break leave the page of messages in front', async () => {
    await searchFor(emma, 'marmalade');
    await expect(tab(emma, 'Friends')).toHaveCount(0);
    await tab(emma, 'Messages').click();
    await found(emma, /Marmalade/).click();
    await expect(rowsWith(emma, 'Marmalade and apples')).toBeVisible();
    await button(emma, 'Back').click();
    await expect(tab(emma, 'Messages')).toHaveAttribute('aria-selected', 'true');
    const release = await holdBack(emma, '**/message/list');
    // The wait is set up before the connection is cut, or a quick request could be missed. Its
    // answer is held back, so the next line sees the results while the messages are still being
    // fetched.
    await Promise.all([emma.waitForRequest('**/message/list'), ask(server, 'cut', { uid: personByKey('emma').id })]);
    await expect(found(emma, /Marmalade/)).toBeVisible();
    await release();
    await expect(tab(emma, 'Messages')).toHaveAttribute('aria-selected', 'true');
  });

  await test.step('offline, all that is on the device is still found', async () => {
    const goOnline = await goOffline(emma);
    await searchFor(emma, 'marmalade');
    await expect(tab(emma, 'Messages')).toBeVisible();
    // Messages are found on the device, but plans are not, though the search for "a" showed them
    // online.
    await expect(tab(emma, 'Planner')).toHaveCount(0);
    await found(emma, /Marmalade/).click();
    await expect(rowsWith(emma, 'Marmalade and apples')).toBeVisible();
    await goOnline();
    // Back to the results for "marmalade", which the next step watches without typing again.
    await button(emma, 'Back').click();
  });

  await test.step('a locked chat is found without what was said in it', async () => {
    // A second device of the same person sets the PIN and locks the chat, so the open results have
    // to change through what the server tells them.
    const device = await new Device(server).signInAs('emma');
    const group_id = [device.uid, personByKey('daniel').id].sort().join('&');
    await device.call('auth/pincode/setup', { pincode: sha256('246810') });
    await device.call('chat/member/lock', { group_id, is_lock: true });
    await expect(found(emma, /Daniel Okafor.*Locked/)).toBeVisible();
    await expect(found(emma, /Daniel Okafor.*Locked/)).not.toContainText('Marmalade');
  });
});

test('from the friends tab only people are searched, also those who have asked, and blanks find nobody', async ({
  openAppAs,
}) => {
  const emma = await openAppAs('emma', { remembers: { DARO_LAST_TAB_INDEX: 0 } });
  await button(emma, 'Search').click();
  await field(emma, 'Search friends').fill('a');
  await expect(tab(emma, 'Friends').last()).toBeVisible();
  await expect(tab(emma, 'Messages')).toHaveCount(0);
  await expect(tab(emma, 'Planner')).toHaveCount(0);
  await field(emma, 'Search friends').fill(personByKey('seojun').name);
  // The name belongs to somebody who has sent an invite, so the hit stands under the invites
  // instead of among friends.
  await expect(tab(emma, 'Received invites')).toBeVisible();
  await button(emma, 'More').click();
  await expect(tab(emma, 'Received invites')).toHaveAttribute('aria-selected', 'true');
  // The results of the last search are still there, so this also checks that they are taken away.
  await field(emma, 'Search friends').fill('  ');
  await expect(tab(emma, 'All'), 'blanks would find everybody').toHaveCount(0);
});
