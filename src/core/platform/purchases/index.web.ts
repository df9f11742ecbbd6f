/*
 * Plays the store in a browser by asking the local back-end for each step. `buy` looks the product
 * up, lets `demonstrate` take the place of the store's dialog, and only then orders and passes the
 * purchase to `onPurchase`. Here the back-end is told the account, instead of the results being
 * filtered.
 */
import { askLocalBackEnd } from '../endpoints/askLocalBackEnd';
import type { PurchaseStore, StorePurchase } from './types';

type Receipt = StorePurchase['record'];

const ask = <Answer>(step: string, body: object) => askLocalBackEnd<Answer>(`store/${step}`, body);

const toStorePurchase = (record: Receipt): StorePurchase => ({
  token: record.transactionReceipt,
  isPaid: true,
  record,
});

/** Any other back-end doesn't know these addresses, so the store is never connected there. */
export const purchaseStore: PurchaseStore = {
  connect({ account, onConnected, onPurchase, demonstrate }) {
    let isOpen = true;
    const onSale = (ids: readonly string[]) =>
      ask<{ products: { id: string; price: string }[] }>('products', { ids }).then(({ products }) => products);
    // Asking for no products at all is the connection test: any answer means connected, a failure
    // means not.
    onSale([]).then(
      () => isOpen && onConnected(true),
      () => isOpen && onConnected(false),
    );

    return {
      products: onSale,
      unfinished: async () =>
        (await ask<{ purchases: Receipt[] }>('unfinished', { account })).purchases.map(toStorePurchase),
      finish: async ({ token }) => void (await ask('finish', { receipt: token })),
      async buy(productId) {
        const [product] = await onSale([productId]);
        if (!product || !(await demonstrate(product))) throw new Error('Nothing was bought');
        const purchase = await ask<Receipt>('buy', { account, product_id: productId });
        // After a `close` during the request, `buy` still resolves but reports no purchase.
        if (isOpen) onPurchase(toStorePurchase(purchase));
      },
      close() {
        isOpen = false;
      },
    };
  },
};
