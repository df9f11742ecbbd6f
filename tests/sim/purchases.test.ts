import { expect, onTestFinished, test, vi } from 'vitest';
import type { PurchaseStore } from '@/core/platform/purchases/types';
import { ListProductIds } from '@/features/wallet/constants/products';
import { startClient, type Client } from '@tests/helpers/client';
import { beQuiet } from '@tests/helpers/picnic';
import { startTestServer } from '@tests/helpers/server';
import { Random } from './random';

const PURCHASES = 300;

/** What becomes of one step, and how often. A step is a request to the store or to the back-end. */
const outcomes = { works: 12, repeated: 2, fails: 2, answerLost: 2, killedBefore: 1, killedAfter: 1 };

const never = () => new Promise<never>(() => {});

/** The app from one start to the moment when the system kills it. */
class Run {
  private isAlive = true;
  private kill = () => {};
  readonly killed = new Promise<void>(resolve => (this.kill = resolve));

  constructor(private readonly random: Random) {}

  end() {
    this.isAlive = false;
    this.kill();
  }

  /** A killed app does nothing more, so its steps never end. */
  async step<T>(work: () => Promise<T>): Promise<T> {
    const outcome = this.random.weighted(outcomes);
    if (outcome === 'killedBefore') this.end();
    if (!this.isAlive) return never();
    if (outcome === 'fails') throw new Error('The request did not get through');
    const answer = await work();
    if (outcome === 'answerLost') throw new Error('The answer was lost');
    if (outcome === 'killedAfter') this.end();
    if (!this.isAlive) return never();
    return outcome === 'repeated' ? work() : answer;
  }

  /** The store as this run meets it. It delivers some purchases twice. */
  meets = (store: PurchaseStore): PurchaseStore => ({
    connect: options => {
      const onPurchase: typeof options.onPurchase = purchase => {
        if (!this.isAlive) return;
        options.onPurchase(purchase);
        if (this.random.next() < 0.2) options.onPurchase(purchase);
      };
      const connection = store.connect({ ...options, onPurchase });
      return {
        ...connection,
        unfinished: () => this.step(connection.unfinished),
        finish: purchase => this.step(() => connection.finish(purchase)),
        // Repeating this step would be a second purchase.
        buy: async id => {
          await connection.buy(id);
          if (this.random.next() < 0.05) this.end();
        },
      };
    },
  });
}

/** Opens the top-up screen's connection. `rests` resolves when nothing that was bought there is still being credited. */
async function openStore({ app }: Client, store: PurchaseStore) {
  let isBusy = false;
  const onProducts = vi.fn();
  const purchases = app.openPointPurchases(store, {
    account: 'Ann',
    demonstrate: async () => true,
    onProducts,
    onBusy: busy => (isBusy = busy),
    onCredited: () => {},
    onNotCredited: () => {},
  });
  await vi.waitUntil(() => onProducts.mock.calls.length > 0, { interval: 1 });
  return { ...purchases, rests: () => vi.waitUntil(() => !isBusy, { interval: 1 }) };
}

test.each([
  ['full', false],
  ['plain', true],
])('every pack that was paid is credited once by the %s back-end, whatever goes wrong on the way', async (_, plain) => {
  beQuiet();
  const server = await startTestServer({ people: ['Ann'], plain });
  const ann = await startClient(server, server.people.Ann);
  onTestFinished(async () => {
    await ann.stop();
    await server.close();
  });
  const { socialApi, purchaseStore } = ann.app;
  const verify = socialApi.verifyWalletPayment;
  const random = new Random(Number(process.env.SEED ?? 1));

  for (let i = 0; i < PURCHASES; i += 1) {
    const run = new Run(random);
    socialApi.verifyWalletPayment = request => run.step(() => verify(request));
    const store = await openStore(ann, run.meets(purchaseStore));
    await Promise.race([run.killed, store.buy(random.pick(ListProductIds)!).then(store.rests)]);
    run.end();
    store.close();
  }

  socialApi.verifyWalletPayment = verify;
  const { db } = server.backend;
  const bought = () => db.all<{ receipt: string }>('SELECT receipt FROM store_purchases ORDER BY receipt');
  // What the last run asked of the store before it was killed may still be on its way.
  await vi.waitFor(() => expect(bought()).toHaveLength(PURCHASES));
  const isLeft = () => db.one('SELECT 1 FROM store_purchases WHERE NOT is_finished');
  const last = await openStore(ann, purchaseStore);
  await vi.waitUntil(() => !isLeft());
  last.close();

  expect(db.all('SELECT receipt FROM credited_receipts ORDER BY receipt')).toEqual(bought());
  const { deposit_info } = await socialApi.fetchWalletDepositToken();
  const points = new Map(deposit_info.deposit_list.map(pack => [pack.product_id, pack.token ?? 0]));
  const paid = db.all<{ product_id: string }>('SELECT product_id FROM store_purchases');
  const { wallet, transactions } = await socialApi.fetchWalletDetail({ include_history: true, page_count: 999999 });
  const added = transactions.filter(({ transaction_type }) => transaction_type === 'PURCHASE');
  const sum = (amounts: (number | null | undefined)[]) => amounts.reduce<number>((total, one) => total + (one ?? 0), 0);
  expect(added).toHaveLength(PURCHASES);
  expect(sum(added.map(({ token_amount }) => token_amount))).toBe(sum(paid.map(one => points.get(one.product_id))));
  expect(wallet?.total_token).toBe(sum(transactions.map(({ token_amount }) => token_amount)));
});
