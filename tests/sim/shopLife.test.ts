/** A shop from its founding on, as its owner's device lives it, without a screen. */
import type { Action } from '@reduxjs/toolkit';
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, test } from 'vitest';
import { Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';

/**
 * These are set once for each back-end and shared by its tests, which build on one another: the
 * soup that the menu test makes is ordered by the stamp card and refund tests, and the table is
 * booked later. The tests therefore have to run in their order, and one run on its own lacks what
 * it needs.
 */
let server: TestServer<'Ann' | 'Bo'>;
let ann: Client;
let guest: Device;
let business_id: string;

type Act = Client['app']['businessActions'];
type Callback = Record<'onSuccess' | 'onFailure', (told: unknown) => void>;

/** Dispatches what `make` returns, and resolves with what the screen would be told. */
const ask = <Answer = { id: string }>(make: (actions: Act, callback: Callback) => Action) =>
  new Promise<Answer>((resolve, onFailure) => {
    // `onFailure` is the promise's own reject function, so a failure that the screen would be told
    // of fails the test at the `await`. An action that calls neither callback leaves the promise
    // pending until the test times out.
    const callback = { onSuccess: (answer: unknown) => resolve(answer as Answer), onFailure };
    ann.run(({ store, businessActions }) => store.dispatch(make(businessActions, callback)));
  });

/**
 * Reads the state anew at each call. A value taken from it before an `ask` doesn't show what that
 * `ask` changed, so the tests call it again afterwards.
 */
const stored = () => ann.app.store.getState().business;
/**
 * Reduces a list to pairs of id and name, so entries that differ in other fields count as equal. A
 * missing list gives undefined rather than an empty one.
 */
const namesOf = (list: readonly { id?: unknown; name?: unknown }[] | null | undefined) =>
  list?.map(({ id, name }) => [id, name]);

/** What the owner sees of the shop, whatever way it came to this device. */
function shown() {
  // Read once, so that everything below comes from the same moment. Days off, booking times and
  // the menu are sorted because their order isn't to be compared; the other lists stay as they
  // are, so a different order there is a difference. An item in a group counts as active unless it
  // says `false`, which makes a missing `is_active` equal to `true`.
  const state = stored();
  return {
    business: state.business[business_id],
    members: state.members[business_id],
    daysOff: state.closeDateList[business_id]?.map(({ date }) => date).toSorted(),
    hours: state.workingTimeList[business_id],
    breaks: state.breakTimeList[business_id],
    bookingTimes: state.bookingTimeList[business_id]?.map(({ booking_time }) => booking_time).toSorted(),
    products: state.productList[business_id],
    vouchers: [state.voucherList, state.voucherListActive].map(lists => namesOf(lists[business_id])),
    stamps: state.stampList[business_id],
    menu: namesOf(Object.values(state.menu))?.toSorted(),
    groups: Object.values(state.groupMenu).map(({ id, name, menu_items }) => [
      id,
      name,
      menu_items?.map(item => [item.id, item.is_active !== false]),
    ]),
    recommended: namesOf(state.proposal[business_id]?.menu_items),
    options: state.menuOptions,
    bookings: state.adminBookingList,
    reviews: [namesOf(state.clientUnRateList), namesOf(state.adminRatedList)],
    starCounts: [state.numberStarUnRate.total, state.numberStarRated.total],
  };
}

/** Everything once more from the server. */
async function fetchAll() {
  const request = { business_id };
  const firstPage = { ...request, page_number: 1, page_count: 20 };
  // The details are in before the lists are asked for. Those then go out together, and a single
  // failure among them rejects the whole fetch.
  await ask((act, callback) => act.getBusinessDetail({ businessId: business_id, callback }));
  await Promise.all([
    ask((act, callback) => act.getAllMemberManager({ business_id, callback })),
    ask((act, callback) => act.fetchCloseDateList({ request, callback })),
    ask((act, callback) => act.fetchWorkingTimeList({ request, callback })),
    ask((act, callback) => act.fetchBreakTimeList({ request, callback })),
    ask((act, callback) => act.fetchBookingTime({ request, callback })),
    ask((act, callback) => act.fetchBusinessProductList({ businessId: business_id, callback })),
    ask((act, callback) => act.fetchListVoucher({ business_id, status: 'pending', page_number: 1, callback })),
    ask((act, callback) => act.fetchListVoucher({ business_id, status: 'active', page_number: 1, callback })),
    ask((act, callback) => act.adminFetchStampList({ request: firstPage, callback })),
    ask((act, callback) => act.fetchMenuItemCategory({ request, callback })),
    ask((act, callback) => act.fetchMenuOption({ request, callback })),
    ask((act, callback) => act.fetchAdminBookingList({ request: firstPage, callback })),
    ask((act, callback) => act.fetchAdminBusinessRateList({ request: { ...firstPage, is_replied: false }, callback })),
    ask((act, callback) => act.fetchAdminBusinessRateList({ request: { ...firstPage, is_replied: true }, callback })),
  ]);
}

async function picture(name: string) {
  // The name becomes part of the drawing, so pictures with different names also differ in their
  // bytes.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg"><!-- ${name} --></svg>`;
  const file = await ann.app.files.keep(new Blob([svg]), name);
  return { uri: file.uri, name };
}

// The whole life is played twice, each time with a new server, client and shop. The second value
// is what `startTestServer` gets as `plain`.
describe.each([
  ['full', false],
  ['plain', true],
])('against the %s back-end', (_, plain) => {
  beforeAll(async () => {
    // The `beforeEach` below runs only after this hook, so the start needs a call of its own.
    beQuiet();
    server = await startTestServer({ people: ['Ann', 'Bo'], plain });
    ann = await startClient(server, server.people.Ann);
    guest = await new Device(server).signIn(server.people.Bo.phone, server.people.Bo.password);
    const request = { name: 'Corner', business_areas: ['002'], phone: '021234567' };
    // `shown` and `fetchAll` look everything up by this id, so neither is of use before the shop
    // has been created.
    ({ id: business_id } = await ask((act, callback) => act.createBusiness({ request, callback })));
    await fetchAll();
  });
  beforeEach(beQuiet);
  afterEach(async () => {
    // Runs after every test and is the main check of this suite. The state built up from the
    // answers to single actions is kept, everything is fetched, and both pictures must be equal.
    // After the test of the times, for example, `daysOff` has to be `['2027-01-01']` before and
    // after the fetch. What `shown` doesn't list isn't compared, so a new part of the store is
    // covered only once it is added there.
    const before = shown();
    await fetchAll();
    expect(before, 'what the device has made of the answers is what the server holds').toEqual(shown());
  });
  afterAll(async () => {
    // The client stops while its server is still there to answer it.
    await ann.stop();
    await server.close();
  });

  test('the shop is founded, and listed', async () => {
    // A new shop is a draft, and its founder has role 1, the same number that comes first when the
    // members' roles are compared in the hiring test.
    expect(stored().business[business_id]).toMatchObject({ name: 'Corner', state: 'draft', role: 1 });
    await ask((act, callback) => act.runBusiness({ businessId: business_id, callback }));
    const images = [await picture('front.svg')];
    const request = { business_id, images: [], imagesSelected: images, name: 'Corner Kitchen' };
    await ask((act, callback) => act.updateBusiness({ request, callback }));
    expect(stored().business[business_id]).toMatchObject({ name: 'Corner Kitchen', state: 'validated' });
    // Running and renaming the shop must change its entry in this list, not add a second one.
    expect(stored().myBusinessList).toHaveLength(1);
  });

  test('it gets its times', async () => {
    const day = { business_id, start_time: '09:00', end_time: '22:00', is_active: true };
    const { id } = await ask((act, callback) => act.addWorkingTime({ request: day, callback }));
    // The second entry has the same hours and differs only in being inactive, so the update below
    // can tell the two apart by nothing but the id.
    await ask((act, callback) => act.addWorkingTime({ request: { ...day, is_active: false }, callback }));
    const request = { business_id, working_time_id: id, end_time: '23:00' };
    await ask((act, callback) => act.updateWorkingTime({ request, callback }));
    const rest = { business_id, start_time: '15:00', end_time: '17:00' };
    const pause = await ask((act, callback) => act.addBreakTime({ request: rest, callback }));
    const off = { break_time_id: pause.id, is_active: false };
    await ask((act, callback) => act.setActiveBreakTime({ businessId: business_id, request: off, callback }));
    // Both dates are added and `slice(1)` takes away the second, 2027-12-25, so only 2027-01-01 is
    // left for the expectation below.
    const dates = ['2027-01-01', '2027-12-25'];
    await ask((act, callback) => act.addCloseDate({ request: { business_id, dates }, callback }));
    await ask((act, callback) => act.deleteCloseDate({ request: { business_id, dates: dates.slice(1) }, callback }));
    // The later time comes first on purpose of the comparison: `shown` sorts, so the expected list
    // begins with 12:00 whatever order the store keeps.
    const booking_times = ['18:00', '12:00'];
    await ask((act, callback) => act.addBookingTime({ request: { business_id, booking_times }, callback }));
    expect(shown()).toMatchObject({ daysOff: ['2027-01-01'], bookingTimes: ['12:00', '18:00'] });
    expect(stored().business[business_id]?.need_create_working_time).toBe(false);
  });

  test('somebody is hired, promoted and dismissed', async () => {
    const { uid } = server.people.Bo;
    // Hiring takes objects with a `member_id`, whereas the dismissal below takes the bare uids.
    await ask((act, callback) => act.addBusinessMember({ business_id, members: [{ member_id: uid }], callback }));
    const change = { business_id, member_id: uid, business_role_id: 2 };
    await ask((act, callback) => act.updateBusinessMember({ ...change, callback }));
    // The owner comes first with role 1, then the new member, whose role the update has just set
    // to 2.
    expect(stored().members[business_id]?.map(({ role }) => role)).toEqual([1, 2]);
    await ask((act, callback) => act.deleteBusinessMember({ business_id, members: [uid], callback }));
    expect(stored().members[business_id]).toHaveLength(1);
  });

  test('tables and a menu are made, with pictures and choices', async () => {
    const table = { business_id, name: 'Table 1', type: 'ALLOW_BOOKING', code: '10', is_active: true };
    const imagesSelected = [await picture('table.svg')];
    await ask((act, callback) => act.createProduct({ product: { ...table, imagesSelected }, callback }));
    // Taken while there is only one table, so the id used for renaming below belongs to "Table 1"
    // wherever the second one is put.
    const [product] = stored().productList[business_id]!.products;
    expect(product?.images).toHaveLength(1);
    // As text "10" comes before "9", as a number after it. `shown` doesn't sort the products, so
    // the comparison after the test also requires the device and the server to agree on the order
    // of these two.
    await ask((act, callback) => act.createProduct({ product: { ...table, name: 'Table 2', code: '9' }, callback }));
    const renamed = { business_id, product_id: product!.id, name: 'By the window' };
    await ask((act, callback) => act.updateProduct({ product: renamed, ignoreHandleImage: true, callback }));

    const size = { business_id, name: 'Size', items: [{ name: 'Large', price: 1000 }] };
    const option = await ask((act, callback) => act.createMenuOption({ request: size, callback }));
    // Both groups are requested at once. `Promise.all` returns the answers in the order of the
    // names, so `soups` and `mains` are right whichever answer comes first.
    const [soups, mains] = await Promise.all(
      ['Soups', 'Mains'].map(name =>
        ask((act, callback) => act.createGroupMenu({ request: { business_id, name }, callback })),
      ),
    );
    const soup = {
      business_id,
      name: 'Pumpkin soup',
      price: 9000,
      options: [option.id],
      category_ids: [soups!.id],
      imagesSelected: [await picture('soup.svg')],
    };
    const { id } = await ask((act, callback) => act.createMenuItem({ request: soup, callback }));
    expect(stored().menu[id]).toMatchObject({ images: [{ url: expect.any(String) }], options: [{ name: 'Size' }] });
    // The new `category_ids` replace the old ones: the soup leaves "Soups" and stands in "Mains"
    // alone.
    const moved = { business_id, menu_item_id: id, category_ids: [mains!.id], is_proposal: true };
    await ask((act, callback) => act.updateMenuItem({ request: moved, ignoreHandleImage: true, callback }));
    // This switches the soup off within one group. Its entry under "Mains" becomes inactive, while
    // the item's own `is_active`, checked last, stays true.
    const off = { menu_item_id: id, category_id: mains!.id, is_active: false };
    await ask((act, callback) => act.changeStatusMenuItem({ businessId: business_id, request: off, callback }));
    expect(shown().groups).toEqual([
      [soups!.id, 'Soups', []],
      [mains!.id, 'Mains', [[id, false]]],
    ]);
    expect(stored().menu[id]?.is_active).toBe(true);
  });

  test('vouchers and a stamp card bring customers back, and a reward is given once', async () => {
    const voucher = {
      business_id,
      name: 'Welcome',
      discount_code: 'HELLO',
      discount_type: 'fixed',
      discount_amount: 1000,
    };
    // The start lies far ahead, so this voucher hasn't begun, whenever the tests are run.
    await ask((act, callback) => act.createVoucher({ request: { ...voucher, start_time: '2099-01-01' }, callback }));
    // The reward stands at tick 1 of 10, so the single order below is enough to earn it.
    const rewards = [{ tick_index: 1, reward_name: 'Coffee', reward_type: 'gift' }];
    const card = { business_id, name: 'Ten soups', max_tick: 10, rewards, start_date: '2026-01-01' };
    const { id: stamp_id } = await ask((act, callback) => act.adminCreateStamp({ request: card, callback }));

    const [soup] = Object.values(stored().menu);
    const order_data = [{ menu_item_id: soup!.id, quantity: 2 }];
    const placed = await guest.call('order/order/create', {
      action: 'AT_STORE',
      at_store_data: { business_id, order_data },
    });
    // The order's id serves as the bill's id, here as in the refund test.
    await ask((act, callback) =>
      act.adminRewardPointAndStampKiosk({ request: { bill_id: placed.order.id }, callback }),
    );
    // The ids are read from the store, as strings, and a card without rewards adds nothing to the
    // list.
    const reward_ids = stored().stampList[business_id]!.flatMap(
      ({ rewards: given }) => given?.map(({ id }) => String(id)) ?? [],
    );
    // Calls the API directly instead of dispatching, so the refusal arrives as a rejection whose
    // `reason` can be checked. The same request is made twice: the first marks the reward as
    // exchanged, the second must be refused.
    const give = () =>
      ann.run(({ businessApis }) => businessApis.giveRewardToCustomer({ stamp_id, reward_ids, uid: guest.uid }));
    expect(await give()).toMatchObject({ rewards: [{ is_exchanged_reward: true }] });
    await expect(give()).rejects.toMatchObject({ reason: 'refused' });
  });

  test('a booking is accepted, and the guest’s review is answered', async () => {
    const [table] = stored().productList[business_id]!.products;
    const wish = { table_id: table!.id, arrival_date: '2027-03-01', arrival_time: '18:00' };
    const booking = await guest.call('business/client/booking/create', wish);
    // The guest acts on another device, so the owner's store is brought up to date before the
    // booking is confirmed, and again after the review.
    await fetchAll();
    await ask((act, callback) => act.confirmBooking({ request: { booking_id: booking.id }, callback }));
    expect(stored().adminBookingList).toMatchObject([{ state: 'completed' }]);

    await guest.call('business/client/review/create', { booking_id: booking.id, star_number: 5, message: 'Lovely' });
    await fetchAll();
    const [review] = stored().clientUnRateList;
    const reply = { review_id: review!.id, business_id, message: 'Come again' };
    await ask((act, callback) => act.adminReplyRating({ ...reply, callback }));
    // The answered review is now in the list of rated ones, with the guest's words and the reply
    // side by side.
    expect(stored().adminRatedList).toMatchObject([{ message: 'Lovely', reply_message: 'Come again' }]);
  });

  test('a bill is refunded by the shop, not by somebody else', async () => {
    const [soup] = Object.values(stored().menu);
    const order_data = [{ menu_item_id: soup!.id, quantity: 1 }];
    const at_store_data = { business_id, order_data };
    const { order, group_order } = await guest.call('order/order/create', { action: 'AT_STORE', at_store_data });
    await guest.call('order/order/create', { action: 'BILL', bill_data: { group_order_id: group_order.id } });
    // The guest tries before the shop does, so the 403 can't come from a bill that has already
    // been refunded.
    await expect(guest.call('business/bill/refund', { bill_id: order.id })).rejects.toMatchObject({ code: 403 });
    await ask((act, callback) => act.businessCancelBill({ request: { bill_id: order.id }, callback }));
    await ask((act, callback) => act.businessRecallCancelBill({ bill_id: order.id, callback }));
  });

  test('a sign-out takes everything along', async () => {
    await ann.signOut();
    expect(stored()).toMatchObject({ business: {}, myBusinessList: [], menu: {}, adminRatedList: [] });
    await ann.signIn(server.people.Ann);
    // The sign-out has emptied the store. Without this fetch, the comparison after the test could
    // set a store that is still incomplete against everything the server holds.
    await fetchAll();
  });
});
