/*
 * Runs updateQr through the real business reducer and watchers, with just the network layer
 * replaced. Each test assigns a scanned text, waits for one of the two callbacks, and compares the
 * outcome with the recorded requests and toasts. The first table covers accepted links for each
 * kind of target, the second covers texts and slots that must be refused before a request goes
 * out.
 */
import { configureStore, Tuple } from '@reduxjs/toolkit';
import createSagaMiddleware from 'redux-saga';
import { beforeEach, expect, test, vi } from 'vitest';
import { registerStore } from '@/core/store/store';
import { runWatchers } from '@/core/store/watchers';
import { toastRef } from '@/core/utils/feedback';
import { businessReducer } from '@/features/shops/business/data/businessReducer';
import { businessWatchers } from '@/features/shops/business/data/workers/businessWatchers';
import { updateQr, type QrAssignment } from './updateQr';

/**
 * Vitest moves vi.mock above the imports, so the list its factory uses has to be created by
 * vi.hoisted.
 */
const sent = vi.hoisted((): unknown[][] => []);

// The proxy answers to whatever method name is asked for, and records that name with the request
// body.
vi.mock('@/core/network/services/laterRegistry', () => ({
  businessApis: new Proxy({}, { get: (_, call) => async (body: object) => (sent.push([call, body]), { id: 'shop' }) }),
}));

const saga = createSagaMiddleware();
// The store has to exist with the saga middleware in it before saga.run, which throws otherwise.
registerStore(configureStore({ reducer: { business: businessReducer }, middleware: () => new Tuple(saga) }) as never);
saga.run(runWatchers, businessWatchers);

const toasts: string[] = [];
toastRef.current = { show: ({ type }) => void toasts.push(type), hide() {} };
// Empties both arrays in place, because the mock and the toast stub hold on to these same arrays.
beforeEach(() => void (sent.length = toasts.length = 0));

const link = 'https://links.example/TABLE/7';
/**
 * Settles through the callbacks because updateQr itself returns nothing to wait for. An assignment
 * that calls neither would end in a timeout.
 */
const assign = (assignment: Partial<QrAssignment>) =>
  new Promise(resolve =>
    updateQr({
      businessId: 'shop',
      qrData: link,
      ...assignment,
      onSuccess: () => resolve('stored'),
      onFailure: () => resolve('refused'),
    }),
  );

const slots = ['a', 'b', 'c', 'd'];
const business_id = 'shop';

// The bodies for a menu item and a product have no business_id, although updateQr puts one into
// the action. Index 0 replaces 'a' and keeps the other three, and a product without slots gets the
// link in the first of four.
test.each([
  ['ADMIN_CHANGE_BUSINESS_QR', {}, 'updateBusiness', { business_id, dynamic_link: link }],
  ['ADMIN_CHANGE_QUEUE_QR', {}, 'updateBusiness', { business_id, queue_link: link }],
  ['ADMIN_CHANGE_BENEFIT_QR', {}, 'updateBenefitSetting', { business_id, benefit_link: link }],
  ['ADMIN_CHANGE_MENU_QR', { id: 'soup' }, 'updateMenuItem', { menu_item_id: 'soup', dynamic_link: link }],
  [
    'ADMIN_CHANGE_PRODUCT_QR',
    { id: 'hat', dynamic_links: slots, index: 0 },
    'updateProduct',
    { product_id: 'hat', dynamic_links: [link, 'b', 'c', 'd'] },
  ],
  [
    'ADMIN_CHANGE_PRODUCT_QR',
    { productId: 'hat' },
    'updateProduct',
    { product_id: 'hat', dynamic_links: [link, '', '', ''] },
  ],
] as const)('%s with %j', async (type, customData, call, body) => {
  // Looks at the last toast alone, whereas the refusals below compare the whole list.
  expect([await assign({ type, customData }), sent, toasts.at(-1)]).toEqual(['stored', [[call, body]], 'success']);
});

// The first two fail the web address check. The other two fail on the slot: four slots end at
// index 3, so 4 is out of range, and existing slots without an index leave open which one to
// replace.
test.each([
  ['a barcode', { type: 'ADMIN_CHANGE_BUSINESS_QR', qrData: '8801234567893' }],
  ['a script', { type: 'ADMIN_CHANGE_BENEFIT_QR', qrData: 'javascript:alert(1)' }],
  ['a fifth slot', { type: 'ADMIN_CHANGE_PRODUCT_QR', customData: { id: 'hat', dynamic_links: slots, index: 4 } }],
  ['no slot', { type: 'ADMIN_CHANGE_PRODUCT_QR', customData: { id: 'hat', dynamic_links: slots } }],
] as const)('%s is refused, and the person is told', async (_, assignment) => {
  expect([await assign(assignment), sent, toasts]).toEqual(['refused', [], ['error']]);
});
