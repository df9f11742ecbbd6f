import type { Page } from '@playwright/test';
import { button, expect, pressUntil } from './app';
import { openChat } from './room';

export const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).last();

/** From a group's room or posts. */
export const showOptions = (page: Page) => pressUntil(tab(page, 'Option'), button(page, 'Members'));

/** From the main screen. */
export async function openOptions(page: Page, chat: string) {
  await openChat(page, chat);
  await showOptions(page);
}

/** Presses a button of the alert or sheet on top, and waits until that has closed. */
export async function answer(page: Page, name: string) {
  const choice = page.getByRole('dialog').getByRole('button', { name, exact: true });
  await choice.click();
  await expect(choice).toHaveCount(0);
}
