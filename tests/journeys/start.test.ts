import type { Page } from '@playwright/test';
import { expect, goOffline, test, usedBefore } from './app';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

test('a first start leads into the app as a guest, and the next one to where the person was', async ({ openApp }) => {
  const page = await openApp({ permissions: ['notifications'] });
  await expect(page.getByText('Auto-translate chat')).toBeVisible();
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
  await expect(page.getByText('Written in a tunnel')).toBeVisible();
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

  await second.close();
  await button(first, 'Use here').click();
  await expect(button(first, /Daniel Okafor/)).toBeVisible();
});
