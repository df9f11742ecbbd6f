/*
 * Manages a shop's vouchers: creating, listing, changing and deleting them, and fetching a default
 * code for the form. The vouchers are stored in separate lists by status, so the status of a
 * request chooses the slice action for its page, and a deletion passes the status along as well.
 * Two workers ask for an overlay through `hasOverlay`; the one for the default code only hides an
 * overlay that is already there.
 */
import { unlessGone } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { hideLoading } from '@/core/utils/feedback';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { StatusVoucher } from '../../constants/vouchers';
import * as actions from '../businessActions';
import {
  createVoucherSuccess,
  deleteVoucherListSuccess,
  updateVoucherListActiveSuccess,
  updateVoucherListExpiredSuccess,
  updateVoucherPendingListSuccess,
  updateVoucherSuccess,
} from '../businessSlice';
import { createVoucherOnce } from '../createNamedOnce';
import { latestWorker } from './latestWorker';

/**
 * The slice action for a page of each status. The map is typed after the pending one, and the
 * other two are cast to fit, so the compiler won't notice if their payloads come to differ; all
 * three must accept `needClear`, `businessId` and `response`.
 */
const pageStored = new Map<string, typeof updateVoucherPendingListSuccess>([
  [StatusVoucher.pending, updateVoucherPendingListSuccess],
  [StatusVoucher.active, updateVoucherListActiveSuccess as never],
  [StatusVoucher.expired, updateVoucherListExpiredSuccess as never],
]);

export const watchVoucherManager: readonly Watcher[] = [
  worker(actions.createVoucher, {
    changes: 'vouchers',
    call: ({ request }) => createVoucherOnce(request),
    done: (response, { request }) => createVoucherSuccess({ businessId: request.business_id, response }),
    hasOverlay: true,
    skipsOnStart: true,
  }),
  worker(actions.fetchListVoucher, {
    reads: 'vouchers',
    call: ({ business_id, status, page_number }) =>
      businessApis.fetchListVoucher({ business_id, status, page_count: DEFAULT_PAGE_COUNT, page_number }),
    // A status that isn't in the map gives undefined instead of an action, so its vouchers aren't
    // stored. For a known one, only the first page sets `needClear`.
    done: ({ vouchers }, { business_id, status, page_number }) =>
      pageStored.get(status)?.({
        needClear: page_number === DEFAULT_PAGE_NUMBER,
        businessId: business_id,
        response: vouchers,
      }),
    // A second page that comes after a refresh would be added to the new list.
    newestOf: ({ business_id, status }) => `${business_id} ${status}`,
  }),
  latestWorker(actions.fetchVoucherDetail, {
    call: ({ voucher_id }) => businessApis.fetchVoucherDetail({ voucher_id }),
    skipsOnStart: true,
  }),
  latestWorker(actions.updateVoucher, {
    changes: 'vouchers',
    call: ({ request }) => businessApis.updateVoucher(request),
    // The business is read from `businessId` beside the request, whereas creation reads it from
    // `request.business_id`.
    done: (response, { businessId }) => updateVoucherSuccess({ businessId, response }),
    hasOverlay: true,
    skipsOnStart: true,
  }),
  // The form has shown the overlay.
  latestWorker(actions.fetchVoucherDefaultCode, {
    call: ({ request }) => businessApis.fetchVoucherDefaultCode(request),
    // Success and failure both have to hide the overlay, or it would stay over the form.
    accepted: () => hideLoading(),
    failed: () => hideLoading(),
    skipsOnStart: true,
  }),
];

export const watchHandleDeleteVoucher = latestWorker(actions.deleteVoucher, {
  changes: 'vouchers',
  call: ({ request: { voucher_id } }) => unlessGone(businessApis.deleteVoucher({ voucher_id })),
  // `status` and `businessId` aren't sent; they tell the slice which list the voucher is removed
  // from.
  accepted: ({ request: { voucher_id }, status, businessId }) =>
    deleteVoucherListSuccess({ businessId, status, voucher_id }),
});
