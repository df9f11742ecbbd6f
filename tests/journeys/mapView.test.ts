/*
 * Checks the map by its gestures, first alone in the workshop and then as the address picker of
 * the profile. Zooming is read from the slider's value, and what the map reports to its owner is
 * read from the text that the workshop prints. Touch gestures go through a browser debugging
 * session, because Playwright's mouse has one pointer only. Several checks wait before they look,
 * since the map follows its controls with a delay.
 */
import type { Page } from '@playwright/test';
import { button, expect, field, test } from './app';
import { expectTold, text, test as workshop } from './workshop';

/** Of the workshop's map, which has pictures only. */
const markers = (page: Page) => page.getByRole('button', { name: /^Photo(s: \d+)?$/ });
const zoom = (page: Page) => page.getByRole('slider', { name: 'Zoom' });
/**
 * Lies on the map in the 390 by 844 window; the fingers of spread stand above and below it.
 */
const middle = { x: 180, y: 480 };

/** Two fingers that move apart around the middle of the map. */
async function spread(page: Page, from: number, to: number) {
  const session = await page.context().newCDPSession(page);
  // The distance is split evenly: 260 puts the fingers at y 350 and 610, and 60 puts them at 450
  // and 510.
  const at = (distance: number) =>
    [-1, 1].map((side, id) => ({ id, x: middle.x, y: middle.y + (side * distance) / 2 }));
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(from) });
  // Ten moves, so that the map sees a gesture and not one leap. From 260 to 60 the distance
  // shrinks by 20 each time.
  for (let step = 1; step <= 10; step += 1)
    await session.send('Input.dispatchTouchEvent', {
      type: 'touchMove',
      touchPoints: at(from + ((to - from) * step) / 10),
    });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

async function drag(page: Page, from: { x: number; y: number }, by: { x: number; y: number }) {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  // The steps in between let the map recognise a drag; a single move could pass for a press.
  await page.mouse.move(from.x + by.x, from.y + by.y, { steps: 8 });
  await page.mouse.up();
}

workshop('the map is zoomed by buttons, fingers and the wheel, and only a gesture closes panels', async ({ open }) => {
  const page = await open('Map');
  await page.setViewportSize({ width: 390, height: 844 });
  await expect(markers(page).first()).toBeVisible();
  await expect(zoom(page)).toHaveAttribute('aria-valuenow', '12');

  for (const level of ['13', '14']) {
    await button(page, 'Zoom in').click();
    await expect(zoom(page)).toHaveAttribute('aria-valuenow', level);
  }
  // The map follows after a moment, and its answer mustn't move the slider.
  await page.waitForTimeout(1500);
  await expect(zoom(page)).toHaveAttribute('aria-valuenow', '14');
  // Zooming by button isn't reported, and so it closes no panels.
  await expect(text(page, '["zoomed"]')).toBeHidden();

  const { x, y } = (await zoom(page).boundingBox())!;
  // Here the pointer is over the slider. The wheel must not reach the map beneath, so the level
  // stays at 14.
  await page.mouse.move(x + 5, y + 60);
  await page.mouse.wheel(0, 2000);
  await page.waitForTimeout(1000);
  await expect(zoom(page)).toHaveAttribute('aria-valuenow', '14');

  // Fingers that close from 260 to 60 shrink the map by about 4.3. A level halves the scale, so
  // that is roughly two levels, from 14 to 12.
  await spread(page, 260, 60);
  await expectTold(page, 'zoomed');
  await expect(zoom(page)).toHaveAttribute('aria-valuenow', '12');
  await page.mouse.move(middle.x, middle.y);
  await page.mouse.wheel(0, -2000);
  await expect(zoom(page)).not.toHaveAttribute('aria-valuenow', '12');
});

workshop(
  'ten thousand points are few markers, which open when they are pressed but not when they are dragged',
  async ({ open }) => {
    const page = await open('Map');
    await page.setViewportSize({ width: 390, height: 844 });
    await button(page, '10000 points').click();
    const largest = markers(page)
      .filter({ hasText: /^\d{3}$/ })
      .first();
    await expect(largest).toBeVisible();
    // Ten thousand points must be gathered into clusters, of which fewer than 80 stand on the map.
    expect(await markers(page).count()).toBeLessThan(80);

    // The box is taken before the drag; it gives both the starting point and the height to compare
    // with.
    const before = (await largest.boundingBox())!;
    await drag(page, { x: before.x + 40, y: before.y + 50 }, { x: -30, y: 60 });
    // The map is dragged down by 60, and more than 30 of that is asked for, which leaves room for
    // a threshold and for settling.
    await expect(async () => expect((await largest.boundingBox())!.y).toBeGreaterThan(before.y + 30)).toPass();
    await expect(page.getByText(/^\["pressed",/)).toBeHidden();

    // The label is the number of points in the cluster, and a press has to report the same number.
    const count = Number(await largest.textContent());
    await largest.click();
    await expectTold(page, 'pressed', count);
  },
);

test('an address is found under the pin or by its name, and stands where it was saved', async ({ openAppAs }) => {
  const daniel = await openAppAs('daniel', { permissions: ['geolocation'], viewport: { width: 390, height: 844 } });
  await daniel.context().setGeolocation({ latitude: -37.766, longitude: 144.961 });
  const save = button(daniel, 'Save');
  const address = daniel.getByRole('button', { name: /^Address/ });
  await button(daniel, 'Settings').click();
  await button(daniel, 'My Profile').click();
  await address.click();
  await expect(text(daniel, 'Brunswick, Victoria, Australia')).toBeVisible();
  // Save is usable as soon as the place under the pin has a name.
  await expect(save).toBeEnabled();

  // The name may be there before the map is.
  await expect(async () => {
    // Dragging the map down by 280 brings a place farther north under the pin. It is repeated
    // until the old name gives way.
    await drag(daniel, { x: 195, y: 200 }, { x: 0, y: 280 });
    await expect(text(daniel, 'Brunswick, Victoria, Australia')).toBeHidden({ timeout: 2000 });
  }).toPass();
  // Anchored at its end: the pin is still in Victoria, whatever the name of the new place is.
  await expect(daniel.getByText(/, Victoria, Australia$/)).toBeVisible();

  await button(daniel, 'Search address').click();
  await field(daniel, 'Search address').fill('da nang');
  await daniel.getByRole('button', { name: 'Da Nang, Vietnam' }).click();
  await expect(text(daniel, 'Da Nang, Vietnam')).toBeVisible();
  await field(daniel, 'Detailed address').fill('Flat 302');
  await save.click();
  // The profile shows the saved place, which is far from where the device is.
  await expect(address).toContainText('Da Nang, Vietnam');

  await address.click();
  await expect(field(daniel, 'Detailed address')).toHaveValue('Flat 302');
  // It isn't replaced by where he stands.
  await daniel.waitForTimeout(1500);
  // After time enough for a reading of the position, the saved place must still be there.
  await expect(daniel.getByText('Da Nang, Vietnam').last()).toBeVisible();
});
