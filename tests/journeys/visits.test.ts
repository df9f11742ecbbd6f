import type { Page } from '@playwright/test';
import { Device } from '@server/tests/device';
import { button, expect, field, goOffline, pressUntil } from './app';
import { day } from './pickers';
import { choose, expectTold, test, text } from './workshop';

const dialog = (page: Page) => page.getByRole('dialog').last();
const slot = (page: Page, time: string) => dialog(page).getByRole('checkbox', { name: time, exact: true });
const expectClosed = (page: Page) => expect(page.locator('[aria-modal]')).toHaveCount(0);

async function openSection(
  open: (person: string, options: { path: string }) => Promise<Page>,
  who: string,
  name: string,
) {
  const page = await open(who, { path: '/#workshop' });
  await choose(page, name);
  return page;
}

test('a time and the number of guests are chosen for a table', async ({ openAppAs }) => {
  const page = await openSection(openAppAs, 'emma', 'Bookings');

  await test.step('a booking that is moved doesn’t keep the time of its old day, also on a bad line', async () => {
    await button(page, 'A booking to move').click();
    await expect(text(page, 'No times are free on this day.')).toBeVisible();
    await day(page, '03/12/2030').click();
    await expect(slot(page, '13:00')).toBeVisible();
    const goOnline = await goOffline(page);
    await day(page, '03/13/2030').click();
    await expect(button(page, 'Refresh')).toBeVisible();
    await goOnline();
    await pressUntil(button(page, 'Refresh'), slot(page, '13:00'));
    await expect(dialog(page).getByRole('checkbox', { checked: true })).toHaveCount(0);
    await button(page, 'Select').click();
    await expect(text(page, 'Please choose a time for your booking.')).toBeVisible();
    await button(page, 'OK').click();
    await slot(page, '18:00').click();
    await slot(page, '20:00').click();
    await expect(slot(page, '19:00')).toBeChecked();
    await button(page, 'Select').click();
    await expectTold(page, '2030-03-13 20:00', '2030-03-13T11:00:00.000Z');
  });

  await test.step('a room is rented for as long as the shop rents it', async () => {
    await button(page, 'The hour of a room').click();
    await slot(page, '14:00').click();
    await expect(dialog(page).getByText('2 hour')).toBeVisible();
    await button(page, 'Cancel').click();
  });

  await test.step('somebody has to come', async () => {
    await button(page, 'How many guests').click();
    const [adults, children] = ['Adults', 'Children'].map(name => dialog(page).getByRole('group', { name }));
    await adults!.getByRole('button', { name: 'Decrease' }).click();
    await expect(adults!.getByRole('button', { name: 'Decrease' })).toBeDisabled();
    await children!.getByRole('button', { name: 'Increase' }).click();
    await children!.getByRole('button', { name: 'Increase' }).click();
    await button(page, 'Confirm').click();
    await expectTold(page, 1, 2);
  });
});

test('an order is cancelled with the customer’s own words', async ({ openAppAs, server }) => {
  const [emma, daniel] = [await new Device(server).signInAs('emma'), await new Device(server).signInAs('daniel')];
  const business_id = 'shop-okafor-bakery';
  const menu = await daniel.call('business/owner/menu/item/category', { business_id });
  const menu_item_id = menu.category[0].menu_items[0].id;
  const at_store_data = { business_id, order_data: [{ menu_item_id, quantity: 1 }] };
  const { order } = await emma.call('order/order/create', { action: 'AT_STORE', at_store_data });
  server.backend.db.run("UPDATE orders SET id = 'order' WHERE id = ?", order.id);
  const page = await openSection(openAppAs, 'emma', 'Bookings');

  await test.step('a device that is offline says that nothing was cancelled', async () => {
    await button(page, 'Cancel an order').click();
    const goOnline = await goOffline(page);
    await button(page, 'Cancel order').click();
    await expect(text(page, 'Cannot reach the server. Please try again later.')).toBeVisible();
    await goOnline();
  });

  await button(page, 'Cancel an order').click();
  await dialog(page).getByRole('radio', { name: 'Another reason' }).click();
  await button(page, 'Cancel order').click();
  await field(page, 'Write the reason').fill('The rain has stopped');
  const request = page.waitForRequest('**/order/cancel');
  await button(page, 'Cancel order').click();
  expect((await request).postDataJSON()).toEqual({ order_id: 'order', reason: 'The rain has stopped' });
  await expectTold(page, 'cancelled');
  await expectClosed(page);
});

test('a shop’s page shows its vouchers, and follows what the person does', async ({ openAppAs, server }) => {
  const page = await openSection(openAppAs, 'emma', 'Customers');
  const follow = page.getByRole('button', { name: 'Follow', exact: true }).first();
  await expect(text(page, '카페 온다')).toBeVisible();
  await follow.click();
  await button(page, 'Unfollow').click();
  await expect(page.getByRole('button', { name: 'Unfollow' })).toHaveCount(0);

  await button(page, 'A voucher from a link').click();
  await expect(text(page, 'ONDA10')).toBeVisible();
  await button(page, 'Save').click();
  const emma = await new Device(server).signInAs('emma');
  await expect.poll(async () => (await emma.call('profile/favorite/saved-voucher/list')).total).toBe(1);

  await test.step('it isn’t offered twice', async () => {
    await button(page, 'A voucher').click();
    await button(page, 'A voucher from a link').click();
    await expect(text(page, 'ONDA10')).toBeVisible();
    await expectClosed(page);
  });
});

test('the PIN of a shop’s tablets is changed, although the answer is lost', async ({ openAppAs, server }) => {
  const page = await openSection(openAppAs, 'minji', 'Bookings');
  const type = async (pin: string) => {
    for (const digit of pin) await dialog(page).getByRole('button', { name: digit, exact: true }).click();
  };
  await button(page, 'The PIN of the tablets').click();
  await type('1111');
  await expect(text(page, 'The PIN code isn’t right.')).toBeVisible();
  await button(page, 'Clear text').click();
  await type('0000');
  await expect(text(page, 'Enter a new PIN')).toBeVisible();
  await type('0000');
  await expect(text(page, 'That is the current PIN. Please choose another.')).toBeVisible();
  await type('2468');
  await expect(text(page, 'Enter the new PIN again')).toBeVisible();
  await type('2469');
  await expect(text(page, 'That isn’t the new PIN. Please try again.')).toBeVisible();
  // The browser then sends the request again by itself.
  server.backend.switches.set({ name: 'lost_answer', value: true, path: 'owner/profile/change-pincode', times: 1 });
  await type('2468');
  await expectClosed(page);
});
