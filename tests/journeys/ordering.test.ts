// Ordering from a shop's menu, in the workshop: no screen of the app opens it.
import type { Page } from '@playwright/test';
import { button, expect } from './app';
import { choose, expectTold, test, text } from './workshop';

/** The controls of a menu, an option or a utility. */
const of = (page: Page, name: string) => page.getByRole('group', { name, exact: true }).last();
/**
 * With a dialog open, a name can stand in it and in the menu beneath, and `of` takes the later
 * one. That is why adding a Latte opens the options at first and raises the number of cups once
 * they are open.
 */
const add = (page: Page, name: string) => of(page, name).getByRole('button', { name: 'Increase' }).click();
const takeAway = (page: Page, name: string) => of(page, name).getByRole('button', { name: 'Decrease' }).click();
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name });
/**
 * One piece costs ₩ 7,000, as the totals below show: 30,200 without it is 23,200.
 */
const CAKE = 'Carrot cake from Grandmother’s own recipe';

test('options are added up while they are chosen, and the cart keeps each choice', async ({ open }) => {
  const page = await open('Ordering');
  const cart = page.getByRole('button', { name: /^Cart/ }).first();
  const options = dialog(page, 'Choose options');
  const confirm = button(page, 'Add to cart');

  await add(page, 'Latte');
  await expect(options).toContainText('Please choose more.');
  await expect(confirm).toBeDisabled();
  await add(page, 'Oat');
  await expect(text(options, '₩ 6,000')).toBeVisible();
  // One cup takes one milk. Oat has been chosen, so the other milk can't be added until there is a
  // second cup.
  await expect(of(page, 'From the farm').getByRole('button', { name: 'Increase' })).toBeDisabled();
  await add(page, 'Another shot');
  await expect(text(options, '₩ 6,700')).toBeVisible();

  // Two cups need twice the milk.
  await add(page, 'Latte');
  await expect(confirm).toBeDisabled();
  // Each milk goes with one cup: 6,000 with oat, 5,500 with milk from the farm, and 700 for the
  // shot, which is counted once. Together that is 12,200.
  await add(page, 'From the farm');
  await expect(text(options, '₩ 12,200')).toBeVisible();
  await confirm.click();
  // The number counts cups, not entries: this is one entry of two.
  await expect(cart).toHaveAccessibleName('Cart: 2');

  // Another choice of the same menu is an entry of its own.
  await add(page, 'Latte');
  await button(page, 'Add another').click();
  await add(page, 'From the farm');
  await confirm.click();
  const entries = dialog(page, 'In your cart');
  await expect(text(entries, '₩ 5,500')).toBeVisible();
  await expect(text(entries, '₩ 12,200')).toBeVisible();
  await button(page, 'Close').click();

  await add(page, CAKE);
  await add(page, CAKE);
  await takeAway(page, CAKE);
  // Two cakes less one leave one, next to three cups in two entries.
  await expect(cart).toHaveAccessibleName('Cart: 4');
  await cart.click();
  const order = dialog(page, 'Your order');
  // 12,200 and 5,500 for the coffee, 7,000 for the cake.
  await expect(text(order, '₩ 24,700')).toBeVisible();
  await order.getByRole('button', { name: 'Edit: Latte' }).last().click();
  await add(page, 'Latte');
  // A second cup with milk from the farm adds 5,500 and makes 30,200.
  await add(page, 'From the farm');
  await button(page, 'Update').click();
  await expect(text(order, '₩ 30,200')).toBeVisible();
  await order.getByRole('button', { name: `Delete: ${CAKE}` }).click();
  await expect(text(order, '₩ 23,200')).toBeVisible();
  await order.getByRole('button', { name: 'Order', exact: true }).click();
  await expect(order).toBeHidden();

  await cart.click();
  await order.getByRole('button', { name: 'Clear all' }).click();
  // An empty cart has no number in its name.
  await expect(cart).toHaveAccessibleName('Cart');
});

test('a guest orders at a table, and nothing from another shop gets into the order', async ({ openAppAs, server }) => {
  const page = await openAppAs('emma', { path: '/#workshop' });
  await choose(page, 'Ordering');
  const carts = page.getByRole('button', { name: /^Cart/ });
  const total = () => page.getByText('₩ 14,000', { exact: true });

  await add(page, CAKE);
  await expect(carts.first()).toHaveAccessibleName('Cart: 1');
  await add(page, '당근 케이크');
  // Choosing from the other shop empties the first cart, whose name loses its number. What is
  // ordered below comes from the second shop alone.
  await expect(carts.first()).toHaveAccessibleName('Cart');
  await add(page, '당근 케이크');
  await expect(total()).toBeVisible();
  await button(page, 'Order').click();
  await expect(total()).toBeHidden();
  // The database is read directly: one order, for one shop, with the amount that was on the
  // screen.
  const orders = server.backend.db.all('SELECT shop_id, amount FROM orders');
  expect(orders).toEqual([{ shop_id: 'shop-onda', amount: 14_000 }]);
});

test('guests ask for what they need, or call the staff', async ({ open }) => {
  const page = await open('Ordering');
  const orders: unknown[] = [];
  // These paths are answered right here, and before anything is pressed, so neither the call for
  // staff nor the order reaches a server. `orders` keeps what the page wanted to send.
  await page.route('**/group/call-staff', route => route.fulfill({ json: { code: 200, data: {} } }));
  await page.route('**/order/in-group', route => route.fulfill({ json: { code: 200, data: { orders: [] } } }));
  await page.route('**/order/create', async route => {
    orders.push(route.request().postDataJSON());
    await route.fulfill({ json: { code: 200, data: { order: { id: 'order' } } } });
  });

  await button(page, 'What guests need').click();
  await button(page, 'Call staff').click();
  await expect(text(page, 'Somebody is coming to your table')).toBeVisible();
  // The message goes away without being closed.
  await expect(text(page, 'Somebody is coming to your table')).toBeHidden();

  // A choice doesn't outlive its dialog.
  await button(page, 'What guests need').click();
  await add(page, 'A blanket');
  await expect(text(page, '1 selected')).toBeVisible();
  await button(page, 'Close').click();
  await button(page, 'What guests need').click();
  await expect(text(page, '0 selected')).toBeVisible();

  await add(page, 'Napkins');
  await add(page, 'Napkins');
  await add(page, 'A glass of water');
  await expect(text(page, '3 selected')).toBeVisible();
  await button(page, 'Ask for it').click();
  // Two presses on the same thing make one entry with quantity 2, so three selected pieces become
  // two entries.
  const order_data = [
    { menu_item_id: 'Napkins', quantity: 2 },
    { menu_item_id: 'A glass of water', quantity: 1 },
  ];
  const group_order_data = { business_id: 'shop', group_order_id: 'table', payment_method: 'CASH', order_data };
  // The request may come a little after the press, so the list is polled. `objectContaining` lets
  // the order carry further fields, but the list must hold exactly one order.
  await expect
    .poll(() => orders)
    .toEqual([{ action: 'ORDER', group_order_data: expect.objectContaining(group_order_data) }]);
});

test('an order is taken away, a booking begins without a table, and a request is kept', async ({ open }) => {
  const page = await open('Ordering');
  const card = (name: string) => page.getByRole('radio', { name });

  await button(page, 'The same when it is closed').click();
  await expect(page.getByText('Closed now. Today’s opening hours: 10:00~21:00')).toBeVisible();
  await expect(card('Delivery')).toBeDisabled();
  await expect(card('At the shop')).toBeChecked();
  // A closed shop rules out delivery, not taking away.
  await card('Take away').click();
  await button(page, 'Continue').click();
  await expectTold(page, 'TAKE_AWAY');
  await button(page, 'Close').click();

  await button(page, 'A booking with or without a table').click();
  // Nothing is chosen before Continue, which stands for a booking without a table.
  await button(page, 'Continue').click();
  await expectTold(page, 'NONE');

  await button(page, 'A request').click();
  await page.getByRole('radio', { name: 'In my own words' }).click();
  // Own words are required once that choice is made, so the empty text keeps the dialog open.
  await button(page, 'Confirm').click();
  await expect(page.getByText('Please write your request.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Write to the shop' }).fill('A high chair');
  await button(page, 'Confirm').click();
  await expectTold(page, { key: 'other', content: 'A high chair' });
  // Unlike the choice of things guests need, the request is still there when its dialog opens
  // again.
  await button(page, 'A request').click();
  await expect(page.getByRole('textbox', { name: 'Write to the shop' })).toHaveValue('A high chair');
});
