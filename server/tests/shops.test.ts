/*
 * Checks how a shop is run: who may do what in it, its menu, orders, rewards, bookings and PIN,
 * and what remains after it is deleted. The tests act as the owner, a member of the staff and a
 * guest, on one server that starts while the module loads. They share a single shop and run in
 * order, so a test that changes roles or switches off a dish puts that back for those after it.
 * The test that deletes a shop makes one of its own. Most refusals are told apart by their code.
 */
import { createHash } from 'node:crypto';
import { afterAll, expect, test } from 'vitest';
import { startServer } from '../start';
import { Crew, type Device } from './device';

const server = await startServer({ quiet: true });
const crew = new Crew(server);
const [owner, staff, guest] = [
  await crew.listening('minji'),
  await crew.listening('seojun'),
  await crew.listening('emma'),
];
afterAll(async () => {
  crew.close();
  await server.close();
});

const business_id = 'shop-onda';
const refused = (code: number) => expect.objectContaining({ code });
/**
 * Reads the menu as the owner does; the answer's `category` is the list of groups, each with its
 * own `menu_items`.
 */
const menuOf = async () => (await owner.call('business/owner/menu/item/category', { business_id })).category;

/** An order of the shop's first item, hot, at the counter. */
async function latte(quantity = 1) {
  const [{ menu_items }] = await menuOf();
  const [item] = menu_items;
  // The same quantity goes to the item and to its choice, as the sum in the test of the prices
  // expects.
  const selected_options = [{ option_id: item.options[0].items[0].id, quantity }];
  return { menu_item_id: item.id, quantity, selected_options };
}

/**
 * `more` goes into the shop's part of the request, beside the lines of the order, for instance a
 * note.
 */
const order = (who: Device, order_data: unknown[], more = {}) =>
  who.call('order/order/create', { action: 'AT_STORE', at_store_data: { business_id, order_data, ...more } });

// The last column holds the outcome for the owner, the staff and the guest, in that order. In the
// row on hiring, the owner gets 404 because there is no such person, while the other two are
// stopped by their role with 403.
test.each([
  ['reads its staff', 'member/list', {}, ['ok', 'ok', 403]],
  ['renames it', 'profile/update', { name: '온다' }, ['ok', 403, 403]],
  ['adds a dish', 'menu/item/create', { name: '쿠키', price: 3000 }, ['ok', 403, 403]],
  ['hires', 'member/add', { members: [{ member_id: 'nobody' }] }, [404, 403, 403]],
  ['sees its customers', 'customer/booked-customers', {}, ['ok', 'ok', 403]],
])('who %s', async (_, path, body, expected) => {
  const found = [];
  for (const who of [owner, staff, guest]) {
    // Turns a refusal into its code instead of throwing, so that one run collects the outcome for
    // all three people.
    found.push(
      await who.call(`business/owner/${path}`, { business_id, ...body }).then(
        () => 'ok',
        (error: { code: number }) => error.code,
      ),
    );
  }
  expect(found).toEqual(expected);
});

// In the first row the link comes second in its list, after an empty entry.
test.each([
  ['a table', 'product/create', { name: 'Table', dynamic_links: [null, 'javascript:alert(1)'] }],
  ['a dish', 'menu/item/create', { name: 'Soup', dynamic_link: 'javascript:alert(1)' }],
  ['the shop', 'profile/update', { queue_link: 'file:///etc/hosts' }],
])('the code on %s leads customers to a web page only', async (_, path, body) => {
  await expect(owner.call(`business/owner/${path}`, { business_id, ...body })).rejects.toEqual(refused(400));
});

test('nobody gives a role that isn’t below their own, or dismisses the owner', async () => {
  const member = (who: Device, path: string, body: object) =>
    who.call(`business/owner/member/${path}`, { business_id, ...body });
  // A lower number is a higher role. Raised to 2, the staff member can give role 3 but not 2,
  // neither when hiring nor by promoting somebody later.
  await member(owner, 'update', { member_id: staff.uid, business_role_id: 2 });
  await expect(member(staff, 'add', { members: [{ member_id: guest.uid, role: 2 }] })).rejects.toEqual(refused(403));
  await expect(member(staff, 'remove', { members: [owner.uid] })).rejects.toEqual(refused(403));
  await member(staff, 'add', { members: [{ member_id: guest.uid, role: 3 }] });
  const promotion = { member_id: guest.uid, business_role_id: 2 };
  await expect(member(staff, 'update', promotion)).rejects.toEqual(refused(403));
  await member(staff, 'remove', { members: [guest.uid] });
  // Sets the role to 3 for the tests that follow, which expect the staff to be refused changes to
  // the menu.
  await member(owner, 'update', { member_id: staff.uid, business_role_id: 3 });
});

test('the staff can switch a dish off, but not change, delete or regroup it', async () => {
  const [{ id: category_id, menu_items }] = await menuOf();
  // One request carries what the four paths need, the ids of both the dish and its group, so a
  // refusal is due to the role and not to a missing id.
  const request = { menu_item_id: menu_items[0].id, category_id, price: 1 };
  for (const path of ['item/update', 'item/delete', 'category/update', 'category/delete']) {
    await expect(staff.call(`business/owner/menu/${path}`, request), path).rejects.toEqual(refused(403));
  }
  // The dish is set to active, so the staff's right is shown without taking it off the shared
  // menu.
  await staff.call('business/owner/menu/item/change-status', { menu_item_id: request.menu_item_id, is_active: true });
});

test('the shop works out what an order costs, and takes only what it sells', async () => {
  const line = await latte(2);
  // The same dish with another choice, which costs 500 more, while the first choice adds nothing.
  const iced = { ...line, selected_options: [{ option_id: `${business_id}-choice-1`, quantity: 2 }] };
  const { order: placed } = await order(guest, [line, iced]);
  // Two lines of two make four dishes at 5500, which is 22000. The dearer choice has a quantity of
  // 2 and adds 500 for each, so 1000, and the total is 23000. The quantity of the choice is not
  // multiplied by that of the line again.
  expect(placed).toMatchObject({ amount: 5500 * 4 + 500 * 2, status: 'WAITING_PAYMENT' });

  await expect(order(guest, [{ ...line, selected_options: [] }]), 'a required choice').rejects.toEqual(refused(400));
  await expect(order(guest, [{ ...line, quantity: 0.5 }])).rejects.toEqual(refused(400));
  // The line names a dish of this shop but is sent to another one, which must not sell it.
  const ofAnother = { action: 'AT_STORE', at_store_data: { business_id: 'shop-ba-mai', order_data: [line] } };
  await expect(guest.call('order/order/create', ofAnother)).rejects.toEqual(refused(400));
});

test('an order sent again is the same one, and its bill is paid and rewarded once', async () => {
  const [line, more] = [await latte(), { note: 'By the window' }];
  const first = await order(guest, [line], more);
  // An equal order sent again gets the id of the first, so a customer who repeats it after a lost
  // answer doesn't order twice.
  expect((await order(guest, [line], more)).order.id).toBe(first.order.id);

  // The id of the order serves as that of the bill.
  const bill = { bill_id: first.order.id };
  await expect(guest.call('business/bill/reward', bill)).rejects.toEqual(refused(403));
  await staff.call('business/bill/reward', bill);
  // A second reward is a conflict, 409, and adds no points: one dish at 5500 leaves 55 with the
  // guest, one percent of the price.
  await expect(staff.call('business/bill/reward', bill)).rejects.toEqual(refused(409));
  const { businesses } = await guest.call('profile/user-point/accumulated-businesses');
  expect(businesses).toMatchObject([{ id: business_id, accumulated_points: 55 }]);

  const payment = { order_id: first.order.id, parent_payment_method: 'TOVIK_PAY' };
  const pay = (pincode?: string) =>
    guest.call('order/order/create', { action: 'BILL', bill_data: { ...payment, pincode } });
  await expect(pay(), 'a card payment without a PIN').rejects.toThrow();
  // The failed payment must leave the order open, and the group must hold just this one order.
  expect((await guest.call('order/order/in-group', { group_order_id: first.group_order.id })).orders).toMatchObject([
    { status: 'WAITING_PAYMENT' },
  ]);
});

test('a reward waits until the customer has its stamp', async () => {
  const { stamps } = await staff.call('business/owner/stamp/list', { business_id });
  const [{ id: stamp_id, rewards }] = stamps;
  // The reward belongs to the tenth tick, which the guest doesn't have, so even the staff can't
  // hand it out.
  expect(rewards).toMatchObject([{ tick_index: 10 }]);
  const gift = { stamp_id, reward_ids: [rewards[0].id], uid: guest.uid };
  await expect(staff.call('business/owner/reward/reward-for-stamp', gift)).rejects.toEqual(refused(400));
});

test('shop and guest hear of an order, and the kitchen’s ticket is a picture for each width of paper', async () => {
  // Empties the list in place, so that events from earlier orders can't satisfy the check below.
  staff.heard.length = 0;
  // An equal order would be taken for a repeat, so this one has a note of its own.
  const { order: placed } = await order(guest, [await latte()], { note: 'Ticket' });
  // This is the one event that is waited for, so the other two must have come by then. Their order
  // among the rest doesn't matter.
  await staff.hears('HandleAutoPrintKitchen');
  expect(staff.heard.map(({ event }) => event)).toEqual(
    expect.arrayContaining(['KioskGroupOrder', 'KioskOrderInGroup', 'HandleAutoPrintKitchen']),
  );
  const question = { business_id, order_ids: [placed.id], quality: 40 };
  const { images } = await staff.call('order/print/auto/kitchen-image', question);
  // The images come as base64 text under the width of the paper. A JPEG file starts with the bytes
  // FF D8, so the first two characters are enough to recognise one.
  for (const width of ['58', '80']) expect(atob(images[width][0].image).slice(0, 2)).toBe('\xff\xd8');
  // Even the guest who placed the order can't have the kitchen's ticket.
  await expect(guest.call('order/print/auto/kitchen-image', question)).rejects.toEqual(refused(403));
});

test('switching the vouchers’ advertising off and on keeps whom it is for', async () => {
  const set = (setting: object) =>
    owner.call('business/owner/setting/update-voucher-settings', { business_id, ...setting });
  const audience = { voucher_min_age: 20, voucher_max_age: 39 };
  await set({ ...audience, allow_display_nearby_voucher: true });
  // The request names just the switch. The ages set before must come back unchanged, not be
  // cleared because they were left out.
  expect(await set({ allow_display_nearby_voucher: false })).toEqual({
    ...audience,
    allow_display_nearby_voucher: false,
  });
});

test('a table is booked once for a time', async () => {
  const { products } = await owner.call('business/owner/product/list', { business_id });
  // A Tuesday.
  const booking = { product_id: products[0].id, arrival_date: '2999-01-01', arrival_time: '12:00' };
  await guest.call('business/client/booking/create', booking);
  // The booking at 12:00 also takes 13:00, even for somebody else. The hours offered afterwards
  // therefore lack these two and run from 10:00 to 20:00 otherwise.
  await expect(staff.call('business/client/booking/create', { ...booking, arrival_time: '13:00' })).rejects.toEqual(
    refused(400),
  );
  const { booking_times } = await guest.call('order/booking/table-times', { table_id: products[0].id, ...booking });
  const free = booking_times.filter(({ can_book }: { can_book: boolean }) => can_book);
  expect(free.map(({ time }: { time: string }) => time)).toEqual([
    '10:00',
    '11:00',
    '14:00',
    '15:00',
    '16:00',
    '17:00',
    '18:00',
    '19:00',
    '20:00',
  ]);
});

test('an item can be switched off in one group, and is still sold in the other', async () => {
  const [{ id, menu_items }] = await menuOf();
  const menu_item_id = menu_items[0].id;
  // The same dish now stands in two groups. The new group stays on the menu after this test,
  // behind the first one.
  const { id: other } = await owner.call('business/owner/menu/category/create', {
    business_id,
    name: 'Today',
    menu_items: [menu_item_id],
  });
  // With a `category_id` the dish is switched off in that group alone. The call further down
  // leaves the id out, and the dish is active again in the first group.
  await owner.call('business/owner/menu/item/change-status', { menu_item_id, category_id: id, is_active: false });
  // Asked as a guest, because customers don't get a dish where it is switched off, while the
  // owner's menu goes on listing it.
  const { category_data } = await guest.call('business/client/menu/list', { business_id });
  const groupsWithIt = category_data.filter((group: { menu_items: { id: string }[] }) =>
    group.menu_items.some(item => item.id === menu_item_id),
  );
  expect(groupsWithIt).toMatchObject([{ id: other }]);
  await owner.call('business/owner/menu/item/change-status', { menu_item_id, is_active: true });
  expect((await menuOf())[0].menu_items[0]).toMatchObject({ id: menu_item_id, is_active: true });
});

test('a deleted shop takes nobody’s other records along', async () => {
  const shop = await owner.call('business/owner/profile/create', { name: 'For a season' });
  const mine = { business_id: shop.id };
  await owner.call('business/owner/profile/request-validate', mine);
  const table = await owner.call('business/owner/product/create', { ...mine, name: 'Table' });
  const voucher = await owner.call('business/owner/voucher/create', { ...mine, name: 'Once', discount_code: 'ONCE' });
  const wish = { product_id: table.id, arrival_date: '2999-01-01', arrival_time: '12:00' };
  const booking = await guest.call('business/client/booking/create', wish);
  // A booking can be reviewed once the shop has confirmed it, so this has to come before the
  // review.
  await owner.call('business/owner/booking/confirm', { booking_id: booking.id });
  await guest.call('business/client/review/create', { booking_id: booking.id, star_number: 5 });
  await guest.call('profile/favorite/product/favorite', { product_id: table.id });
  await guest.call('profile/favorite/voucher/save', { voucher_id: voucher.id });
  // By now the guest has a booking, a review, a favourite and a saved voucher from this shop, and
  // the checks below follow what becomes of them.
  await owner.call('business/owner/profile/delete', mine);

  const { bookings } = await guest.call('order/booking/list', {});
  // The booking stays in the guest's history and still names its shop, now marked as deleted,
  // whereas the favourite and the saved voucher are gone.
  expect(bookings[0]).toMatchObject({ id: booking.id, business: { name: 'For a season', state: 'deleted' } });
  expect((await staff.call('business/client/news-feed/v2', {})).reviews).not.toEqual([]);
  expect((await guest.call('profile/favorite/product/list', {})).products).toEqual([]);
  expect((await guest.call('profile/favorite/saved-voucher/list', {})).vouchers).toEqual([]);
  // Asks for another hour than the one already booked, so the 404 comes from the shop being gone
  // and not from a taken table.
  await expect(guest.call('business/client/booking/create', { ...wish, arrival_time: '18:00' })).rejects.toEqual(
    refused(404),
  );
});

test('the tablets’ PIN is changed by who knows the old one, and leads the shop', async () => {
  // A PIN is sent as the hex form of its MD5 digest, not as the digits themselves.
  const [first, next] = ['0000', '2468'].map(pin => createHash('md5').update(pin).digest('hex'));
  const change = (who: Device, old_pincode = first) =>
    who.call('business/owner/profile/change-pincode', { business_id, old_pincode, new_pincode: next });
  // The staff is refused with 403 although the old PIN is right. The owner gets 400 for a wrong
  // one.
  await expect(change(staff)).rejects.toEqual(refused(403));
  await expect(change(owner, next)).rejects.toEqual(refused(400));
  await change(owner);
  // The very same request now fails, since the PIN that it gives as the old one has been replaced.
  await expect(change(owner)).rejects.toEqual(refused(400));
  await owner.call('business/owner/profile/validate-pincode', { business_id, pincode: next });
});
