/*
 * Runs openPointPurchases against a fake store and a stubbed back-end call, and checks when a
 * purchase is verified, finished and reported. Each test opens its own store, fires the store's
 * callbacks by hand through options, waits with settle where crediting runs in the background, and
 * then counts calls.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import type { PurchaseStoreOptions, StorePurchase } from '@/core/platform/purchases/types';
import { openPointPurchases } from './pointPurchases';

const purchase = (token: string, isPaid = true): StorePurchase => ({
  token,
  isPaid,
  record: { transactionReceipt: `receipt of ${token}` },
});

const verify = vi.spyOn(socialApi, 'verifyWalletPayment');
// The reset also drops recorded calls and one-time results of the test before, and the stub then
// answers with success again.
beforeEach(() => {
  verify.mockReset().mockResolvedValue(null as never);
});

/** A store that is connected at once, with these purchases left unfinished. */
async function open(...unfinished: StorePurchase[]) {
  const finish = vi.fn(async () => {});
  const products = vi.fn(async () => [{ id: 'pack' }]);
  // Filled by connect, which openPointPurchases calls synchronously, so it is set by the time open
  // returns it.
  let options!: PurchaseStoreOptions;
  const connect = (given: PurchaseStoreOptions) => {
    options = given;
    return { products, finish, unfinished: async () => unfinished, buy: async () => {}, close: () => {} };
  };
  const events = { onProducts: vi.fn(), onBusy: vi.fn(), onCredited: vi.fn(), onNotCredited: vi.fn() };
  const purchases = openPointPurchases({ connect }, { account: 'ann', demonstrate: async () => true, ...events });
  return { ...events, purchases, options, finish, products };
}
/**
 * A timer fires after the pending promise callbacks, so a chain of promises that are already
 * resolved has run to its end by then.
 */
const settle = () => new Promise(resolve => setTimeout(resolve));

test('a payment that is still under way is neither credited nor finished, until it is paid', async () => {
  const { options, finish, onCredited } = await open(purchase('cash', false));
  options.onConnected(true);
  await settle();
  expect([verify.mock.calls.length, finish.mock.calls.length]).toEqual([0, 0]);

  // The unpaid listing was skipped before its token was noted as in hand. Otherwise this paid
  // delivery of the same token would be dropped as a duplicate.
  options.onPurchase(purchase('cash'));
  await settle();
  expect(finish).toHaveBeenCalledOnce();
  expect(onCredited).toHaveBeenCalledOnce();
});

test('a purchase that is delivered and listed at once is credited and told once', async () => {
  const { options, onCredited } = await open(purchase('pack'));
  // Crediting notes the token synchronously, before onConnected gets as far as reading the
  // unfinished list, so the listed copy is ignored.
  options.onPurchase(purchase('pack'));
  options.onConnected(true);
  await settle();
  expect(verify).toHaveBeenCalledOnce();
  expect(onCredited).toHaveBeenCalledOnce();
});

test('after a failure the same purchase is sent again, and left alone until then', async () => {
  const { options, purchases, finish, onCredited, onNotCredited } = await open(purchase('pack'));
  // The failure takes the token out of hand again, which is what lets the second delivery through.
  verify.mockRejectedValueOnce(new Error('no answer'));
  options.onPurchase(purchase('pack'));
  await settle();
  expect([onNotCredited.mock.calls.length, finish.mock.calls.length]).toEqual([1, 0]);

  options.onPurchase(purchase('pack'));
  // Closing comes while the second verification is still pending. The purchase was delivered as a
  // fresh one, but isClosed is read only after finishing, so it is reported as late.
  purchases.close();
  await settle();
  expect(finish).toHaveBeenCalledOnce();
  // The person has left the packs, so nothing must take them back a screen.
  expect(onCredited).toHaveBeenCalledExactlyOnceWith(true);
});

test('packs that could not be listed offline are found by the next look', async () => {
  const { options, products, purchases, onProducts } = await open();
  products.mockRejectedValueOnce(new Error('offline'));
  // A failed connection returns before listing, so the one-time rejection is left for the first
  // findProducts. The second one succeeds, and a successful listing itself sets isConnected.
  options.onConnected(false);
  expect(await purchases.findProducts()).toBe(false);
  expect(await purchases.findProducts()).toBe(true);
  expect(purchases.isConnected()).toBe(true);
  expect(onProducts).toHaveBeenCalledWith([{ id: 'pack' }]);
});
