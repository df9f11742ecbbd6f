/*
 * Runs the owner's side of the stamp cards: creating, changing, listing and deleting them, and the
 * reward settings that belong to them. Each worker sends the action's request, or the part the
 * call needs, and builds slice actions from the answer or from the request itself. Created,
 * updated, switched and singly fetched cards all go through `adminAddOrUpdateStampSuccess`, so a
 * change to that action affects four workers.
 */
import { unlessGone } from '@/core/network/failure';
import type { OfShop } from '@/core/network/services/businessRequests';
import { businessApis } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker } from '@/core/store/worker';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import * as actions from '../businessActions';
import {
  adminAddOrUpdateStampSuccess,
  adminDeleteStampSuccess,
  fetchAdminRewardSettingSuccess,
  fetchAdminStampListSuccess,
} from '../businessSlice';
import { createStampOnce } from '../createNamedOnce';
import { anyRecord, latestWorker } from './latestWorker';

/** A card without an end is sent without the field. */
const withEnd = ({ end_date, ...request }: OfShop): OfShop => (end_date ? { ...request, end_date } : request);

export const watchAdminStampSaga: readonly Watcher[] = [
  worker(actions.adminCreateStamp, {
    changes: 'stamps',
    // `withEnd` drops any falsy `end_date`: a request with `end_date: ''` is sent without the key,
    // while one with a real date is sent unchanged.
    call: ({ request }) => createStampOnce(withEnd(request)),
    done: (response, { request: { business_id } }) => adminAddOrUpdateStampSuccess({ business_id, response }),
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.adminUpdateStamp, {
    changes: 'stamps',
    // The same rule as on creation, so an update without an end leaves the field out instead of
    // sending an empty one.
    call: ({ request }) => businessApis.adminUpdateStamp(withEnd(request)),
    done: (response, { request: { business_id } }) => adminAddOrUpdateStampSuccess({ business_id, response }),
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.adminUpdateStatusStamp, {
    changes: 'stamps',
    // Only the card and its new state are sent; `business_id` stays in the payload for `done`.
    call: ({ request: { stamp_id, is_active } }) => businessApis.adminUpdateStatusStamp({ stamp_id, is_active }),
    done: (response, { request: { business_id } }) => adminAddOrUpdateStampSuccess({ business_id, response }),
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.adminFetchStamp, {
    call: ({ request }) => businessApis.adminFetchStamp(request),
    // A card that is opened is also written to the store, under the business named in the request.
    done: (response, { request: { business_id } }) => adminAddOrUpdateStampSuccess({ business_id, response }),
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.adminFetchStampList, {
    reads: 'stamps',
    call: ({ request }) => businessApis.adminFetchStampList(request),
    // One answer holds both the cards and the reward settings, so two actions are returned. Only
    // the first page sets `isNeedClear`; a request for any later page leaves it false, so that the
    // cards already loaded aren't marked for clearing.
    done: ({ stamps, reward_settings }, { request: { business_id, page_number } }) => [
      fetchAdminStampListSuccess({
        business_id,
        isNeedClear: page_number === DEFAULT_PAGE_NUMBER,
        response: stamps,
      }),
      fetchAdminRewardSettingSuccess({ business_id, response: reward_settings }),
    ],
    latestOf: anyRecord,
    callbackFirst: 'onSuccess',
  }),
  latestWorker(actions.adminFetchRewardStampList, {
    call: ({ request }) => businessApis.adminFetchRewardStampList(request),
  }),
  latestWorker(actions.adminSaveRewardSetting, {
    call: ({ request }) => businessApis.adminSaveRewardSetting(request),
    // The saved settings are taken from the request, not from the answer. The request must
    // therefore have the shape in which the list above stores `reward_settings`.
    accepted: ({ request }) => fetchAdminRewardSettingSuccess({ business_id: request.business_id, response: request }),
  }),
  worker(actions.adminFetchStampHistory, {
    call: ({ request }) => businessApis.fetchHistoryTemForOwner(request),
  }),
  latestWorker(actions.adminDeleteStamp, {
    changes: 'stamps',
    call: ({ request: { stamp_id } }) => unlessGone(businessApis.adminDeleteStamp({ stamp_id })),
    // `business_id` isn't part of the deletion request, but the slice action needs it beside the
    // card's id.
    accepted: ({ request: { business_id, stamp_id } }) => adminDeleteStampSuccess({ business_id, stamp_id }),
  }),
];
