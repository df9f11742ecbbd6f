import type { Locator, Page } from '@playwright/test';
import { expect } from './app';

/* Long presses and drags in the lists of `core/ui/drag`, with a mouse or a finger. */

export interface Point {
  x: number;
  y: number;
}

export interface Hand {
  down(at: Point): Promise<unknown>;
  move(to: Point): Promise<unknown>;
  up(): Promise<unknown>;
}

export const mouseOf = async (page: Page): Promise<Hand> => ({
  down: ({ x, y }) => page.mouse.move(x, y).then(() => page.mouse.down()),
  move: ({ x, y }) => page.mouse.move(x, y),
  up: () => page.mouse.up(),
});

export async function fingerOf(page: Page): Promise<Hand> {
  const session = await page.context().newCDPSession(page);
  return {
    down: at => session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [at] }),
    move: to => session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [to] }),
    up: () => session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  };
}

export async function centreOf(item: Locator): Promise<Point> {
  // Waits until the item stands still and no overlay covers it.
  await item.click({ trial: true });
  const { x, y, width, height } = (await item.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

/** Rests on the item until it is lifted, and returns where. */
export async function lift(hand: Hand, item: Locator) {
  const at = await centreOf(item);
  await hand.down(at);
  await expect(item.page().getByTestId('lifted')).toBeVisible();
  return at;
}

export async function moveInSteps(hand: Hand, from: Point, to: Point, steps = 6) {
  for (let step = 1; step <= steps; step += 1) {
    await hand.move({ x: from.x + ((to.x - from.x) * step) / steps, y: from.y + ((to.y - from.y) * step) / steps });
  }
}

export async function dragOnto(hand: Hand, item: Locator, target: Locator) {
  const to = await centreOf(target);
  await moveInSteps(hand, await lift(hand, item), to);
  await hand.up();
}

/** Opens a chat's option sheet with a long press, and chooses an entry. */
export async function chooseForChat(hand: Hand, item: Locator, option: string) {
  await lift(hand, item);
  await hand.up();
  await item.page().getByRole('dialog').getByRole('button', { name: option, exact: true }).click();
}
