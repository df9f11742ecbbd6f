import { createAction } from '@reduxjs/toolkit';
import { profileApi } from '@/core/network/services/registry';
import { worker, type WorkerCallback } from '@/core/store/worker';

interface ReferralRequest {
  /** Of the friend who has invited the person. */
  refer_code: string;
  callback?: WorkerCallback;
}

export const setReferralCode = createAction<ReferralRequest>('setReferralCode');

export const watchSetReferralCode = worker(setReferralCode, {
  call: ({ refer_code }) => profileApi.clientSetReferralCode({ refer_code }),
  latestOf: () => true,
});
