import type { Locator, Page, Route } from '@playwright/test';
import { expect, mainTab } from './app';

/* Steps in a chat room, for all journeys. */

/** Opens a chat from the chat tab. `name` is the beginning of its title. */
export async function openChat(page: Page, name: string) {
  await mainTab(page, 'Chat').click();
  await page
    .getByRole('button', { name: new RegExp(`^${name}`) })
    .first()
    .click();
  await expect(page.getByRole('heading', { name })).toBeVisible();
}

export const messageField = (page: Page) => page.getByRole('textbox', { name: 'Enter message' }).last();

/** The scrolling list of the room in front. */
export const messageList = (page: Page) => page.getByRole('region', { name: 'Messages' }).last();

/** The rows that contain the text. A reply contains the text that it quotes. */
export const rowsWith = (page: Page, text: string | RegExp) =>
  messageList(page).getByTestId('message').filter({ hasText: text });

/** The row of the message with this text, not that of a reply to it. */
export const bubble = (page: Page, text: string | RegExp) =>
  rowsWith(page, text).filter({ hasNot: page.getByRole('button', { name: /^Reply to/ }).filter({ hasText: text }) });

export async function write(page: Page, text: string) {
  await messageField(page).fill(text);
  await messageField(page).press('Enter');
  await expect(messageField(page)).toHaveValue('');
}

/** Opens a row's options with the right button, and chooses one. */
export async function chooseOption(row: Locator, option: string) {
  const popup = row.page().getByRole('dialog', { name: 'Message options' });
  const choice = popup.getByRole('button', { name: option, exact: true });
  // A row that was just sent is replaced by the server's, which has more options.
  await expect(async () => {
    if (!(await popup.isVisible())) await row.click({ button: 'right', position: { x: 2, y: 12 }, timeout: 5000 });
    await expect(popup).toBeVisible({ timeout: 5000 });
    if (!(await choice.isVisible())) await row.page().keyboard.press('Escape');
    await expect(choice).toBeVisible({ timeout: 1000 });
  }).toPass();
  await choice.click();
  await expect(popup).toHaveCount(0);
}

/** Waits until the server has the person's message: only then can it be answered, changed or bookmarked. */
export async function writeAndWait(page: Page, text: string) {
  await Promise.all([page.waitForResponse('**/message/send'), write(page, text)]);
  await expect(messageList(page).getByRole('progressbar')).toHaveCount(0);
}

/** Holds requests back until the returned function is called. `answer` then handles each; by default it is passed on. */
export async function holdBack(page: Page, url: string, answer = (route: Route) => route.continue()) {
  let release!: () => void;
  const released = new Promise<void>(resolve => (release = resolve));
  await page.route(url, route => released.then(() => answer(route)));
  return release;
}
