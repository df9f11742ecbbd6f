/*
 * Opens a shop as the caller, fills it through the owner's routes, then books and orders as its
 * customers. Each step takes ids from the ones before, so the steps can't be reordered freely. A
 * few states are written straight into the database instead of being reached through routes. The
 * function it returns combines shared fields with the first matching exception for an address.
 */
import { createHash } from 'node:crypto';
import { asJson } from '../kernel/database';
import type { Body } from '../kernel/reading';
import type { RunningServer } from '../start';
import type { Device } from './device';

/** Opens a shop that has one of everything. Returns good requests for the routes of shops and orders. */
export async function openShop(server: RunningServer, caller: Device, friend: Device) {
  // The caller makes all of these requests, and so becomes the owner of whatever they create.
  const own = (path: string, body: Body) => caller.call(`business/owner/${path}`, body);
  const { id: business_id } = await own('profile/create', {
    name: 'Onda',
    address: { latitude: 37.5, longitude: 127 },
  });
  await own('profile/request-validate', { business_id });
  // Covers the whole week, so that no booking below falls on a closed day, whatever weekday its
  // date is.
  const everyDay = { start_time: '00:00', end_time: '23:59', days_of_week: [0, 1, 2, 3, 4, 5, 6] };
  const workingTime = await own('setting/working-time/add', { business_id, ...everyDay });
  // Lies between the hours that are booked: 06:00, 10:00, 16:00 and 20:00 all stay clear of it.
  const breakTime = await own('setting/break-time/add', { business_id, start_time: '03:00', end_time: '04:00' });
  const product = await own('product/create', { business_id, name: 'Table 1' });
  const option = { name: 'Size', is_required: false, items: [{ name: 'Large', price: 500 }] };
  const menuOption = await own('menu/option/create', { business_id, ...option });
  const group = await own('menu/category/create', { business_id, name: 'Drinks' });
  // Joins the category and the option created above, so both have to exist first.
  const item = { name: 'Latte', price: 4000, category_ids: [group.id], options: [menuOption.id] };
  const menuItem = await own('menu/item/create', { business_id, ...item });
  const voucher = await own('voucher/create', { business_id, name: 'Spring', discount_code: 'SPRING' });
  const reward = { tick_index: 1, reward_name: 'A cake', reward_type: 'gift' };
  const stamp = await own('stamp/create', { business_id, name: 'Card', max_tick: 10, rewards: [reward] });
  const event = await own('event/create', { business_id, name: 'Opening', product_ids: [product.id] });
  const announcement = await own('announcement/create', { business_id, title: 'Hello' });

  // All bookings share this table and this distant day, so they differ in their hour to keep out
  // of each other's way.
  const book = { product_id: product.id, arrival_date: '2999-01-01' };
  // Stays unconfirmed, which leaves a booking that the owner can still decide on.
  const booking = await caller.call('business/client/booking/create', { ...book, arrival_time: '10:00' });
  // Made by the friend, so that the owner rewards a customer other than themselves.
  const visit = await friend.call('business/client/booking/create', { ...book, arrival_time: '20:00' });
  await own('booking/confirm', { booking_id: visit.id });
  const reviewed = await caller.call('business/client/booking/create', { ...book, arrival_time: '16:00' });
  await own('booking/confirm', { booking_id: reviewed.id });
  // Needs a booking of the caller's own, hence the third one at 16:00, confirmed just before.
  const review = await caller.call('business/client/review/create', { booking_id: reviewed.id, star_number: 5 });

  const order_data = [
    { menu_item_id: menuItem.id, quantity: 1, selected_options: [{ option_id: menuOption.items[0].id, quantity: 1 }] },
  ];
  const at_store_data = { business_id, order_data };
  // This order stays without a bill and serves as the default. The second one is billed, for the
  // routes that refund or reward a bill.
  const { group_order, order } = await caller.call('order/order/create', { action: 'AT_STORE', at_store_data });
  const paid = await caller.call('order/order/create', {
    action: 'AT_STORE',
    at_store_data: { ...at_store_data, note: '2' },
  });
  await caller.call('order/order/create', { action: 'BILL', bill_data: { order_id: paid.order.id } });
  const { db } = server.backend;
  // Three ticks are past the reward at tick 1 but short of the card's 10, so there is a reward to
  // hand out on an unfinished card.
  db.put('stamp_ticks', { stamp_id: stamp.id, person_id: friend.uid, ticks: 3, at: 0 });
  // Copies the billed order, so it has to follow the bill. The new id and status stand after the
  // spread, or the copied ones would replace them.
  db.put('orders', {
    ...db.one('SELECT * FROM orders WHERE id = ?', paid.order.id),
    id: 'refunding',
    status: 'PAYMENT_CANCELLING',
  });
  // Stored as the shop's own record, with its particular values packed as JSON in one column.
  db.put('shop_records', {
    id: 'printer',
    shop_id: business_id,
    kind: 'printer',
    position: 0,
    created_at: 0,
    fields: asJson({ ip_address: '127.0.0.1', paper_size: 80 }),
  });

  const fields: Body = {
    business_id,
    name: 'Latte',
    keyword: 'a',
    uid: friend.uid,
    product_id: product.id,
    menu_item_id: menuItem.id,
    category_id: group.id,
    option_id: menuOption.id,
    voucher_id: voucher.id,
    stamp_id: stamp.id,
    event_id: event.id,
    announcement_id: announcement.id,
    booking_id: booking.id,
    review_id: review.review_id,
    order_id: order.id,
    group_order_id: group_order.id,
  };
  // Shops take an MD5 digest in hex here, unlike the SHA-256 of the caller's own pin. Old and new
  // are equal again, so changing it does no harm to later requests.
  const pin = createHash('md5').update('0000').digest('hex');
  /** Where a route needs more than these. */
  const exceptions: [address: RegExp, fields: Body][] = [
    [/profile\/(create|update)$/, { name: 'Onda', address: { latitude: 37.5, longitude: 127 }, number_of_products: 1 }],
    [/-pincode$/, { pincode: pin, old_pincode: pin, new_pincode: pin }],
    [/table-times|business-working-time/, { table_id: product.id, arrival_date: '2999-01-01', date: '2999-01-01' }],
    [/(working|break)-time/, { ...everyDay, working_time_id: workingTime.id, break_time_id: breakTime.id }],
    [/close-date/, { dates: ['2030-01-01'] }],
    [/booking-time/, { booking_times: ['10:00'] }],
    [/member\/add/, { members: [{ member_id: friend.uid, role: 3 }] }],
    [/member\/remove/, { members: [friend.uid] }],
    [/member\/update/, { member_id: caller.uid, is_working: true }],
    [/customer\/set-type/, { customer_type: 'LOYAL' }],
    [/product\/(create|update)$/, { category_ids: [], dynamic_links: ['https://example.org', null], capacity: 2 }],
    [/utility\/create/, { type: '22' }],
    [/menu\/option/, option],
    [/menu\/item\/(create|update)$/, item],
    [/menu\/category\/(create|update)$/, { menu_items: [{ menu_item_id: menuItem.id, position: 0 }] }],
    [/qr\/detail/, { qr_id: product.id }],
    [/change-order/, { categories: [{ category_id: group.id, position: 1 }] }],
    [/voucher\/(create|update|get-by-code)/, { code: 'SPRING', discount_code: 'SUMMER', discount_amount: 500 }],
    [/voucher\/list/, { status: 'active' }],
    [/stamp\/(create|update)$/, { max_tick: 10, rewards: [reward] }],
    [/reward-for-stamp/, { reward_ids: [stamp.rewards[0].id] }],
    [/booking\/create/, { ...book, arrival_time: '06:00' }],
    [/owner\/booking\/reward/, { booking_id: visit.id, points: 10 }],
    [/review\/create/, { booking_id: reviewed.id, star_number: 4, message: 'Good', images: [{ url: 'a.png' }] }],
    [/review\/(update|reply-create)/, { star_number: 4, message: 'Good' }],
    [/announcement/, { title: 'Hello' }],
    [/order\/(create|preview)/, { action: 'AT_STORE', at_store_data }],
    [/cancel-refund/, { bill_id: 'refunding' }],
    [/bill\/(refund|reward)/, { bill_id: paid.order.id, points: 10 }],
    [/print\/auto/, { order_ids: [order.id], group_order_ids: [group_order.id], quality: 40 }],
  ];
  // Order decides here as well: an address with business-working-time also fits the later pattern
  // for working-time, but gets the table and date of the earlier one. For
  // business/client/booking/create the exception adds the product, the day and 06:00, an hour that
  // none of the bookings above has taken.
  return (address: string): Body => ({ ...fields, ...exceptions.find(([pattern]) => pattern.test(address))?.[1] });
}
