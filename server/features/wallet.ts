import { randomUUID } from 'node:crypto';
import type {
  AnnouncementChannel,
  PointDepositPreview,
  PointTransaction,
  PointWalletAnswer,
} from '@/core/network/answers/wallet';
import { EListProductIds } from '@/features/wallet/constants/products';
import { TransactionType, WalletHistoryAction } from '@/features/wallet/constants/walletTypes';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull } from '../kernel/plain';
import { flag, isRecord, optionalText, text, type Body } from '../kernel/reading';
import { badRequest, Code, Refusal } from '../kernel/refusal';
import { findPerson } from './people';
import { findPurchase, purchaseTables } from './purchaseStore';

/** What a new wallet holds, as the app tells everybody who registers. */
export const WELCOME_POINTS = 5000;

/** The points of each pack, by its price in US dollars. Larger ones cost less a point. */
const PACKS: Record<keyof typeof EListProductIds, number> = {
  5: 500,
  10: 1050,
  20: 2200,
  30: 3400,
  50: 5800,
  100: 12_000,
};

interface HistoryRow {
  id: string;
  owner_id: string;
  type: string;
  /** Below zero for spent points. */
  amount: number;
  balance: number;
  created_at: number;
}

/** The balance is never stored: it is what the history adds up to. */
const sumOf = (db: Database, uid: string): number =>
  db.one<{ sum: number | null }>('SELECT sum(amount) AS sum FROM point_history WHERE owner_id = ?', uid)?.sum ?? 0;

function record(db: Database, uid: string, amount: number, type: TransactionType, created_at = Date.now()): void {
  const balance = sumOf(db, uid) + amount;
  db.put('point_history', { id: randomUUID(), owner_id: uid, type, amount, balance, created_at });
}

/** A wallet begins with its first use, and its points with the registration. */
function openWallet(db: Database, uid: string): void {
  if (!db.one('SELECT 1 FROM point_history WHERE owner_id = ? LIMIT 1', uid)) {
    record(db, uid, WELCOME_POINTS, TransactionType.INITIAL_GRANT, findPerson(db, uid)?.created_at);
  }
}

export function balanceOf(db: Database, uid: string): number {
  openWallet(db, uid);
  return sumOf(db, uid);
}

export function addPoints(db: Database, uid: string, amount: number, type: TransactionType, at?: number): void {
  if (type !== TransactionType.INITIAL_GRANT) openWallet(db, uid);
  record(db, uid, amount, type, at);
}

/**
 * Charges a fee, with its entry in the history. Refuses, so that nothing of the whole call stays, if there are too few
 * points.
 */
export function takePoints(db: Database, uid: string, amount: number, type: TransactionType, at?: number): void {
  if (balanceOf(db, uid) < amount) throw new Refusal(Code.PRECONDITION_FAILED, 'points_missing');
  record(db, uid, -amount, type, at);
}

const transactionOf = ({ id, type, amount, balance, created_at }: HistoryRow): PointTransaction => ({
  id,
  action: amount < 0 ? WalletHistoryAction.SPEND : WalletHistoryAction.ADD,
  transaction_type: type,
  token_amount: amount,
  remaining_token_balance: balance,
  created_at: new Date(created_at).toISOString(),
  display_code: id.slice(0, 8).toUpperCase(),
});

function detail(body: Body, { db, me }: Call): PointWalletAnswer {
  if ((optionalText(body.uid) || me) !== me) throw new Refusal(Code.FORBIDDEN, 'of_another');
  const total_token = balanceOf(db, me);
  if (!flag(body.include_history)) return { wallet: { total_token }, transactions: [] };
  // Always whole: the app never asks for a second page.
  const rows = db.all<HistoryRow>(
    'SELECT * FROM point_history WHERE owner_id = ? ORDER BY created_at DESC, rowid DESC',
    me,
  );
  return { wallet: { total_token }, transactions: rows.map(transactionOf) };
}

/** What can be bought, for a person's wallet or for that of a business. */
export const pointPacks = Object.entries(EListProductIds).map(([price, product_id]) => {
  const amount = Number(price) as keyof typeof PACKS;
  return { amount, token: PACKS[amount], product_id };
});

/** Only the app's own channel reaches anybody here. */
export const announcementChannels: AnnouncementChannel[] = [
  { type: 'TOVIK', icon: 'shop-bread.svg', name: 'Tovik', description: 'In the app', fee: 0, is_active: true },
  { type: 'KAKAO', icon: 'latte.svg', name: 'KakaoTalk', description: 'By message', fee: 15, is_active: false },
];

const preview = (_: Body, { db, me }: Call): PointDepositPreview => ({
  deposit_info: { currency: 'USD', deposit_list: pointPacks },
  wallet: { total_token: balanceOf(db, me) },
  noti_channel_info: announcementChannels,
});

/** A receipt is credited once, however often it is sent. */
function verifyPurchase({ data }: Body, { db, me }: Call) {
  const receipt = text(isRecord(data) && data.transactionReceipt, 10_000);
  const credited = db.one<{ owner_id: string }>('SELECT owner_id FROM credited_receipts WHERE receipt = ?', receipt);
  if (credited && credited.owner_id !== me) throw new Refusal(Code.CONFLICT, 'receipt_used');
  if (credited) return { is_verified: true, is_repeated: true };
  const purchase = findPurchase(db, receipt);
  const pack = pointPacks.find(({ product_id }) => product_id === purchase?.product_id);
  if (!pack) throw badRequest('receipt_unknown');
  db.put('credited_receipts', { receipt, owner_id: me });
  addPoints(db, me, pack.token, TransactionType.PURCHASE);
  return { is_verified: true };
}

const walletRoutes: Routes = {
  'wallet-token/detail': forMembers(detail),
  'wallet-token/preview-deposit-token': forMembers(preview),
  'iap/verify': forMembers(verifyPurchase),
};

const tables = `
CREATE TABLE IF NOT EXISTS point_history (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  type TEXT NOT NULL,
  -- Below zero for spent points.
  amount INTEGER NOT NULL,
  -- After this entry.
  balance INTEGER NOT NULL,
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS point_history_by_owner ON point_history (owner_id, created_at);

-- Outlives the account: the points were given.
CREATE TABLE IF NOT EXISTS credited_receipts (
  receipt TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL
);
${purchaseTables}`;

export const walletFeature: Feature = {
  tables,
  routes: { social: walletRoutes },
  plain: {
    calls: {
      'wallet-token/detail': { answer: emptyListsAsNull },
      'wallet-token/preview-deposit-token': { answer: emptyListsAsNull },
      // Only success or failure counts, and a back-end may refuse what it has credited already.
      'iap/verify': {
        answer({ is_repeated }) {
          if (is_repeated) throw new Refusal(Code.CONFLICT, 'receipt_used');
          return null;
        },
      },
    },
  },
};
