/*
 * Selector factories: the outer call takes the arguments, and the function it returns reads the
 * wallet part of the state.
 */
import type { RootState } from '@/app/store';

/** Absent until the business's wallet has been fetched. */
export const getBusinessWalletPoint =
  (businessId = '') =>
  ({ wallet }: RootState) =>
    wallet.walletPoint[businessId];

export const getCurrencyList =
  () =>
  ({ wallet }: RootState) =>
    wallet.currencyList;

/**
 * Undefined for a business without a stored currency.
 */
export const getCurrencyByBusiness =
  (businessId = '') =>
  ({ wallet }: RootState) =>
    wallet.currency[businessId];

export const getClientCardList =
  () =>
  ({ wallet }: RootState) =>
    wallet.cardList;
