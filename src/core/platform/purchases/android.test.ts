/*
 * Checks on the Android store, with `expo-iap` replaced by a mock, that purchases reach only the
 * account they belong to. The one test takes both ways in: the list from `unfinished` and the
 * listener that `connect` registers.
 */
import * as library from 'expo-iap';
import { expect, test, vi } from 'vitest';

vi.mock('expo-iap', () => ({
  initConnection: async () => true,
  purchaseUpdatedListener: vi.fn(() => ({ remove: () => {} })),
  getAvailablePurchases: vi.fn(),
}));

// Without the ending, tests get the browser's form.
const { purchaseStore } = await vi.importActual<typeof import('./index')>('./index.ts');

const purchase = (purchaseToken: string, obfuscatedAccountIdAndroid?: string) =>
  ({ purchaseToken, obfuscatedAccountIdAndroid, dataAndroid: '{}', purchaseState: 'purchased' }) as library.Purchase;

test('what somebody else has paid for on this phone isn’t credited to whoever is signed in now', async () => {
  const onPurchase = vi.fn();
  const ann = { account: 'ann', onConnected: () => {}, onPurchase, demonstrate: async () => true };
  const connection = purchaseStore.connect(ann);
  vi.mocked(library.getAvailablePurchases).mockResolvedValue([
    purchase('of Ann', 'ann'),
    purchase('of Bo', 'bo'),
    purchase('by a code'),
  ]);
  // The purchase by a code names no account, so it passes the filter; Bo's names another one and
  // is dropped.
  expect((await connection.unfinished()).map(({ token }) => token)).toEqual(['of Ann', 'by a code']);

  // Calling the listener that `connect` registered plays the store delivering a purchase unasked.
  const [deliver] = vi.mocked(library.purchaseUpdatedListener).mock.lastCall!;
  deliver(purchase('of Bo', 'bo'));
  expect(onPurchase).not.toHaveBeenCalled();
});
