/*
 * Fetches three lists of businesses for customers and hands the businesses in each answer to
 * `syncBusinessFavorite`, which is how the client slice learns about them. The lists themselves
 * are not stored by these workers. The home list also drives the home screen's loading flag, which
 * the other two leave alone.
 */
import { businessApis } from '@/core/network/services/laterRegistry';
import { worker } from '@/core/store/worker';
import { syncBusinessFavorite, toggleHomeLoading } from '@/features/commerce/data/clientSlice';
import * as actions from '../businessActions';
import { latestWorker } from './latestWorker';

// These lists are shown to customers. Each also tells which of its businesses the person follows.

export const watchFetchBusinessProfileHomeList = worker(actions.fetchBusinessProfileHomeList, {
  call: ({ request }) => businessApis.fetchBusinessProfileHomeList(request),
  accepted: () => toggleHomeLoading(false),
  done: ({ businesses }) => syncBusinessFavorite(businesses),
  // Set to false here as well as in `accepted`, because a failed request would otherwise leave the
  // flag as it was.
  failed: () => toggleHomeLoading(false),
  callbackFirst: 'onSuccess',
});

export const watchFetchAdvertiseOutstandingList = latestWorker(actions.fetchAdvertiseOutstandingList, {
  call: ({ request }) => businessApis.fetchAdvertiseOutstandingList(request),
  done: ({ businesses }) => syncBusinessFavorite(businesses),
});

export const watchFetchDiscountList = latestWorker(actions.fetchDiscountList, {
  call: ({ request }) => businessApis.fetchDiscountList(request),
  done: ({ businesses }) => syncBusinessFavorite(businesses),
});
