/** The way into the sketch editor, and a hand that draws in it. */
import { expect, type Page } from '@playwright/test';
import { button } from './app';

export type Point = readonly [x: number, y: number];

/** Opens the photo picker of the person's own avatar. */
export async function openPicker(page: Page) {
  await page.getByRole('tab', { name: 'My Vemo' }).click();
  await button(page, 'Settings').click();
  await button(page, 'My Profile').click();
  await button(page, 'Photo').click();
}

/** In the open picker: the long press on the alert behind the sketch tile. */
export async function openSketch(page: Page) {
  await button(page, 'Draw').click();
  await button(page, 'OK').click({ delay: 900 });
  await expect(canvas(page)).toBeVisible();
}

export const canvas = (page: Page) => page.getByRole('img', { name: 'Sketch', exact: true });

/** From canvas points, as a phone 375 wide has them, to points of the page. */
export async function onPage(page: Page, points: readonly Point[]): Promise<Point[]> {
  const { x, y, width } = (await canvas(page).boundingBox())!;
  return points.map(([left, top]) => [x + (left * width) / 330, y + (top * width) / 330]);
}

/** Moves fingers at the same time, each along its own points of the page. Then they lift one after the other. */
export async function touch(page: Page, ...fingers: (readonly Point[])[]) {
  const STEPS = 8;
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { id: number; x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  const at = (leg: number, share: number) =>
    fingers.map((way, id) => {
      const [from, to] = [way[Math.min(leg, way.length - 1)]!, way[Math.min(leg + 1, way.length - 1)]!];
      return { id, x: from[0] + (to[0] - from[0]) * share, y: from[1] + (to[1] - from[1]) * share };
    });
  await send('touchStart', at(0, 0));
  const legs = Math.max(...fingers.map(way => way.length)) - 1;
  for (let leg = 0; leg < legs; leg += 1) {
    for (let step = 1; step <= STEPS; step += 1) await send('touchMove', at(leg, step / STEPS));
  }
  for (let down = fingers.length - 1; down > 0; down -= 1) await send('touchMove', at(legs, 0).slice(0, down));
  await send('touchEnd', []);
  await session.detach();
}

/** Draws along canvas points with one finger. */
export const draw = async (page: Page, ...points: Point[]) => touch(page, await onPage(page, points));
