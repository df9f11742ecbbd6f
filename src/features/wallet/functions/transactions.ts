/*
 * Turns a point transaction into the texts of the wallet's history: a title from its action, a
 * description from its kind and a signed amount. The functions accept a missing transaction, and
 * the two that translate are given t by their caller.
 */
import type { Translate } from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import type { PointTransaction } from '@/core/network/answers/wallet';
import { TransactionType, WalletHistoryAction } from '../constants/walletTypes';
import { formatPoint } from './formatPoint';

/**
 * Lets a function ask for just the fields it reads, so a caller can pass part of a transaction.
 */
type Given<Field extends keyof PointTransaction> = Pick<PointTransaction, Field> | undefined;

/**
 * Keyed by plain strings, because the server may send a kind that isn't listed. Such a kind is
 * simply not found, and is then shown untranslated.
 */
const descriptions = new Map<string, TextKey>([
  [TransactionType.INITIAL_GRANT, 'title_wallet_token_history_init'],
  [TransactionType.DAILY_TOPUP, 'title_wallet_token_history_daily_topup'],
  [TransactionType.TRANSLATION, 'title_wallet_token_history_translation'],
  [TransactionType.PURCHASE, 'title_wallet_token_history_purchase'],
  [TransactionType.SHOPPING_MALL, 'title_wallet_token_shopping_mall'],
  [TransactionType.CREATE_BUSINESS_CARD, 'title_wallet_token_history_create_business_card'],
  [TransactionType.RENEW_BUSINESS_CARD, 'title_wallet_token_history_renew_business_card'],
  [TransactionType.BUY_STICKER, 'title_wallet_token_history_buy_sticker'],
]);

export const isSpent = (transaction: Given<'action'>) => transaction?.action === WalletHistoryAction.SPEND;

/**
 * Whatever isn't SPEND gets the title for added points, including DEPOSIT and a missing
 * transaction.
 */
export const getWalletTokenTransactionTitle = (transaction: Given<'action'>, t: Translate) =>
  t(isSpent(transaction) ? 'title_wallet_token_history_spend' : 'title_wallet_token_history_add');

/** What the points were for. A kind that this version doesn't know shows as it is. */
export function getWalletTokenTransactionDescription(transaction: Given<'transaction_type'>, t: Translate) {
  // Turns null into undefined, so that the result is a text or undefined.
  const type = transaction?.transaction_type ?? undefined;
  const description = descriptions.get(type ?? '');
  return description ? t(description) : type;
}

/** Added points get a plus sign. Spent ones show the sign that the server sends. */
export function formatTokenTransaction(transaction: Given<'action' | 'token_amount'>) {
  // A missing transaction gives "0V".
  const points = formatPoint(transaction?.token_amount);
  return transaction?.action === WalletHistoryAction.ADD ? `+${points}` : points;
}
