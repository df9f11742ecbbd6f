import type { ActionCreatorWithPayload } from '@reduxjs/toolkit';
import { worker, type RowOf, type WorkerCallback } from '@/core/store/worker';
import { isPlainRecord } from '@/core/utils/values';

/** The fields that name the records which a request is about. */
const RECORD_FIELDS = [
  'business_id',
  'businessId',
  'announcement_id',
  'bill_id',
  'booking_id',
  'booking_times',
  'break_time_id',
  'break_time_ids',
  'category_id',
  'dates',
  'event_id',
  'member_id',
  'members',
  'menu_item_id',
  'option_id',
  'product_id',
  'review_id',
  'screen_type',
  'stamp_id',
  'uid',
  'voucher_id',
  'working_time_id',
  'working_time_ids',
];

/** The same text for two payloads about the same record. */
export function recordOf(payload: object): string {
  const { request, product } = payload as Record<string, unknown>;
  const places = [payload, request, product].filter(isPlainRecord);
  return JSON.stringify(places.map(place => RECORD_FIELDS.map(field => place[field])));
}

/**
 * A worker whose newer requests cancel the older ones about the same record. Requests that create something each have a
 * record of their own, so they use `worker`: the server has made what a cancelled one asked for, and the app must show it.
 */
export const latestWorker = <Payload extends { callback?: WorkerCallback<never> }>(
  action: ActionCreatorWithPayload<Payload>,
  row: RowOf<Payload>,
) => worker(action, { latestOf: recordOf, ...row });

/** For `latestOf`, where a newer request cancels the older one whatever it is about. */
export const anyRecord = () => 'any';
