import type { Page } from '@playwright/test';
import { demoPassword } from '@server/seed/demo';
import { codeSentTo, expect, field, goOffline, test, usedBefore } from './app';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('a first start leads into the app as a guest, and the next one to where the person was', async ({ openApp }) => {
  const page = await openApp({ permissions: ['notifications'] });
  await expect(page.getByText('Auto-translate chat')).toBeVisible();
  // The launch picture lies above everything and lets every press through.
  await expect(page.locator('#launch')).toHaveCount(0);
  await button(page, 'Skip').click();
  await expect(page.getByRole('heading', { name: 'Allow access to use every feature' })).toBeVisible();
  await button(page, 'Continue').click();

  await expect(page.getByRole('tab')).toHaveText(['Friends', 'Chat', 'Map feed', 'Community', 'My Vemo']);
  await expect(tab(page, 'My Vemo')).toHaveAttribute('aria-selected', 'true');
  await expect(button(page, 'Log In')).toBeVisible();

  await tab(page, 'Friends').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Not now' }).click();
  await expect(tab(page, 'Friends')).toHaveAttribute('aria-selected', 'true');
  await tab(page, 'Community').click();
  await page.reload();
  await expect(tab(page, 'Community')).toHaveAttribute('aria-selected', 'true');
  await tab(page, 'Friends').click();
  await expect(tab(page, 'Friends')).toHaveAttribute('aria-selected', 'true');
});

test('back once says how to leave, back twice leaves', async ({ openApp }) => {
  const page = await openApp({ remembers: usedBefore });
  await tab(page, 'Chat').click();
  await page.goBack();
  await expect(page.getByText('Press back once more to exit.')).toBeVisible();
  await expect(tab(page, 'Chat')).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('without a connection the chats are there, and what is written goes out by itself later', async ({
  openAppAs,
}) => {
  const page = await openAppAs('emma');
  await tab(page, 'Chat').click();
  await button(page, /Daniel Okafor/).click();
  await expect(page.getByText('Captains bring the oranges.').last()).toBeVisible();

  const goOnline = await goOffline(page);
  await page.reload();
  await button(page, /Daniel Okafor/).click();
  await expect(page.getByText('Captains bring the oranges.').last()).toBeVisible();
  await page.getByRole('textbox').fill('Written in a tunnel');
  await page.getByRole('button', { name: 'Send', exact: true }).click();
  await expect(button(page, 'Resend')).toBeVisible();

  await goOnline();
  await expect(button(page, 'Resend')).toBeHidden();
  await expect(page.getByText('Written in a tunnel').last()).toBeVisible();
});

test('a second tab leaves the app to the first until the person wants it there', async ({ openAppAs, server }) => {
  const first = await openAppAs('emma');
  await tab(first, 'Chat').click();
  const second = await first.context().newPage();
  await second.goto(server.url);
  await expect(second.getByRole('heading', { name: 'VemoChat is open in another tab' })).toBeVisible();

  await button(second, 'Use here').click();
  await expect(button(second, /Daniel Okafor/)).toBeVisible();
  await expect(button(first, 'Use here')).toBeVisible();
});

test('a guest makes an account, and is greeted in it', async ({ openApp, server }) => {
  const page = await openApp({ remembers: usedBefore });
  const phone = '+61491570888';
  await button(page, 'Sign Up').click();
  await page.getByRole('textbox', { name: 'Full Name' }).fill('Nora New');
  await page.getByRole('textbox', { name: 'Phone number' }).fill(phone);
  await page.getByRole('textbox', { name: 'Password', exact: true }).fill(demoPassword);
  await page.getByRole('textbox', { name: 'Confirm Password' }).fill(demoPassword);
  await button(page, 'Join').last().click();
  await expect(page.getByRole('heading', { name: 'Verification Code' })).toBeVisible();
  await field(page, 'Verification Code').fill(await codeSentTo(server, phone));

  await expect(page.getByText('You have received 5,000P in your wallet')).toBeVisible();
  await button(page, 'Got it').click();
  await page.getByRole('dialog').getByRole('button', { name: 'Skip' }).click();
  await expect(page.getByText('Nora New')).toBeVisible();
});
