import type { Locator, Page } from '@playwright/test';
import { button, expect } from './app';

export const wheel = (page: Page, name: string) => page.getByRole('slider', { name, exact: true }).last();

const shownDays = (page: Page) => page.getByTestId('days').last();

/** A day of the month on show, by its date as the app writes it: "03/05/2024". A vote behind the picker may have it too. */
export const day = (page: Page, date: string) => shownDays(page).locator(`[aria-checked][aria-label="${date}"]`);

/** Turns a wheel with the arrow keys until it shows this entry. */
export async function turnWheel(control: Locator, entry: string) {
  // A dialog takes the focus when it has opened, and a key pressed just then is lost.
  await expect(async () => {
    const entries = await control.locator('[aria-hidden]').allInnerTexts();
    const wanted = entries.findIndex(text => text.split('\n')[0] === entry);
    expect(wanted).not.toBe(-1);
    const steps = wanted - Number(await control.getAttribute('aria-valuenow'));
    for (let step = 0; step < Math.abs(steps); step++) await control.press(steps > 0 ? 'ArrowUp' : 'ArrowDown');
    await expect(control).toHaveAttribute('aria-valuetext', entry, { timeout: 2000 });
  }).toPass();
}

/** Sets the open picker's wheels to "HH:mm". */
export async function pickTime(page: Page, time: string) {
  const [hour = '', minute = ''] = time.split(':');
  await turnWheel(wheel(page, 'Hour'), hour);
  await turnWheel(wheel(page, 'Minute'), minute);
}

/** Chooses a day of this or a later month in the open picker, by its date as the app writes it. */
export async function pickDay(page: Page, date: string) {
  const firstDay = shownDays(page).locator('[aria-checked]').first();
  await expect(firstDay).toBeVisible();
  const wanted = day(page, date);
  while ((await wanted.count()) === 0) {
    const before = await firstDay.getAttribute('aria-label');
    // The arrow ignores presses while the previous month's title is still sliding out.
    await expect(page.getByTestId('leaving-month')).toHaveCount(0);
    await button(page, 'Next month').click();
    await expect(firstDay).not.toHaveAttribute('aria-label', before!);
  }
  await wanted.click();
}
