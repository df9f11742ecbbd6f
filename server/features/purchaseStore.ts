import { randomUUID } from 'node:crypto';
import { ListProductIds } from '@/features/wallet/constants/products';
import type { Call } from '../kernel/calls';
import type { Database } from '../kernel/database';
import { ids, text, type Body } from '../kernel/reading';
import { notFound } from '../kernel/refusal';

/*
 * Plays the phone's purchase store for browsers and tests. Nobody pays: it only keeps who has bought what, and which
 * purchases the app has yet to finish.
 */

interface Purchase {
  receipt: string;
  /** As the app names the buyer. */
  account: string;
  product_id: string;
  bought_at: number;
}

export const findPurchase = (db: Database, receipt: string) =>
  db.one<Purchase>('SELECT * FROM store_purchases WHERE receipt = ?', receipt);

const shown = ({ receipt, account, product_id, bought_at }: Purchase) => ({
  transactionReceipt: receipt,
  productId: product_id,
  transactionDate: bought_at,
  obfuscatedAccountId: account,
});

/** By the addresses under "/test/store/". */
export const purchaseStore = {
  /** Nothing for an id that isn't on sale. */
  products: (body: Body) => ({
    products: ids(body.ids)
      .filter(id => ListProductIds.includes(id))
      .map(id => ({ id, price: `$${id.split('.').pop()}.00` })),
  }),

  buy(body: Body, { db }: Call) {
    const product_id = text(body.product_id);
    if (!ListProductIds.includes(product_id)) throw notFound();
    const purchase = { receipt: randomUUID(), account: text(body.account), product_id, bought_at: Date.now() };
    db.put('store_purchases', purchase);
    return shown(purchase);
  },

  unfinished: (body: Body, { db }: Call) => ({
    purchases: db
      .all<Purchase>('SELECT * FROM store_purchases WHERE account = ? AND NOT is_finished', text(body.account))
      .map(shown),
  }),

  finish(body: Body, { db }: Call) {
    db.run('UPDATE store_purchases SET is_finished = 1 WHERE receipt = ?', text(body.receipt));
    return { is_finished: true };
  },
};

export const purchaseTables = `
CREATE TABLE IF NOT EXISTS store_purchases (
  receipt TEXT PRIMARY KEY,
  account TEXT NOT NULL,
  product_id TEXT NOT NULL,
  bought_at INTEGER NOT NULL,
  is_finished INTEGER NOT NULL DEFAULT 0
);
`;
