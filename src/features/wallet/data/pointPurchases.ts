import { RequestFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { PurchaseStore, PurchaseStoreOptions, StoreProduct, StorePurchase } from '@/core/platform/purchases/types';
import { latest } from '@/core/utils/generation';
import { isAndroid } from '@/core/utils/platformInfo';
import { ListProductIds } from '../constants/products';

interface PurchaseEvents extends Pick<PurchaseStoreOptions, 'account' | 'demonstrate'> {
  onProducts: (products: StoreProduct[]) => void;
  /** While the store's dialog is open, or a purchase that was just made is being credited. */
  onBusy: (isBusy: boolean) => void;
  /** The back-end has credited a purchase. `isLate`: it was made earlier, and had been left unfinished. */
  onCredited: (isLate: boolean) => void;
  /** Refused, or not answered. The store keeps the purchase for the next connection. */
  onNotCredited: (error: unknown, isLate: boolean) => void;
}

export interface PointPurchases {
  isConnected(): boolean;
  /** Asks for the products again, in case the device was offline before. Resolves to whether there are any. */
  findProducts(): Promise<boolean>;
  /** Resolves when the store's dialog has closed. Never rejects. */
  buy(productId: string): Promise<void>;
  close(): void;
}

/** Some back-ends refuse to credit a receipt again. Its points are there, so the purchase can be finished. */
const isCreditedAlready = (error: unknown) => error instanceof RequestFailure && error.code === 409;

async function verify({ record }: StorePurchase) {
  try {
    await socialApi.verifyWalletPayment({ payment_type: isAndroid() ? 'GOOGLE' : 'APPLE', data: record });
  } catch (error) {
    if (!isCreditedAlready(error)) throw error;
  }
}

/**
 * Buys packs of points. A purchase is finished in the store only after the back-end has credited it: until then the
 * store keeps it, so that it can be sent again after a lost answer or a killed app. One that is never credited is
 * refunded by the store.
 */
export function openPointPurchases(store: PurchaseStore, events: PurchaseEvents): PointPurchases {
  const isSignedIn = latest();
  let isConnected = false;
  let isClosed = false;
  /** Those that are being credited or have been: the store may deliver the same one twice. */
  const inHand = new Set<string>();

  let tasks = 0;
  async function whileBusy<Result>(task: () => Promise<Result>): Promise<Result> {
    tasks += 1;
    events.onBusy(true);
    try {
      return await task();
    } finally {
      tasks -= 1;
      if (tasks === 0) events.onBusy(false);
    }
  }

  /** Never rejects. */
  async function credit(purchase: StorePurchase, isLate: boolean) {
    const { token, isPaid, record } = purchase;
    if (!isPaid || !record.transactionReceipt || inHand.has(token)) return;
    inHand.add(token);
    try {
      await verify(purchase);
    } catch (error) {
      inHand.delete(token);
      if (isSignedIn()) events.onNotCredited(error, isLate);
      return;
    }
    // If this fails, the purchase is sent again at the next connection, and the back-end knows it by then.
    await connection.finish(purchase).catch(() => console.debug('CheckPurchase: credited, but not finished yet'));
    if (isSignedIn()) events.onCredited(isLate || isClosed);
  }

  async function creditUnfinished() {
    try {
      for (const purchase of await connection.unfinished()) await credit(purchase, true);
    } catch {
      console.debug('CheckPurchase: the store did not list its unfinished purchases');
    }
  }

  async function listProducts(): Promise<boolean> {
    try {
      const products = await connection.products(ListProductIds);
      isConnected = true;
      events.onProducts(products);
      return products.length > 0;
    } catch {
      console.debug('CheckPurchase: the store did not list its products');
      return false;
    }
  }

  async function onConnected(isConnectedNow: boolean) {
    isConnected = isConnectedNow;
    if (!isConnected) return;
    await listProducts();
    await creditUnfinished();
  }

  const connection = store.connect({
    account: events.account,
    demonstrate: events.demonstrate,
    onConnected: isConnectedNow => void onConnected(isConnectedNow),
    onPurchase: purchase => void whileBusy(() => credit(purchase, false)),
  });

  return {
    isConnected: () => isConnected,
    findProducts: () => whileBusy(listProducts),
    buy: productId =>
      whileBusy(async () => {
        try {
          await connection.buy(productId);
        } catch {
          console.debug('CheckPurchase: nothing was bought');
          // The store doesn't sell a pack again while an earlier purchase of it is unfinished.
          await creditUnfinished();
        }
      }),
    close() {
      isClosed = true;
      connection.close();
    },
  };
}
