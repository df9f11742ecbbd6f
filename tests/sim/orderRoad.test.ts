/** An order's road from the guest's cart to the shop's printer, without a screen. */
import { createServer, type Server } from 'node:net';
import { decode } from 'jpeg-js';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { toRaster } from '@/core/platform/printers/raster';
import { asJson } from '@server/kernel/database';
import { Device } from '@server/tests/device';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer, type TestServer } from '@tests/helpers/server';
import { Random } from './random';

let server: TestServer<'Ann' | 'Bo'>;
/** The shop's device, and the guest's. */
let ann: Client;
let bo: Client;
let owner: Device;
let business_id: string;
/**
 * Tests pick dishes by position, Soup 0, Noodles 1 and Tea 2, so the back-end has to list them in
 * the order in which they were created.
 */
let menu: { id: string; price: number; options: { id: string; items: { id: string; price: number }[] }[] }[];

let printer: Server;
/**
 * Never emptied, so the first test compares everything printed since the start; a test that prints
 * before it would break that comparison.
 */
const received: Buffer[] = [];

beforeAll(async () => {
  beQuiet();
  server = await startTestServer({ people: ['Ann', 'Bo'] });
  owner = await new Device(server).signIn(server.people.Ann.phone, server.people.Ann.password);
  // Reads `business_id` when it is called, so the call that creates the profile sends it
  // undefined, and the later ones send the id which that call returned.
  const own = (path: string, body: object) => owner.call(`business/owner/${path}`, { business_id, ...body });
  business_id = (await own('profile/create', { name: 'Onda', currency: 'KRW' })).id;
  const size = {
    name: 'Size',
    is_required: true,
    items: [
      { name: 'Small', price: 0 },
      { name: 'Large', price: 700 },
    ],
  };
  const extra = {
    name: 'Extra',
    total_options: 3,
    items: [
      { name: 'Egg', price: 500 },
      { name: 'Rice', price: 250 },
    ],
  };
  // Size comes first, then Extra. Soup gets both, while `slice(1)` leaves Noodles with Extra
  // alone, at position 0 instead of 1.
  const options = [(await own('menu/option/create', size)).id, (await own('menu/option/create', extra)).id];
  await own('menu/item/create', { name: 'Soup', price: 9000, options });
  await own('menu/item/create', { name: 'Noodles', price: 8500, options: options.slice(1) });
  await own('menu/item/create', { name: 'Tea', price: 1000 });
  menu = await own('menu/item/list', {});

  printer = createServer(socket => socket.on('data', part => received.push(part)));
  await new Promise<void>(resolve => printer.listen(0, '127.0.0.1', resolve));
  const ip_address = `127.0.0.1:${(printer.address() as { port: number }).port}`;
  const fields = { ip_address, paper_size: 80, connection_method: 'LAN', auto_print_number_of_copy: 2 };
  const record = { id: 'printer', shop_id: business_id, kind: 'printer', position: 0, created_at: 0 };
  server.backend.db.put('shop_records', { ...record, fields: asJson(fields) });

  ann = await startClient(server, server.people.Ann);
  bo = await startClient(server, server.people.Bo);
  ann.run(({ ordering }) => ordering.registerOrderSocket());
});
afterAll(async () => {
  // A server's `close` calls back only when its connections have ended, so the shop's connections
  // to the printer go first; otherwise the wait below could hang.
  ann.app.ordering.PosPrinter.closeAllConnect();
  await Promise.all([ann.stop(), bo.stop()]);
  await new Promise(resolve => printer.close(resolve));
  await server.close();
});

/** Adds to the guest's cart. */
const choose = (nth: number, quantity: number, chosen: [option: number, item: number, quantity: number][] = []) =>
  bo.run(({ store, ordering }) => {
    const item = menu[nth]!;
    // Each triple holds positions, not ids: on Soup `[1, 0, 1]` is option 1, Extra, and its item
    // 0, Egg, taken once. The count is for the whole cart line, not for each dish.
    const selectedOptions = chosen.map(([option, choice, count]) => {
      const { id: option_id, items } = item.options[option]!;
      return { ...items[choice]!, option_id, quantity: count };
    });
    const choice = {
      menu: item,
      quantity,
      selectedOptions: ordering.sortOptions(selectedOptions),
      businessId: business_id,
    };
    store.dispatch(ordering.setMenuSelectorItem(choice));
  });

const cart = () => Object.values(bo.app.store.getState().order.menuSelected);

/**
 * Reads the cart at the moment of the call, so it belongs after `choose` and before an order is
 * created, which empties the cart. Fields in `more` replace the defaults.
 */
function request(more: object = {}) {
  const { makePreviewOrderRequest, mapMenuSizeToOrderMenuListRequest } = bo.app.ordering;
  const order_data = mapMenuSizeToOrderMenuListRequest(cart());
  return makePreviewOrderRequest('AT_STORE', { business_id, order_data, ...more });
}

test('a paid order reaches the shop, whose printer gets the whole ticket once for each copy', async () => {
  const pincode = '0'.repeat(64);
  await bo.run(({ authApi }) => authApi.pinCodeSetup({ pincode }));
  // Two Soups, both Large, with one Egg between them: 18,000 + 1,400 + 500. The Tea adds 1,000,
  // which makes 20,900 for three dishes.
  choose(0, 2, [
    [0, 1, 2],
    [1, 0, 1],
  ]);
  choose(2, 1);
  const paid = request({ parent_payment_method: 'TOVIK_PAY', card_id: 'card', pincode });
  const preview = await bo.run(({ ordering }) => ordering.needPreview(paid));
  expect(preview?.previewData).toMatchObject({
    total_dish: 3,
    total_price_for_benefit: 9000 * 2 + 700 * 2 + 500 + 1000,
  });

  const answer = await bo.run(({ ordering }) => ordering.actionCreateOrder({ request: paid }));
  expect(answer).toMatchObject({ order: { status: 'PAID', amount: 20_900 }, group_order: { is_staff: false } });
  expect(cart()).toEqual([]);
  const groupId = answer!.group_order!.id;
  const order_ids = [answer!.order!.id];

  // Nothing here fetches for Ann: the order has to come through her order socket. Until it does,
  // `orders[groupId]` is undefined and the callback throws, which `waitFor` takes as a reason to
  // try again.
  await vi.waitFor(() => {
    const { groupOrders, orders } = ann.app.store.getState().order;
    expect(groupOrders[groupId]).toMatchObject({ is_staff: true, status: 'IN_PROGRESS' });
    expect(orders[groupId]!.map(({ id }) => id)).toEqual(order_ids);
  });
  // The expected ticket is drawn from the back-end's own image. Its width, 80, has to match the
  // printer's `paper_size`, and another JPEG quality could give other dots.
  const { images } = await owner.call('order/print/auto/kitchen-image', { business_id, order_ids, quality: 40 });
  const ticket = toRaster(decode(Buffer.from(images[80][0].image, 'base64'), { useTArray: true, formatAsRGBA: true }));
  // TCP may cut the stream anywhere, so only the joined bytes are compared: two tickets, one after
  // the other, for the two copies in the printer's record.
  await vi.waitFor(() => expect(Buffer.concat(received)).toEqual(Buffer.concat([ticket, ticket])), { timeout: 20_000 });
});

test('the shop hears when it is called, and when an order is cancelled', async () => {
  choose(2, 1);
  const { group_order, order } = (await bo.run(({ ordering }) => ordering.actionCreateOrder({ request: request() })))!;
  await bo.run(({ orderApi }) => orderApi.callStaff({ group_order_id: group_order!.id }));
  await bo.run(({ orderApi }) => orderApi.orderCancel({ order_id: order!.id, reason: 'Rain' }));
  await vi.waitFor(() => {
    const state = ann.app.store.getState().order;
    // Both updates are checked on one state: the call has to survive the cancellation, and neither
    // may take the shop's name from the group order.
    expect(state.groupOrders[group_order!.id]).toMatchObject({ calling: 'STAFF', business: { name: 'Onda' } });
    expect(state.orders[group_order!.id]).toMatchObject([{ id: order!.id, status: 'CANCELLED' }]);
  });
});

test('a booking takes its time, and reaches the shop with the dishes', async () => {
  const table = await owner.call('business/owner/product/create', {
    business_id,
    name: 'Table 1',
    type: 'ALLOW_BOOKING',
  });
  const hours = { business_id, start_time: '09:00', end_time: '21:00', days_of_week: [0, 1, 2, 3, 4, 5, 6] };
  await owner.call('business/owner/setting/working-time/add', hours);
  // Two days on in UTC is still at least one day ahead in every time zone, and the hours above
  // cover each weekday, so the date never falls on a closed day.
  const arrival_date = new Date(Date.now() + 2 * 24 * 3_600_000).toISOString().slice(0, 10);
  const fetchFree = () =>
    bo.run(async ({ orderApi }) => {
      const { booking_times } = await orderApi.fetchBookingTableTimes({
        table_id: table.id,
        business_id,
        arrival_date,
      });
      return booking_times!.flatMap(({ time, can_book }) => (can_book ? time : []));
    });
  const [arrival_time] = await fetchFree();
  choose(2, 3);
  const answer = await bo.run(({ ordering }) =>
    ordering.actionCreateOrder({
      request: ordering.makePreviewOrderRequest('BOOKING', {
        business_id,
        order_data: ordering.mapMenuSizeToOrderMenuListRequest(cart()),
        table_id: table.id,
        arrival_date,
        arrival_time,
        number_of_adults: 2,
      }),
    }),
  );
  const groupId = answer!.group_order!.id;
  await vi.waitFor(() => {
    const { groupOrders, orders } = ann.app.store.getState().order;
    expect(groupOrders[groupId]).toMatchObject({ type: 'BOOKING', is_staff: true, table_data: { name: 'Table 1' } });
    expect(orders[groupId]).toMatchObject([{ amount: 3000, order_data: [{ name: 'Tea', quantity: 3 }] }]);
  });
  expect(await fetchFree()).not.toContain(arrival_time);
});

test('whatever is in the cart, it costs the same on the device and at the shop', async () => {
  const random = new Random(7);
  for (const currency of ['KRW', 'AUD', 'VND']) {
    await owner.call('business/owner/profile/update', { business_id, currency });
    for (let round = 0; round < 15; round += 1) {
      bo.run(({ store, ordering }) => store.dispatch(ordering.removeAllMenuSelected()));
      // Counts down to 0 inclusive, so a draw of 0 still adds one dish and a draw of 3 adds four.
      for (let i = random.below(4); i >= 0; i -= 1) {
        const [nth, quantity] = [random.below(3), 1 + random.below(3)];
        // Extra is option 1 on Soup and option 0 on Noodles. The draws for Tea are thrown away
        // below.
        const extras: [number, number, number][] = [0, 1].map(item => [
          nth === 0 ? 1 : 0,
          item,
          random.below(quantity + 1),
        ]);
        // Small and Large together make up the quantity, as Size is required: of 3 Soups with 1
        // Large, 2 are Small.
        const large = random.below(quantity + 1);
        const sizes: [number, number, number][] = [
          [0, 0, quantity - large],
          [0, 1, large],
        ];
        const chosen = [...(nth === 0 ? sizes : []), ...(nth < 2 ? extras : [])].filter(([, , count]) => count > 0);
        // The options may come in either order, which must not change the price.
        choose(nth, quantity, random.below(2) ? chosen : chosen.toReversed());
      }
      // A line's `price` already covers its quantity and options, so the lines are simply added.
      const total = cart().reduce((sum, { price }) => sum + price, 0);
      const preview = await bo.run(({ ordering }) => ordering.needPreview(request()));
      expect(preview?.previewData?.total_price_for_benefit).toBe(total);
    }
  }
});
