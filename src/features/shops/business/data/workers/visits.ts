/*
 * Serves the owner's view of customers' visits: bookings, ratings and bonus points. Bookings and
 * ratings are written to the slice from the server's answers, while the details, the reward and
 * the bonus point lists only make their call. Paged requests use the shared page defaults, and the
 * first page decides whether the stored bookings are cleared.
 */
import { businessApis, orderApi } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import * as actions from '../businessActions';
import {
  adminCancelBookingSuccess,
  adminReplyRatingCustomerSuccess,
  adminReplyRatingSuccess,
  confirmBookingSuccess,
  fetchAdminBookingListSuccess,
  fetchAdminRatedList,
  fetchAdminUnRatingList,
} from '../businessSlice';
import { latestWorker } from './latestWorker';

/**
 * The page size of both bonus point lists below when the request gives none.
 */
export const MAX_COUNT = DEFAULT_PAGE_COUNT;

export const watchAdminBookingManager: readonly Watcher[] = [
  latestWorker(actions.fetchAdminBookingList, {
    reads: 'bookings',
    // The list comes from `orderApi`, while the workers for a single booking use `businessApis`.
    call: ({ request }) => orderApi.fetchBookingList(request),
    done: (data, { request }) =>
      fetchAdminBookingListSuccess({ needClear: request.page_number === DEFAULT_PAGE_NUMBER, data }),
    // There is one list for whichever business is managed.
    newestOf: () => 'bookings',
  }),
  latestWorker(actions.fetchAdminBookingDetail, {
    call: ({ request: { booking_id } }) => businessApis.fetchAdminBookingDetail({ booking_id }),
    skipsOnStart: true,
  }),
  latestWorker(actions.confirmBooking, {
    changes: 'bookings',
    call: ({ request }) => businessApis.confirmBooking(request),
    // The answer is the booking itself and is handed on whole; nothing from the request is needed
    // to store it.
    done: booking => confirmBookingSuccess(booking),
    skipsOnStart: true,
  }),
  latestWorker(actions.adminCancelBooking, {
    changes: 'bookings',
    call: ({ request }) => businessApis.adminCancelBooking(request),
    done: booking => adminCancelBookingSuccess(booking),
    skipsOnStart: true,
  }),
  latestWorker(actions.adminRewardPoint, {
    call: ({ request }) => businessApis.adminRewardPoint(request),
    skipsOnStart: true,
  }),
];

export const watchAdminRating: readonly Watcher[] = [
  latestWorker(actions.adminReplyRating, {
    // The fields are named one by one so that `isFromCustomer`, which only `done` needs, isn't
    // sent.
    call: ({ review_id, business_id, message }) => businessApis.adminReplyRating({ review_id, business_id, message }),
    // The same answer can belong to either of two places in the store, and only the caller knows
    // from which one the reply was written.
    done: (response, { isFromCustomer }) =>
      isFromCustomer ? adminReplyRatingCustomerSuccess({ response }) : adminReplyRatingSuccess({ response }),
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.fetchAdminRatingDetail, {
    call: ({ review_id }) => businessApis.fetchRatingDetail({ review_id }),
  }),
  worker(actions.fetchAdminBusinessRateList, {
    call: ({ request }) => businessApis.fetchAdminBusinessRateList(request),
    // The answer doesn't have to say which list it is for: `is_replied` and the page are read from
    // the request. A request with `is_replied: true` and page 2 ends as `fetchAdminRatedList` with
    // `page: 2`.
    done({ reviews, number_of_reviews_by_star: stars, total }, { request: { is_replied, page_number: page } }) {
      const reviewPage = { page, reviews, stars, total };
      return is_replied ? fetchAdminRatedList(reviewPage) : fetchAdminUnRatingList(reviewPage);
    },
    // This must split requests just as `done` does. The two lists are separate, so a new request
    // for one shouldn't make an answer for the other count as old.
    newestOf: ({ request }) => (request.is_replied ? 'replied' : 'waiting'),
    callbackFirst: 'onSuccess',
  }),
];

export const watchAdminBonusPointSaga: readonly Watcher[] = [
  latestWorker(actions.fetchAdminBonusPoint, {
    // Null and undefined both get the defaults through `??`, but a given 0 or empty keyword is
    // kept.
    call: ({ request }) =>
      businessApis.fetchAdminBonusPoint({
        business_id: request.business_id,
        keyword: request.keyword ?? '',
        page_count: request.page_count ?? MAX_COUNT,
        page_number: request.page_number ?? DEFAULT_PAGE_NUMBER,
      }),
  }),
  latestWorker(actions.fetchAdminBonusPointHistory, {
    // The history is that of one customer, so `uid` goes along and there is no keyword.
    call: ({ request }) =>
      businessApis.fetchAdminBonusPointHistory({
        business_id: request.business_id,
        uid: request.uid,
        page_count: request.page_count ?? MAX_COUNT,
        page_number: request.page_number ?? DEFAULT_PAGE_NUMBER,
      }),
  }),
];
