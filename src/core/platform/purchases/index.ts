/*
 * Connects the app to the phone's store through `expo-iap`. What the store delivers by itself and
 * what `unfinished` lists both pass through `isOf` and `toStorePurchase` on their way to the
 * caller. A purchase started with `buy` arrives through `onPurchase`, not as the result of its
 * promise.
 */
import {
  endConnection,
  fetchProducts,
  finishTransaction,
  getAvailablePurchases,
  initConnection,
  purchaseUpdatedListener,
  requestPurchase,
  type Purchase,
} from 'expo-iap';
import type { PurchaseStore, StorePurchase } from './types';

/** The library's record lacks the receipt under the name that back-ends know. */
function toStorePurchase(purchase: Purchase): StorePurchase {
  // The token takes the receipt's place if `dataAndroid` is missing or empty.
  const receipt = 'dataAndroid' in purchase ? purchase.dataAndroid : undefined;
  const token = purchase.purchaseToken ?? '';
  return {
    token,
    isPaid: purchase.purchaseState === 'purchased',
    record: { ...purchase, transactionReceipt: receipt || token },
  };
}

/** A purchase without an account was made outside the app, with a code for example. */
const isOf = (account: string) => (purchase: Purchase) => {
  const buyer = 'obfuscatedAccountIdAndroid' in purchase ? purchase.obfuscatedAccountIdAndroid : undefined;
  return !buyer || buyer === account;
};

export const purchaseStore: PurchaseStore = {
  connect({ account, onConnected, onPurchase }) {
    let isOpen = true;
    // Registered before the connection opens, so that nothing delivered right afterwards is
    // missed.
    const updates = purchaseUpdatedListener(purchase => {
      if (isOf(account)(purchase)) onPurchase(toStorePurchase(purchase));
    });
    // The attempt may settle after `close`; `isOpen` then keeps `onConnected` from being called.
    initConnection().then(
      isConnected => isOpen && onConnected(isConnected),
      () => isOpen && onConnected(false),
    );

    return {
      async products(ids) {
        const found = await fetchProducts({ skus: [...ids], type: 'in-app' });
        return (found ?? []).map(({ id }) => ({ id }));
      },
      unfinished: async () => (await getAvailablePurchases()).filter(isOf(account)).map(toStorePurchase),
      finish: ({ record }) => finishTransaction({ purchase: record as unknown as Purchase, isConsumable: true }),
      async buy(productId) {
        // The store returns this account with the purchase, and `isOf` compares it there.
        const google = { skus: [productId], obfuscatedAccountId: account };
        await requestPurchase({ type: 'in-app', request: { google } });
      },
      close() {
        isOpen = false;
        updates.remove();
        endConnection().catch(() => {});
      },
    };
  },
};
