/*
 * Defines the wallet actions of a business and the workers that answer them with calls to
 * walletApi. An action carries its request and an optional callback; its worker passes the request
 * on, and the wallet detail also updates the points in the store.
 */
import { createAction } from '@reduxjs/toolkit';
import type { BusinessDepositAnswer, BusinessWalletAnswer } from '@/core/network/answers/wallet';
import { walletApi } from '@/core/network/services/laterRegistry';
import type { BusinessDeposit } from '@/core/network/services/wallet';
import { updateWalletPoint } from '@/core/store/walletSlice';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';

/**
 * Without a second type argument the callback's answer is unknown, as for the transaction list.
 */
type Asking<Request, Answer = unknown> = { request: Request; callback?: WorkerCallback<Answer> };

export const businessWalletDetail =
  createAction<Asking<{ business_id: string; wallet_type?: string }, BusinessWalletAnswer>>('businessWalletDetail');
export const businessWalletTopUpPoints =
  createAction<Asking<BusinessDeposit, BusinessDepositAnswer>>('businessWalletTopUpPoints');
export const businessWalletTransactionList = createAction<Asking<object>>('businessWalletTransactionList');
export const businessWalletPaymentMethods = createAction<{ callback?: WorkerCallback }>('businessWalletPaymentMethods');

/** A newer action of the same type replaces the one before it, whose callbacks then never run. */
const latestOf = () => 'latest';

/**
 * The key from latestOf doesn't depend on the request. Asking for the detail of one business and
 * then of another therefore replaces the first action too.
 */
export const walletWatchers: readonly Watcher[] = [
  worker(businessWalletDetail, {
    call: ({ request }) => walletApi.fetchBusinessWalletDetail(request),
    // The id comes from the request, so the points are stored under the business that was asked
    // for.
    done: ({ point }, { request }) => updateWalletPoint({ businessId: request.business_id, point }),
    latestOf,
  }),
  worker(businessWalletTopUpPoints, { call: ({ request }) => walletApi.businessTopUpPoints(request), latestOf }),
  worker(businessWalletTransactionList, {
    call: ({ request }) => walletApi.fetchBusinessWalletHistoryList(request),
    latestOf,
  }),
  worker(businessWalletPaymentMethods, { call: () => walletApi.fetchWalletPaymentMethods(), latestOf }),
];
