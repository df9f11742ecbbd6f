export interface StoreProduct {
  id: string;
}

/** A purchase that the app has yet to finish. */
export interface StorePurchase {
  /** The same each time that the store delivers it. */
  token: string;
  /** False while a payment is still under way, such as one in cash. Such a purchase must not be finished. */
  isPaid: boolean;
  /** The store's own record, which a back-end verifies. */
  record: { transactionReceipt: string; [field: string]: unknown };
}

export interface PurchaseStoreOptions {
  /**
   * Stands for the person who is signed in; not their id itself, which the store must not learn. Purchases that
   * somebody else has made on this device are never delivered.
   */
  account: string;
  onConnected: (isConnected: boolean) => void;
  /** Called for each new purchase. The store may deliver one again, here and in `unfinished`. */
  onPurchase: (purchase: StorePurchase) => void;
  /** Shown in place of the store's own dialog where there is only a demonstration. Resolves to whether to buy. */
  demonstrate: (product: StoreProduct & { price: string }) => Promise<boolean>;
}

export interface PurchaseConnection {
  /** Those of the products that are on sale. */
  products(ids: readonly string[]): Promise<StoreProduct[]>;
  unfinished(): Promise<StorePurchase[]>;
  /** Uses a purchase up, so that the same product can be bought again. */
  finish(purchase: StorePurchase): Promise<void>;
  /** Resolves when the store's dialog has closed. Rejects if nothing was bought. */
  buy(productId: string): Promise<void>;
  close(): void;
}

/** The phone's purchase store. A browser has none, so there the local back-end plays one. */
export interface PurchaseStore {
  connect(options: PurchaseStoreOptions): PurchaseConnection;
}
