/*
 * Drives the app in a browser to check who can find whom by position, in a list of people nearby
 * and on a map. Each test gives the browser a position before it opens the list or the map, then
 * acts on the page as one person. What the page claims is checked from the other side too: a
 * separate `Device` signs in as somebody else and asks the server. The steps within a test build
 * on each other, so they can't be reordered or run alone.
 */
import type { Page } from '@playwright/test';
import { personByKey } from '@server/seed/people';
import { ask, Device } from '@server/tests/device';
import { button, expect, test, usedBefore } from './app';
import { findCrowded } from './textFaults';

const brunswick = { latitude: -37.766, longitude: 144.961 };
const yeonnam = { latitude: 37.556, longitude: 126.923 };
const onFriends = { remembers: { DARO_LAST_TAB_INDEX: 0 }, permissions: ['geolocation'] };
/**
 * Playwright refuses to act on a locator with several matches, so the last one is taken.
 * `toHaveCount(0)` still means that nobody of that name is there, since `.last()` is empty only
 * when nothing matches.
 */
const person = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last();
const choose = (page: Page, name: string) => page.getByRole('dialog').last().getByText(name, { exact: true }).click();

test('people nearby are narrowed, and no longer see whoever stops sharing', async ({ openAppAs, server }) => {
  const sofia = 'Sofía Wolfeschlegelsteinhausenbergerdorff';
  server.backend.db.run(`UPDATE people SET name = '${sofia}' WHERE name = 'Sofía Herrera'`);
  const emma = await openAppAs('emma', onFriends);
  await emma.context().setGeolocation(brunswick);
  await button(emma, 'Nearby').click();
  await expect(person(emma, 'Daniel Okafor')).toBeVisible();
  await expect(person(emma, sofia)).toBeVisible();

  await test.step('a long name leaves room for the word beside it', async () => {
    // The word is looked up from the parent of the name, so that another woman's row can't answer
    // for this one.
    const gender = emma.getByText(sofia, { exact: true }).last().locator('..').getByText('Female');
    // The difference is how much of the word is cut off: 52 px of text in a box of 40 gives 12 and
    // fails. Both widths are rounded to whole pixels, so a difference of 1 is let through.
    await expect.poll(() => gender.evaluate(word => word.scrollWidth - word.clientWidth)).toBeLessThanOrEqual(1);
    await expect.poll(() => emma.evaluate(findCrowded)).toEqual([]);
  });

  await test.step('by distance', async () => {
    await button(emma, 'Distance').click();
    await choose(emma, '1 km');
    await button(emma, 'Apply').click();
    await expect(person(emma, sofia)).toHaveCount(0);
    // Without this, a list emptied altogether would pass as a narrowed one.
    await expect(person(emma, 'Daniel Okafor')).toBeVisible();
  });

  await test.step('the position is gone for others, and the next visit asks again', async () => {
    // Searches as Daniel from the spot where Emma is, with a fresh sign-in on each call. Her own
    // page isn't involved, so the answer is what the server gives to others.
    const seen = async () => {
      const daniel = await new Device(server).signInAs('daniel');
      const { users } = await daniel.call('social/friend/search', { ...brunswick, distance: 50 });
      return users.some(({ id }: { id: string }) => id === personByKey('emma').id);
    };
    // Has to be true first, or the `false` below would prove nothing about the button.
    expect(await seen()).toBe(true);
    await button(emma, 'Stop sharing your location? People nearby will no longer see you.').click();
    await button(emma, 'Confirm').click();
    await expect(button(emma, 'Nearby')).toBeVisible();
    await expect.poll(seen).toBe(false);
    await button(emma, 'Nearby').click();
    await expect(emma.getByText('Share your location?')).toBeVisible();

    // What comes unasked waits behind the question, also when that leads to another screen.
    server.backend.switches.set({ name: 'blocked', value: 2902, path: 'account/profile', times: 1 });
    const aboutDaniel = { type: 'AUTO_FRIEND_FROM_PHONEBOOK', from_user: JSON.stringify(personByKey('daniel')) };
    // Listening starts before the push goes out, as a response that comes earlier than the
    // listener would be missed.
    const refusal = emma.waitForResponse('**/account/profile');
    await ask(server, 'push', { uid: personByKey('emma').id, data: aboutDaniel });
    // Waits for the whole body, so the refusal has reached the page while the question is still
    // unanswered.
    await (await refusal).finished();
    await button(emma, 'Allow').click();
    // The refused profile leads here. It can be reached only after 'Allow', and behind it the list
    // must still come up.
    await button(emma, 'Contact Support').click();
    await expect(person(emma, 'Daniel Okafor')).toBeVisible();
    await expect.poll(seen).toBe(true);
  });
});

test('whoever has asked already is accepted from the list, and friends aren’t asked again', async ({
  openAppAs,
  server,
}) => {
  const emma = await openAppAs('emma', onFriends);
  await emma.context().setGeolocation(yeonnam);
  await button(emma, 'Nearby').click();
  await expect(person(emma, '김민지')).toBeVisible();
  // The row itself was awaited just before. A count of 0 on a list that hasn't loaded would say
  // nothing.
  await expect(button(emma, 'Add: 김민지')).toHaveCount(0);
  await button(emma, 'Add: 이서준').click();
  await expect(button(emma, 'Add: 이서준')).toHaveCount(0);

  const seojun = await new Device(server).signInAs('seojun');
  // Emma must be among `friends`. Had the tap only sent a request of her own, she would be missing
  // there.
  const { friends } = await seojun.call('social/friend/friend-and-request-list');
  expect(friends.map(({ id }: { id: string }) => id)).toContain(personByKey('emma').id);
});

test('the map shows people to members only: one is asked from it, and one who stops sharing is gone', async ({
  openApp,
  openAppAs,
  server,
}) => {
  const onMap = { DARO_LAST_TAB_INDEX: 2, IS_SHOWED_GUIDELINE_MAP: true };
  // Matches a button whose name ends in a plus and a number, such as "Somebody +3".
  const cluster = (page: Page) => page.getByRole('button', { name: /\+\d+$/ }).last();
  const openPeopleMap = async (page: Page) => {
    await page.context().setGeolocation(brunswick);
    await page.getByRole('tab', { name: 'Friends' }).first().click();
  };
  const openCluster = async (page: Page) => {
    await cluster(page).click();
    await expect(page.getByText(/^Business card \(\d+\)$/)).toBeVisible();
  };
  const ruth = await openAppAs('ruth', { remembers: onMap, permissions: ['geolocation'] });
  await openPeopleMap(ruth);

  await test.step('a cluster lists everybody, and whoever is no friend yet can be asked', async () => {
    await openCluster(ruth);
    await ruth.getByRole('button', { name: /^See more/ }).click();
    await button(ruth, 'Add: Omar Hassan').click();
    await expect(button(ruth, 'Cancel request')).toBeVisible();
    const omar = await new Device(server).signInAs('omar');
    const { invitations } = await omar.call('social/friend/friend-and-request-list');
    // Here the request is still open, so Ruth is found among `invitations` and not among
    // `friends`.
    expect(invitations.map(({ id }: { id: string }) => id)).toContain(personByKey('ruth').id);
    await button(ruth, 'Close').click();
  });

  await test.step('only women, one of whom then stops sharing her position', async () => {
    // The label is kept from before the filter. Once no button carries it, the map has been drawn
    // anew, and `openCluster` can't hit the old cluster.
    const everybody = (await cluster(ruth).getAttribute('aria-label'))!;
    const emma = await new Device(server).signInAs('emma');
    await emma.call('social/account/location/remove', { latitude: '', longitude: '' });
    await button(ruth, 'Gender').click();
    await choose(ruth, 'All');
    await choose(ruth, 'Female');
    await button(ruth, 'Apply').click();
    await expect(button(ruth, everybody)).toHaveCount(0);
    await openCluster(ruth);
    await expect(person(ruth, 'Sofía Herrera')).toBeVisible();
    // The two are missing for different reasons: Omar because of the filter, Emma because her
    // position was removed.
    for (const name of ['Omar Hassan', 'Emma Clarke']) await expect(person(ruth, name)).toHaveCount(0);
  });

  const guest = await openApp({ remembers: { ...usedBefore, ...onMap }, permissions: ['geolocation'] });
  await openPeopleMap(guest);
  await openCluster(guest);
  // Something in the cluster has to be visible before the absence of Sofía, whom Ruth found at the
  // same position, means anything.
  await expect(person(guest, 'Clarke Physio')).toBeVisible();
  await expect(person(guest, 'Sofía Herrera')).toHaveCount(0);
});
