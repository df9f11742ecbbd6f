/*
 * Checks, by calls to a running server, what customers can do with a shop: review a visit, save
 * vouchers, enter a friend's code, page through lists and search nearby. The server and three
 * signed-in people are made once while the module loads, and the tests share them, so records left
 * by one test are still there for the next. Requests go through the devices, except for one row
 * that a test puts into the database itself. At the end the crew is closed before the server.
 */
import { afterAll, expect, test } from 'vitest';
import { startServer } from '../start';
import { Crew, type Device } from './device';

const server = await startServer({ quiet: true });
const crew = new Crew(server);
const [owner, other, guest] = [
  await crew.listening('minji'),
  await crew.listening('seojun'),
  await crew.listening('emma'),
];
afterAll(async () => {
  crew.close();
  await server.close();
});

const business_id = 'shop-onda';
/**
 * Matches on the code alone, so the tests don't depend on the wording of an error.
 */
const refused = (code: number) => expect.objectContaining({ code });
const own = (path: string, body: object) => owner.call(`business/owner/${path}`, { business_id, ...body });
const reviewsOf = async () =>
  (await guest.call('business/client/review/business-review-list', { business_id })).reviews;

/**
 * Shared by the tests: each booking moves it on by three hours, so the first is for 13:00 and the
 * second for 16:00, and the two don't compete for the same table.
 */
let hour = 10;
async function booked(who: Device) {
  const { products } = await guest.call('business/client/product/list', { business_id });
  const wish = { product_id: products[0].id, arrival_date: '2999-02-01', arrival_time: `${(hour += 3)}:00` };
  return (await who.call('business/client/booking/create', wish)).id as string;
}

test('a visit is reviewed by who was there, and once, however often the answer is lost', async () => {
  const before = (await reviewsOf()).length;
  const booking_id = await booked(guest);
  const write = (message: string, who = guest) =>
    who.call('business/client/review/create', { booking_id, star_number: 4, message });
  // Until the shop confirms the booking, its own guest gets 400. After that, somebody who didn't
  // make the booking gets 404, as if it didn't exist.
  await expect(write('Never been there')).rejects.toEqual(refused(400));
  await own('booking/confirm', { booking_id });
  await expect(write('Me too', other)).rejects.toEqual(refused(404));

  const { review_id } = await write('Nice');
  // A second review for the same booking replaces the text under the same id, which is why the
  // list grows by one and not by two.
  expect(await write('Nice, and warm')).toMatchObject({ review_id, booking: booking_id });
  const reviews = await reviewsOf();
  expect(reviews).toHaveLength(before + 1);
  expect(reviews[0]).toMatchObject({ id: review_id, message: 'Nice, and warm' });

  const change = { review_id, star_number: 1, message: 'Bad' };
  await expect(other.call('business/client/review/update', change)).rejects.toEqual(refused(403));
  await expect(other.call('business/client/review/delete', change)).rejects.toEqual(refused(403));
  // Looping over a string runs the body once per character, so the like is sent five times here
  // and must still count as 1.
  for (const _ of 'twice') await other.call('business/client/review/v2/like', { review_id });
  expect((await reviewsOf())[0]).toMatchObject({ message: 'Nice, and warm', like_data: { like: 1 } });
});

test('a voucher takes its points once, and none when it has run out or the points are too few', async () => {
  const make = (name: string, more: object) => own('voucher/create', { name, discount_code: name, point: 30, ...more });
  const [good, over] = [await make('GOOD', {}), await make('OVER', { end_time: '2020-01-01T00:00:00Z' })];
  const save = (voucher_id: string) => guest.call('profile/favorite/voucher/save', { voucher_id });
  // The guest has no points yet, which gives 412. The expired voucher is tried later, when 50
  // points would cover its price of 30, so its 400 can't come from a lack of points.
  await expect(save(good.id)).rejects.toEqual(refused(412));

  const booking_id = await booked(guest);
  await own('booking/reward', { booking_id, points: 50 });
  await expect(save(over.id)).rejects.toEqual(refused(400));
  for (const _ of 'twice') await save(good.id);
  const { histories, total_points } = await guest.call('profile/user-point/histories', { business_id });
  // 50 points earned less 30 for the voucher leaves 20, with one entry for the reward and one for
  // the price, although the save was repeated.
  expect([total_points, histories.length]).toEqual([20, 2]);
  expect((await other.call('profile/user-point/histories', { business_id })).total_points).toBe(0);
  expect((await other.call('profile/favorite/saved-voucher/list', {})).total).toBe(0);
});

test('a friend’s code counts once, and the same one again is no mistake', async () => {
  const [first, second] = await Promise.all(
    [owner, other].map(async who => (await who.call('profile/account/refer-info')).refer_code),
  );
  const enter = (refer_code: string) => guest.call('profile/account/refer', { refer_code });
  for (const _ of 'twice') await enter(first);
  // Once a code has counted, a different one is refused. The next line shows that one's own code
  // is refused too.
  await expect(enter(second)).rejects.toEqual(refused(400));
  await expect(other.call('profile/account/refer', { refer_code: second })).rejects.toEqual(refused(400));
});

test('every list comes in pages, each record once', async () => {
  const { vouchers } = await guest.call('business/client/profile/detail', { business_id });
  const { stamps } = await own('stamp/list', {});
  const tick = { stamp_id: stamps[0].id, person_id: guest.uid, ticks: 1, at: 1 };
  // Gives the guest a stamp tick without going through the shop, so that the two stamp lists below
  // have something to page through.
  server.backend.db.put('stamp_ticks', tick, 'stamp_id, person_id');

  for (const [path, list, body] of [
    ['business/client/voucher/order-voucher-list', 'vouchers', { business_id }],
    ['business/client/product/voucher-product-list', 'products', { voucher_id: vouchers[0].id }],
    ['business/client/review/business-review-list', 'reviews', { business_id }],
    ['business/client/product/home-list', 'products', {}],
    ['profile/stamp/stamp-tick-businesses', 'businesses', {}],
    ['profile/stamp/business-stamp-history', 'stamps', { business_id }],
  ] as const) {
    const ids = async (page: object): Promise<string[]> =>
      (await guest.call(path, { ...body, ...page }))[list].map(({ id }: { id: string }) => id);
    const [all, found] = [await ids({ page_count: 99 }), [] as string[]];
    // Reads one record per page and goes one page past the end: with three records it asks for
    // pages 1 to 4, and the fourth has to add nothing.
    for (let page_number = 1; page_number <= all.length + 1; page_number++) {
      found.push(...(await ids({ page_count: 1, page_number })));
    }
    // Two empty lists would be equal as well, so an empty one must fail here; the path in the
    // message tells which list it was.
    expect(all, path).not.toEqual([]);
    expect(found, path).toEqual(all);
  }
});

test('the shops around are those that the person looks for', async () => {
  const near = async (wish: object): Promise<{ name: string; business_areas: string[] }[]> =>
    guest.call('social/map/search/near-by-business', { latitude: 37.5, longitude: 127, distance: 20_000, ...wish });
  const [shop] = await near({});
  // The keyword is sent in capitals to show that case doesn't matter. Comparing sets of names
  // allows for several shops with the same name.
  expect(new Set((await near({ keyword: shop!.name.toUpperCase() })).map(({ name }) => name))).toEqual(
    new Set([shop!.name]),
  );
  const [business_area] = shop!.business_areas;
  const ofArea = await near({ business_area });
  // `every` is true for an empty array, so the next check means something only if shops were
  // found. The last one makes sure that the area really narrowed the search.
  expect(ofArea.length).toBeGreaterThan(0);
  expect(ofArea.every(({ business_areas }) => business_areas.includes(business_area!))).toBe(true);
  expect(ofArea.length).toBeLessThan((await near({})).length);
});
