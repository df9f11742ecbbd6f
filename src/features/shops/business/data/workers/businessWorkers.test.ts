/*
 * Runs the business watchers against a real Redux store and a back-end that answers only when a
 * test tells it to. A test dispatches an action, lets the worker run until its request lands in
 * `sent`, checks the body or answers it by hand, and then reads the result through `stored()`.
 * Because each answer is given by the test, late, lost and overtaking answers can be replayed in
 * an exact order. One store and one set of running watchers serve the whole run, so `beforeEach`
 * has to clear what the previous test left.
 */
import { combineReducers, configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import { RequestFailure } from '@/core/network/failure';
import { setUid } from '@/core/storage/signInKeys';
import { logout } from '@/core/store/personalData';
import { runWatchers } from '@/core/store/watchers';
import { progressDialogRef } from '@/core/utils/feedback';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { nextGeneration } from '@/core/utils/generation';
import { RoleType } from '../../constants/roles';
import * as actions from '../businessActions';
import { businessReducer } from '../businessReducer';
import { fetchBookingTimeSuccess, fetchBusinessDetailSuccess, getAllMemberManagerSuccess } from '../businessSlice';
import { businessWatchers } from './businessWatchers';

/**
 * One request that is held open. `answer` resolves its promise, so passing a rejected promise
 * makes the request fail; calling it a second time has no effect.
 */
interface Sent {
  call: string;
  body: Record<string, unknown>;
  answer: (data: unknown) => void;
}
/**
 * Vitest moves `vi.mock` above the imports, so arrays that the mock factories use must be hoisted
 * as well, or they would not exist yet when a factory runs.
 */
const { sent, uploads, screens } = vi.hoisted(() => ({
  sent: [] as Sent[],
  uploads: [] as string[][],
  screens: [] as string[],
}));

vi.mock('@/core/network/services/laterRegistry', () => {
  // The promise stays pending until the test calls `answer`, so a worker that waits for it goes no
  // further in the meantime.
  const ask = (call: string) => (body: Record<string, unknown>) =>
    new Promise(answer => void sent.push({ call, body, answer }));
  // Whatever method a worker reads from the API, the proxy returns a recorder for that name. Both
  // registries share it, so `sent` holds the requests of both in the order they were made.
  const api = new Proxy({}, { get: (_, call: string) => ask(call) });
  return { businessApis: api, orderApi: api };
});
vi.mock('@/core/network/services/registry', () => ({
  uploadApi: {
    // The name of a file decides its fate: `bad` fails the whole upload, `lost` is missing from
    // the result, which is then shorter than the input, and `new` comes back as `stored new`.
    // Names are recorded before the failure is thrown.
    async uploadFiles(files: { name: string }[]) {
      uploads.push(files.map(({ name }) => name));
      if (files.some(({ name }) => name === 'bad')) throw new Error('The upload has failed');
      const kept = files.filter(({ name }) => name !== 'lost');
      return kept.map(({ name }) => ({ url: `stored ${name}` }));
    },
  },
}));
vi.mock('@/core/navigation/navigation', () => ({ navigate: (name: string) => screens.push(name) }));

const saga = createSagaMiddleware();
const store = configureStore({
  reducer: combineReducers({ business: businessReducer }),
  // A tuple with just the saga middleware replaces the toolkit's defaults, including its checks
  // for serializable values. The actions here carry callbacks and would trip them.
  middleware: () => new Tuple(saga),
});
// A saga can be run only once its middleware is part of a store, so this has to follow
// `configureStore`.
saga.run(runWatchers, businessWatchers);
const stored = () => store.getState().business;

/**
 * A timer fires after all promise callbacks that are already queued, and those they queue in turn.
 * One wait therefore carries a worker through several steps, up to a request that nobody has
 * answered yet.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

beforeEach(() => {
  // Starting a new generation comes first, so that a worker still waiting from the previous test
  // belongs to an old one; the sign-out test below shows that such a worker sends nothing more.
  nextGeneration();
  store.dispatch(logout({}));
  // Setting the length empties the very arrays that the mocks hold.
  sent.length = uploads.length = screens.length = 0;
  setUid('me');
});

// --- Pictures and files ---

const [A, B, C] = ['a', 'b', 'c'].map(id => ({ id, url: `${id}.jpg` })) as [object, object, object];
/**
 * A picked file has a name but no `url`. The upload mock turns it into `storedFresh`.
 */
const fresh = { name: 'new' };
const storedFresh = { url: 'stored new' };
const business_id = 'shop';

// Each row gives an action and the exact body it must send. The sent list replaces the stored one,
// so a missing key and an empty list differ: without `images` the pictures stay, with `images: []`
// they all go. In the first row, stored A, B, C and selected C, new, A give C, `stored new`, A: B
// is dropped, the order is that of the selection, and the avatar is C's `c.jpg`.
test.each([
  [
    'a product keeps the order of its form, and its first picture is its avatar',
    actions.updateProduct({ product: { product_id: 'p', images: [A, B, C], imagesSelected: [C, fresh, A] } }),
    { product_id: 'p', images: [C, storedFresh, A], avatar: 'c.jpg' },
  ],
  [
    'a product that is only linked anew keeps its pictures',
    actions.updateProduct({ product: { product_id: 'p', dynamic_links: ['x'] }, ignoreHandleImage: true }),
    { product_id: 'p', dynamic_links: ['x'] },
  ],
  [
    'a menu item without pictures gets its first one',
    actions.updateMenuItem({ request: { menu_item_id: 'm', avatar: '', images: [], imagesSelected: [fresh] } }),
    { menu_item_id: 'm', images: [storedFresh], avatar: 'stored new' },
  ],
  [
    'a menu item loses the pictures that its form has removed',
    actions.updateMenuItem({ request: { menu_item_id: 'm', avatar: '', images: [A, B, C], imagesSelected: [B] } }),
    { menu_item_id: 'm', images: [B], avatar: 'b.jpg' },
  ],
  [
    'a menu item keeps pictures whose records have no id',
    actions.updateMenuItem({ request: { menu_item_id: 'm', images: [A, storedFresh], imagesSelected: [storedFresh] } }),
    { menu_item_id: 'm', images: [storedFresh] },
  ],
  [
    'a business’s documents may begin with a stored one and end with a new one, or the other way round',
    actions.updateBusiness({ request: { business_id, tax_code_file: [A, fresh], attachment_files: [fresh, B] } }),
    { business_id, tax_code_file: [A, storedFresh], attachment_files: [storedFresh, B] },
  ],
  [
    'a business loses all pictures if none is selected',
    actions.updateBusiness({ request: { business_id, images: [A], imagesSelected: [] } }),
    { business_id, images: [] },
  ],
  [
    'a business keeps its pictures if none were asked for',
    actions.updateBusiness({ request: { business_id, images: [A] } }),
    { business_id },
  ],
  [
    'the last attachment can be removed',
    actions.updateFileBusiness({ businessId: business_id, filesAttach: [], images: [A] }),
    { business_id, attachment_files: [] },
  ],
  [
    'a file that a browser has picked is new, though its address doesn’t look local',
    actions.updateFileBusiness({ businessId: business_id, filesAttach: [A, { ...fresh, uri: 'blob:x' }], images: [A] }),
    { business_id, attachment_files: [A, storedFresh] },
  ],
  [
    'an event keeps its pictures if its form didn’t know them',
    actions.updateEvent({ request: { business_id, event_id: 'e', imagesSelected: [fresh] } }),
    { business_id, event_id: 'e' },
  ],
])('%s', async (_, action, body) => {
  store.dispatch(action);
  // Uploads put extra asynchronous steps before the request, so this polls until it has been sent.
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(sent[0]!.body).toEqual(body);
});

test('a copied menu item gets pictures of its own: those of the original go with it', async () => {
  // This has the `id` and `url` of a stored picture as well as the `name` and `uri` of a file.
  // When an item is created the file counts: the body must hold `stored copied`, not `a.jpg`.
  const copied = { ...A, name: 'copied', uri: 'https://a.example/a.jpg' };
  store.dispatch(actions.createMenuItem({ request: { business_id, imagesSelected: [copied, fresh] } }));
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  // Creating takes two requests. The item itself goes out as `sent[1]`, after the first has been
  // answered with an empty list.
  sent[0]!.answer([]);
  await settled();
  expect(sent[1]!.body.images).toEqual([{ url: 'stored copied' }, storedFresh]);
});

const bad = { name: 'bad' };
test.each([
  actions.createProduct({ product: { business_id, imagesSelected: [bad] } }),
  actions.updateProduct({ product: { product_id: 'p', images: [A], imagesSelected: [bad, A] } }),
  actions.updateMenuItem({ request: { menu_item_id: 'm', images: [A], imagesSelected: [bad] } }),
  actions.updateBusiness({ request: { business_id, attachment_files: [A, bad] } }),
  actions.createAnnouncement({ request: { images: [bad] } }),
])('$type sends nothing if an upload fails: the list would replace the stored pictures', async action => {
  // The callback is added to the finished action, and the promise resolves with whatever
  // `onFailure` receives. If the worker never reported the failure, the test would time out.
  const error = await new Promise(onFailure =>
    store.dispatch({ ...action, payload: { ...action.payload, callback: { onFailure } } }),
  );
  expect(error).toEqual(new Error('The upload has failed'));
  // For the new product this also shows the order of steps: the upload comes before the product
  // list is requested, since that request would be recorded here too.
  expect(sent).toEqual([]);
});

test('a file that the upload has lost isn’t passed over', async () => {
  const onFailure = vi.fn();
  // Two files go in and one record comes back. Without a comparison of the two, the business would
  // be created with one attachment fewer and nobody would be told.
  const attachment_files = [fresh, { name: 'lost' }];
  store.dispatch(actions.createBusiness({ request: { attachment_files }, callback: { onFailure } }));
  await settled();
  expect(onFailure).toHaveBeenCalledTimes(1);
  expect(sent).toEqual([]);
});

test('a picked avatar is uploaded in its cropped form, under its own name', async () => {
  // The name is the last part of `uri`, `cat.jpg`; taken from `cropUri` it would be `cropped.jpg`.
  const avatarLocal = { uri: 'file:///photos/cat.jpg', cropUri: 'file:///cropped.jpg', type: 'image/jpeg' };
  store.dispatch(actions.updateBusiness({ request: { business_id, avatarLocal } }));
  await vi.waitFor(() => expect(sent).toHaveLength(1));
  expect(uploads).toEqual([['cat.jpg']]);
  expect(sent[0]!.body).toEqual({ business_id, avatar: getPhotoUrl('stored cat.jpg') });
});

// --- Several requests at a time ---

test('businesses that are asked for at once all arrive; of one business only the newest answer counts', async () => {
  const told: string[] = [];
  for (const businessId of ['a', 'b', 'a']) {
    const onSuccess = () => void told.push(businessId);
    store.dispatch(actions.getBusinessDetail({ businessId, callback: { onSuccess } }));
  }
  await settled();
  // Answers 0, 1 and 2 belong to a, b and a. Answer 0 is outdated by the third request, so it is
  // neither stored nor reported, which leaves b before a in both checks.
  sent.forEach(({ body, answer }, i) => answer({ id: body.business_id, name: `answer ${i}` }));
  await settled();
  expect(told).toEqual(['b', 'a']);
  expect(Object.values(stored().business).map(({ name }) => name)).toEqual(['answer 1', 'answer 2']);
});

test('the overlay of a fetch that a silent one replaces doesn’t lock the app for good', async () => {
  let isCovered = false;
  progressDialogRef.current = { show: () => void (isCovered = true), hide: () => void (isCovered = false) };
  store.dispatch(actions.getBusinessDetail({ businessId: business_id, hasOverlay: true }));
  expect(isCovered).toBe(true);
  store.dispatch(actions.getBusinessDetail({ businessId: business_id }));
  // Neither request has been answered at this point, so the overlay must go because the first
  // fetch was replaced, not because it finished.
  await settled();
  expect(isCovered).toBe(false);
});

test('the booked, loyal and restricted customers load side by side', async () => {
  const told = vi.fn();
  // Action and business are the same in all three requests; only `screen_type` tells them apart.
  // If it were ignored when deciding what is outdated, just the last answer would count.
  for (const screen_type of ['NORMAL', 'RANK', 'RESTRICTED']) {
    const request = { business_id, page_number: 1, screen_type };
    store.dispatch(actions.fetchBookedCustomer({ request, callback: { onSuccess: told } }));
  }
  await settled();
  for (const { answer } of sent) answer({ customers: [{ user: { id: 'bo' } }] });
  await settled();
  expect(told).toHaveBeenCalledTimes(3);
  expect([stored().bookedCustomer, stored().loyalCustomer, stored().limitedCustomer]).toEqual([
    { shop: { customers: [{ user: { id: 'bo' } }] } },
    { shop: [{ user: { id: 'bo' } }] },
    { shop: [{ user: { id: 'bo' } }] },
  ]);
});

test.each([
  ['new', actions.createProduct],
  ['copied', actions.duplicateProduct],
])('a %s product is created once, though the answer to the first try was lost', async (_, action) => {
  // This product has the same name but existed before. A retry that searched by name alone could
  // take it for the one just created.
  const products = [{ id: 'namesake', name: 'Room' }];
  const calls: string[] = [];
  let isOffline = false;
  const answers: Record<string, (body: object) => unknown> = {
    fetchBusinessProductList: () => ({ products: [...products] }),
    // The product is added before the connection drops, so the back-end has it although the worker
    // sees a failure.
    createProduct() {
      products.push({ id: 'created', name: 'Room' });
      isOffline = true;
    },
    updateProduct: ({ product_id: id, ...fields }: { product_id?: string }) => ({ id, ...fields }),
  };
  const press = async (description: string) => {
    isOffline = false;
    const told = vi.fn();
    const callback = { onSuccess: () => told('created'), onFailure: () => told('failed') };
    store.dispatch(action({ product: { business_id, name: 'Room', description }, callback }));
    await settled();
    // Answering one request may lead to the next, so the loop waits after each answer and ends
    // when the worker has sent nothing further.
    for (let next = sent.shift(); next; next = sent.shift()) {
      calls.push(next.call);
      // This must run before `isOffline` is read: `createProduct` sets the flag, and its own
      // answer has to be the first one lost.
      const data = answers[next.call]!(next.body);
      next.answer(isOffline ? Promise.reject(new RequestFailure('offline')) : data);
      await settled();
    }
    return told.mock.calls.flat();
  };
  expect(await press('Small')).toEqual(['failed']);
  // The second press finds the product `created` and updates it instead of creating another, so
  // the new description `Large` still arrives.
  expect(await press('Large')).toEqual(['created']);
  expect(calls.filter(call => call === 'createProduct')).toHaveLength(1);
  expect(stored().productList.shop!.products).toMatchObject([{ id: 'created', description: 'Large' }]);
});

test('what somebody was about to create when they signed out isn’t sent as the next person', async () => {
  store.dispatch(actions.createProduct({ product: { business_id, name: 'Room' } }));
  await settled();
  // The person changes while the list is still being fetched. Its answer would normally be
  // followed by `createProduct`.
  nextGeneration();
  sent[0]!.answer({ products: [] });
  await settled();
  expect(sent.map(({ call }) => call)).toEqual(['fetchBusinessProductList']);
});

test('what is created at the same time is all kept, and so is what is deleted', async () => {
  for (const name of ['Soups', 'Mains']) store.dispatch(actions.createGroupMenu({ request: { business_id, name } }));
  await settled();
  for (const { answer } of sent) answer({ category: [] });
  await settled();
  // The first two requests are the look-ups answered above; the two that create the groups follow
  // them.
  for (const { body, answer } of sent.slice(2)) answer({ id: body.name });
  await settled();
  expect(Object.keys(stored().groupMenu)).toEqual(['Soups', 'Mains']);

  store.dispatch(
    fetchBookingTimeSuccess({
      businessId: business_id,
      response: [{ booking_time: '12:00' }, { booking_time: '18:00' }],
    }),
  );
  for (const time of ['12:00', '18:00']) {
    store.dispatch(actions.deleteBookingTime({ request: { business_id, booking_times: [time] } }));
  }
  await settled();
  // `sent` still contains the four requests for the groups. They are already resolved, so
  // answering them again does nothing.
  for (const { answer } of sent) answer({});
  await settled();
  // Each deletion has to remove its time from the list as it is when the answer arrives. Working
  // from a copy taken at the start, the second would bring 12:00 back.
  expect(stored().bookingTimeList.shop).toEqual([]);
});

test('a slow search doesn’t replace the products of a newer one', async () => {
  for (const keyword of ['a', 'ab']) {
    store.dispatch(actions.fetchBusinessProductList({ businessId: business_id, keyword }));
  }
  await settled();
  sent[1]!.answer({ products: [{ id: 'found for ab' }] });
  // The older search is answered last, so storing answers simply as they arrive would leave `found
  // for a` on the screen.
  sent[0]!.answer({ products: [{ id: 'found for a' }] });
  await settled();
  expect(stored().productList.shop!.products).toEqual([{ id: 'found for ab' }]);
});

test.each([
  [
    'a page of vouchers that comes after a refresh isn’t added to the new list',
    (page_number: number) => actions.fetchListVoucher({ business_id, status: 'active', page_number }),
    (id: string) => ({ vouchers: [{ id }] }),
    () => stored().voucherListActive.shop,
  ],
  [
    'the bookings of the business that was left don’t replace those of the next',
    (page_number: number) =>
      actions.fetchAdminBookingList({ request: { business_id: `shop ${page_number}`, page_number: 1 } }),
    (id: string) => ({ bookings: [{ id }] }),
    () => stored().adminBookingList,
  ],
])('%s', async (_, fetchPage, answer, list) => {
  // The number is a page in the first row and part of the business id in the second. Either way
  // the request for 2 is the older one and gets its answer last; accepted, it would add to the
  // vouchers or replace the bookings.
  store.dispatch(fetchPage(2));
  store.dispatch(fetchPage(1));
  await settled();
  sent[1]!.answer(answer('wanted'));
  await settled();
  sent[0]!.answer(answer('late'));
  await settled();
  expect(list()).toEqual([{ id: 'wanted' }]);
});

test('the menu of the business that was left doesn’t mix with that of the next', async () => {
  for (const shop of ['old', 'next']) {
    store.dispatch(actions.fetchMenuItemCategory({ request: { business_id: shop } }));
  }
  store.dispatch(actions.fetchMenuItemDetail({ request: { menu_item_id: 'late' }, businessId: 'old' }));
  await settled();
  // Answers go from newest to oldest: first the detail of the old business, then the next menu,
  // then the old menu. The old business's data thus arrives both before and after the menu that
  // should remain.
  for (const { call, body, answer } of sent.toReversed()) {
    answer(call === 'fetchMenuItemCategory' ? { all: [{ id: `soup of ${body.business_id}` }] } : { id: 'late' });
    await settled();
  }
  expect(Object.keys(stored().menu)).toEqual(['soup of next']);
});

test('an action without its request fails, and the next one works', async () => {
  const onFailure = vi.fn();
  // The cast lets an incomplete action past the type checker. Reading the missing request throws
  // inside the worker.
  store.dispatch(actions.fetchProductSelectorForId({ callback: { onFailure } } as never));
  store.dispatch(actions.fetchBillStatisticReward({ request: {}, callback: { onFailure } }));
  await settled();
  // Two actions share this callback and one call is expected, so one of them ends without a
  // request and without a report.
  expect(onFailure).toHaveBeenCalledTimes(1);
  expect(sent).toEqual([]);
  // The same action type is sent again, because an error that escaped from the worker could have
  // ended its watcher for good.
  store.dispatch(actions.fetchProductSelectorForId({ request: { event_id: 'e' } }));
  await settled();
  expect(sent).toHaveLength(1);
});

// --- The person's own place in a business ---

const givenMember = (role: RoleType) => {
  store.dispatch(fetchBusinessDetailSuccess({ id: business_id, role }));
  store.dispatch(getAllMemberManagerSuccess({ business_id, response: { members: [{ member_id: 'me', role }] } }));
};

// A known role that was asked for wins over the answer: ADMIN stays although the answer says
// STAFF. For `waiter` the role in the answer is used, STAFF. With neither, the present role,
// OWNER, remains.
test.each([
  ['a known role', RoleType.ADMIN, { role: RoleType.STAFF }, RoleType.ADMIN],
  ['a role that the owner has made', 'waiter', { role: RoleType.STAFF }, RoleType.STAFF],
  ['only whether somebody works', undefined, {}, RoleType.OWNER],
])('the owner who changes %s for themself keeps a role', async (_, business_role_id, answer, expected) => {
  givenMember(RoleType.OWNER);
  store.dispatch(actions.updateBusinessMember({ business_id, member_id: 'me', is_working: true, business_role_id }));
  await settled();
  sent[0]!.answer({ member_id: 'me', ...answer });
  await settled();
  expect(stored().business.shop!.role).toBe(expected);
});

test('somebody who leaves a business is shown the main screen, and no longer manages it', async () => {
  givenMember(RoleType.ADMIN);
  store.dispatch(actions.deleteBusinessMember({ business_id, members: ['me'] }));
  await settled();
  sent[0]!.answer({ removed_members: ['me'] });
  await settled();
  expect(screens).toEqual(['MainScreen']);
  // The business itself stays in the store; what goes is the membership, the entry in the person's
  // own list and the role.
  expect([stored().members.shop, stored().myBusinessList, stored().business.shop!.role]).toEqual([[], [], undefined]);
});
