/*
 * Defines two actions about referral codes and the workers that answer them, each with one request
 * to the profile service.
 */
import { createAction } from '@reduxjs/toolkit';
import { profileApi } from '@/core/network/services/laterRegistry';
import type { Watcher } from '@/core/store/watchers';
import { worker, type WorkerCallback } from '@/core/store/worker';

interface Told {
  callback?: WorkerCallback;
}

/** `refer_code` is the code of the friend who has invited the person. */
export const setReferralCode = createAction<{ refer_code: string } & Told>('setReferralCode');
export const fetReferInfo = createAction<Told>('FETCH_REFER_INFO');

export const referralWatchers: readonly Watcher[] = [
  worker(setReferralCode, {
    // The code is picked out of the payload, which may also hold a `callback` that doesn't belong
    // in a request.
    call: ({ refer_code }) => profileApi.clientSetReferralCode({ refer_code }),
    latestOf: () => true,
  }),
  worker(fetReferInfo, { call: () => profileApi.clientFetchReferralCode(), latestOf: () => true }),
];
