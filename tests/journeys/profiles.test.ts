/*
 * Opens the app in browser pages against a test server and checks what a profile shows to somebody
 * else. In the first test two people's pages stay open side by side, and the steps must run in
 * order: each starts from the screen and the relationship that the step before left. The other two
 * tests stand alone, one about an owner who goes by an alias, one about figures that can't be
 * fetched while offline.
 */
import type { Page } from '@playwright/test';
import { MapPostPrivacyType } from '@/features/map/constants/audiences';
import { personByKey } from '@server/seed/people';
import { Device } from '@server/tests/device';
import { button, expect, field, goOffline, mainTab, pressUntil, test } from './app';
import { openChat } from './room';

const [daniel, ruth] = [personByKey('daniel'), personByKey('ruth')];
/**
 * Options that start the app on that person's profile instead of its usual first screen.
 */
const profileOf = ({ id }: typeof ruth) => ({ path: `/profile/${id}` });

/** Of equal texts the one on top: the screen beneath is still there. */
const shown = (page: Page, text: string | RegExp) =>
  page.getByText(text, { exact: true }).and(page.locator(':not([inert] *)')).last();

test('a stranger is visited, followed and asked, becomes a friend, and is blocked', async ({ openAppAs, server }) => {
  // The post is sent without a page and before he looks, so the count he sees depends on the
  // friendship alone: 0 as a stranger, 1 as a friend, 0 again once he has blocked her.
  const writer = await new Device(server).signInAs('ruth');
  await writer.call('social/map/post/create-v2', {
    content: 'The first tomato',
    images: [{ url: 'garden.svg', ratio: 133 }],
    privacy_settings: [MapPostPrivacyType.FRIENDS],
  });
  const his = await openAppAs('daniel', profileOf(ruth));
  await test.step('he follows her, signs her guest book and asks to be her friend', async () => {
    await button(his, 'Follow').click();
    await expect(button(his, 'Following')).toBeVisible();
    await button(his, 'Sign guestbook').click();
    await field(his, 'Write guestbook').fill('Your tomatoes are the best');
    await button(his, 'OK').click();
    await expect(shown(his, /Your tomatoes are the best/)).toBeVisible();
    await button(his, 'Add friend').click();
    await expect(button(his, 'Cancel request')).toBeVisible();
    // Asking is not enough: the post exists, but a pending request doesn't open it to him.
    await expect(button(his, 'Post 0')).toBeVisible();
  });

  const hers = await openAppAs('ruth');
  await test.step('she sees who has been there, and accepts', async () => {
    await mainTab(hers, 'My Vemo').click();
    // The one visit is his, made by opening the app on her profile.
    await button(hers, 'Visit today 1').click();
    await hers
      .getByRole('button', { name: new RegExp(daniel.name) })
      .last()
      .click();
    await button(hers, 'Accept').click();
    await expect(button(hers, 'Unfriend')).toBeVisible();
    // Nothing is pressed or reloaded on his page, so her answer has to reach it by itself.
    await expect(button(his, 'Unfriend')).toBeVisible();
    await expect(button(his, 'Cancel request')).toHaveCount(0);
    await expect(button(his, 'Post 1'), 'he sees what she shows to friends').toBeVisible();
    // Leaves his profile and then the list of visitors, since the later steps begin on her own
    // page.
    await button(hers, 'Back').click();
    await button(hers, 'Back').click();
  });

  await test.step('what she is to him shows once it is saved', async () => {
    const chooseFamily = async () => {
      await his.getByRole('button', { name: /^Relationship/ }).click();
      await his.getByRole('checkbox', { name: 'Family' }).click();
      await button(his, 'Select').click();
    };
    // Matches only when the button itself carries the choice, so the checkbox named Family doesn't
    // count.
    const family = his.getByRole('button', { name: /^Relationship.*Family/ });
    const goOnline = await goOffline(his);
    await chooseFamily();
    await expect(his.getByText(/^Cannot connect to the server/)).toBeVisible();
    // The failed save must not leave the new choice on the button.
    await expect(family).toHaveCount(0);
    await goOnline();
    // Until the app has found the server again, it refuses at once.
    await expect(async () => {
      // Looks first, because a save from the previous try may have arrived after its five seconds
      // were over.
      if (!(await family.isVisible())) await chooseFamily();
      await expect(family).toBeVisible({ timeout: 5000 });
    }).toPass();
  });

  await test.step('she follows him back', async () => {
    // The one follower is he, from the first step.
    await button(hers, '1 Followers').click();
    await button(hers, `Follow: ${daniel.name}`).click();
    await expect(hers.getByRole('tab', { name: 'Following: 1' })).toBeVisible();
    await button(hers, 'Back').click();
  });

  await test.step('a message that could not be deleted stays in her guest book', async () => {
    await hers
      .getByRole('button', { name: /tomatoes/ })
      .last()
      .click();
    const goOnline = await goOffline(hers);
    await button(hers, `Delete: ${daniel.name}`).click();
    await expect(shown(hers, 'Your tomatoes are the best')).toBeVisible();
    await goOnline();
    // His message was the only one, so an empty book proves that it is gone.
    await pressUntil(button(hers, `Delete: ${daniel.name}`), shown(hers, 'No data'));
  });

  await test.step('he blocks her, and thinks better of it', async () => {
    await button(his, 'Block').click();
    await button(his, 'Confirm').click();
    await expect(shown(his, 'You blocked this user.')).toBeVisible();
    // Blocking also ends his following.
    await expect(button(his, 'Following')).toHaveCount(0);
    await expect(button(his, 'Post 0')).toBeVisible();
    await button(his, 'Unblock').click();
    // Unblocking doesn't bring the friendship back: he would have to ask again.
    await expect(button(his, 'Add friend')).toBeVisible();
  });
});

test('an anonymous owner of a community is shown by that name alone', async ({ openAppAs }) => {
  const page = await openAppAs('ruth');
  await mainTab(page, 'Community').click();
  await page.getByRole('button', { name: /^Bike Lanes Now/ }).click();
  await page.getByRole('button', { name: /Spoke Person/ }).click();
  await expect(shown(page, 'This is an anonymous profile.')).toBeVisible();
  await expect(page.getByRole('heading', { name: 'Spoke Person' })).toBeVisible();
  // Counts matches instead of checking visibility, so the name may not even be in a hidden element
  // or on the screen beneath.
  await expect(page.getByText(personByKey('jack').name)).toHaveCount(0);
});

test('offline, a number that isn’t known is a dash and not 0', async ({ openAppAs }) => {
  const page = await openAppAs('emma');
  await mainTab(page, 'Friends').click();
  const friend = page.getByRole('button', { name: new RegExp(`^${daniel.name}`) }).first();
  // The list has to be loaded before the connection goes, or there would be nobody to press.
  await expect(friend).toBeVisible();
  await goOffline(page);

  await friend.click();
  await expect(button(page, 'Map album –')).toBeVisible();
  await expect(button(page, 'Post –')).toBeVisible();
  await button(page, 'Back').click();
  await mainTab(page, 'My Vemo').click();
  await button(page, 'Shipping address').click();
  // The limit of 5 is known without the server, the number in use is not.
  await expect(page.getByText('Address (–/5)')).toBeVisible();
  await button(page, 'Back').click();
  await openChat(page, 'The Clarkes');
  await button(page, 'Attach').click();
  await button(page, 'Payment account').click();
  await expect(page.getByText('Account (–/5)')).toBeVisible();
});
