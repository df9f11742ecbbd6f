/** The phone's purchase store. */
import type { Fake } from '../border';

interface Request {
  skus: string[];
  obfuscatedAccountId: string;
}

export const purchases: Fake = app => ({
  expo: {
    ExpoIap: {
      initConnection: async () => true,
      endConnection: async () => true,
      fetchProducts: async (_type: string, ids: string[]) => ids.map(id => ({ id, platform: 'android' })),
      getAvailableItems: async () => [...app.android.purchases.values()],
      async requestPurchase({ skus: [productId = ''], obfuscatedAccountId }: Request) {
        const answer = await app.android.ask(`Buy ${productId}`, ['Buy', 'Cancel']);
        if (answer === 'Cancel') throw new Error('user-cancelled');
        const token = crypto.randomUUID();
        const purchase = {
          id: token,
          productId,
          purchaseToken: token,
          dataAndroid: JSON.stringify({ purchaseToken: token, productId }),
          obfuscatedAccountIdAndroid: obfuscatedAccountId,
          purchaseState: 'purchased',
          store: 'google',
          quantity: 1,
          isAutoRenewing: false,
          transactionDate: Date.now(),
        };
        app.android.purchases.set(token, purchase);
        app.emitFrom('ExpoIap', 'purchase-updated', purchase);
        return [purchase];
      },
      consumePurchaseAndroid: async (token: string) => void app.android.purchases.delete(token),
    },
  },
});
