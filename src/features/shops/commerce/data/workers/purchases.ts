/*
 * Handles what a customer books and buys: bookings, vouchers, products and payment methods.
 * Payload fields are renamed or picked to fit the server, and the answers either go into the
 * client slice or only to the caller. Rows that change 'bookings' or 'favourites' carry the same
 * name as those that read them, here and in the other workers. Creating a booking goes through
 * `worker` directly, whereas cancelling one or marking a product uses `newestOnly`, where a newer
 * request cancels the older.
 */
import { clientApis, orderApi, profileApi } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import {
  clientCancelBookingSuccess,
  fetchClientBookingSuccess,
  syncFavorite,
  toggleFavoriteProductSuccess,
} from '../clientSlice';
import * as actions from '../shoppingActions';
import { newestOnly, withoutCallback } from './newestOnly';

export const watchClientBooking: readonly Watcher[] = [
  newestOnly(actions.fetchClientBookingDetail, {
    call: ({ booking_id }) => clientApis.fetchBookingDetail({ booking_id }),
  }),
  worker(actions.clientCreateBooking, {
    changes: 'bookings',
    // Not `newestOnly`: a second booking made right after the first must not cancel it. The
    // callback is removed because it sits among the booking's own fields.
    call: payload => clientApis.createBooking(withoutCallback(payload)),
  }),
  newestOnly(actions.fetchClientBookings, {
    reads: 'bookings',
    call: ({ request }) => orderApi.fetchBookingList(request),
    // `isFirst` tells the reducer whether a new list begins. Page 1 with booking '1' and then page
    // 2 with booking '2' give the list '1', '2'.
    done: (response, { request }) => fetchClientBookingSuccess({ response, isFirst: request.page_number === 1 }),
  }),
  newestOnly(actions.clientCancelBooking, {
    changes: 'bookings',
    // Picks the three fields by name, so anything else in the request stays behind.
    call: ({ request: { booking_id, cancel_reason, cancel_reason_type } }) =>
      clientApis.clientCancelBooking({ booking_id, cancel_reason, cancel_reason_type }),
    // The booking comes from the server's answer, not from the payload as with favourites, so the
    // store shows what the server made of it.
    done: booking => clientCancelBookingSuccess(booking),
  }),
];

export const watchClientVoucher: readonly Watcher[] = [
  worker(actions.fetchVouchers, { call: ({ request }) => clientApis.fetchVoucherList(request) }),
  newestOnly(actions.getVoucherByCode, {
    // A product id takes precedence. With a product and a shop given, only the product is sent;
    // the shop counts when there is no product.
    call: ({ code, product_id, business_id }) =>
      clientApis.getVoucherByCode({ code, product_id, business_id: product_id ? undefined : business_id }),
  }),
  newestOnly(actions.clientFetchVoucherDetail, {
    call: ({ voucherId }) => clientApis.fetchVoucherDetail({ voucher_id: voucherId }),
  }),
  newestOnly(actions.clientFetchStampList, { call: payload => clientApis.fetchStampList(withoutCallback(payload)) }),
  newestOnly(actions.clientFetchListVoucherOrder, {
    call: ({ request }) => clientApis.clientFetchListVoucherOrder(request),
  }),
];

export const watchClientProduct: readonly Watcher[] = [
  worker(actions.fetchProductDetail, {
    reads: 'favourites',
    // A caller that names no source is counted as 'customer'.
    call: ({ productId, source, latitude, longitude }) =>
      clientApis.fetchProductDetail({
        product_id: productId,
        view_source: source || 'customer',
        latitude,
        longitude,
      }),
    // The opened product is synced together with its related ones: related a and b with product p
    // give [a, b, p], and without a product [a, b]. Returning undefined changes nothing in the
    // store.
    done: ({ product, related_products }) =>
      related_products ? syncFavorite([...related_products, ...(product ? [product] : [])]) : undefined,
    callbackFirst: 'onSuccess',
  }),
  newestOnly(actions.fetchProductBookingDetail, {
    call: ({ productId, latitude, longitude, order_id }) =>
      clientApis.fetchBookingProductDetail({ product_id: productId, latitude, longitude, order_id }),
  }),
  newestOnly(actions.favoriteProduct, {
    changes: 'favourites',
    call: ({ product }) => profileApi.requestProductFavorite({ product_id: product.id }),
    // Marking and unmarking share one reducer action, and `isFavorite` gives the direction. The
    // product comes from the payload, so callers must pass all of it, not just the id.
    accepted: ({ product }) => toggleFavoriteProductSuccess({ isFavorite: true, product }),
  }),
  newestOnly(actions.unfavoriteProduct, {
    changes: 'favourites',
    call: ({ product }) => profileApi.requestProductUnFavorite({ product_id: product.id }),
    accepted: ({ product }) => toggleFavoriteProductSuccess({ isFavorite: false, product }),
  }),
  newestOnly(actions.productViewed, {
    call: ({ productId }) => clientApis.requestProductViewed({ product_id: productId }),
  }),
  worker(actions.fetchProductsByVoucherId, {
    reads: 'favourites',
    // The flag stands after the spread, so it wins over a field of the same name in the payload.
    call: payload =>
      clientApis.fetchProductByVoucherId({ ...withoutCallback(payload), only_include_allow_booking: true }),
    done: ({ products }) => syncFavorite(products),
    callbackFirst: 'onSuccess',
  }),
];

/**
 * The methods depend on the order and are not kept in the store, so each caller asks again.
 */
export const watchFetchClientPaymentMethod = newestOnly(actions.fetchPaymentMethodList, {
  call: ({ order_id }) => clientApis.fetchPaymentMethodList({ order_id }),
});
