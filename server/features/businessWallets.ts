/*
 * Sells points to businesses and keeps their balances as a ledger of credits. A deposit call
 * matches the requested amount against the fixed packs and answers with a link whose code carries
 * the whole deposit. Opening the link resumes that deposit and shows its price; posting the page's
 * form writes the ledger row. Nothing reaches the table before that post, so an abandoned link
 * leaves no trace. Balance and history are both read from the same rows.
 */
import { randomUUID } from 'node:crypto';
import type { FastifyInstance, FastifyReply } from 'fastify';
import type { BusinessDepositAnswer, BusinessWalletAnswer } from '@/core/network/answers/wallet';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, type Backend, type Routes } from '../kernel/calls';
import type { Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull } from '../kernel/plain';
import { number } from '../kernel/reading';
import { badRequest, Refusal } from '../kernel/refusal';
import { requireStaff } from './shops/store';
import { announcementChannels, pointPacks } from './wallet';

/**
 * SQL's sum over no rows is null, so a business without deposits gets 0. Rows of 100 and 50 give
 * 150.
 */
const pointsOf = (db: Database, businessId: string): number =>
  db.one<{ sum: number | null }>('SELECT sum(amount) AS sum FROM business_points WHERE business_id = ?', businessId)
    ?.sum ?? 0;

/**
 * Travels inside the payment code from the deposit call to the page. The price is what the page
 * asks for in dollars, the token count is what gets credited.
 */
interface Deposit {
  id: string;
  business_id: string;
  price: number;
  token: number;
}

const walletRoutes: Routes = {
  'wallet/detail': forMembers((body, call): BusinessWalletAnswer => ({
    point: pointsOf(call.db, requireStaff(call, body.business_id).id),
  })),
  'wallet/business-deposit': forMembers((body, call): BusinessDepositAnswer => {
    const { id: business_id } = requireStaff(call, body.business_id, RoleType.ADMIN);
    // The caller sends only an amount. How many points it buys comes from the pack, and an amount
    // that matches none is refused.
    const pack = pointPacks.find(({ amount }) => amount === number(body.amount));
    if (!pack) throw badRequest();
    // The id is made before payment and later becomes the ledger row's primary key, which ties
    // repeated posts of one link to one row.
    const deposit: Deposit = { id: randomUUID(), business_id, price: pack.amount, token: pack.token };
    return { payment_data: `${call.url}/pay/${call.codes.open('business deposit', deposit)}` };
  }),
  'history/list': forMembers((body, call) => ({
    items: call.db.all(
      'SELECT id, amount, created_at FROM business_points WHERE business_id = ? ORDER BY created_at DESC, rowid DESC',
      requireStaff(call, body.business_id).id,
    ),
  })),
  'payment/methods': forMembers(() => ({ items: [] })),
};

/**
 * Text and form go into the HTML unescaped, so callers must pass only their own markup and
 * numbers.
 */
const page = (text: string, form = '') => `<!doctype html><html lang="en"><head><meta charset="utf-8">
<meta name="viewport" content="width=device-width"><title>Demonstration payment</title></head>
<body style="font:16px/1.6 system-ui,sans-serif;padding:1.25rem"><h1>Demonstration payment</h1><p>${text}</p>${form}</body></html>`;

/** Stands for the page on which a business would pay. */
function servePaymentPages(http: FastifyInstance, backend: Backend): void {
  const answer = (reply: FastifyReply, code: string, pageOf: (deposit: Deposit) => string) => {
    try {
      const deposit = backend.codes.resume<Deposit>('business deposit', code);
      return reply.type('text/html').send(pageOf(deposit));
    } catch (error) {
      // Only a refusal means a code that can't be resumed; other errors go on to the server's own
      // handling.
      if (!(error instanceof Refusal)) throw error;
      return reply.code(404).type('text/html').send(page('This payment has expired.'));
    }
  };
  http.get<{ Params: { code: string } }>('/pay/:code', ({ params }, reply) =>
    answer(reply, params.code, ({ price, token }) =>
      page(
        `${token} V points cost $${price}. Nothing is charged here.`,
        '<form method="post"><button style="font:inherit;padding:.5rem 1rem">Pay</button></form>',
      ),
    ),
  );
  // The ledger's amount is the points, not the price: a pack of price 10 and token 1000 would
  // store 1000.
  http.post<{ Params: { code: string } }>('/pay/:code', ({ params }, reply) =>
    answer(reply, params.code, ({ id, business_id, token: amount }) => {
      // A page that is sent twice pays once.
      backend.write(() => backend.db.put('business_points', { id, business_id, amount, created_at: Date.now() }, 'id'));
      return page('The points have been added.');
    }),
  );
}

const tables = `
CREATE TABLE IF NOT EXISTS business_points (
  id TEXT PRIMARY KEY,
  business_id TEXT NOT NULL,
  amount INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);
`;

export const businessWalletsFeature: Feature = {
  tables,
  routes: {
    wallet: walletRoutes,
    business: { 'owner/announcement/channel-list': forMembers(() => announcementChannels) },
  },
  plain: { calls: { 'history/list': { answer: emptyListsAsNull } } },
  serve: servePaymentPages,
};
