/*
 * Drives both referral workers with a mocked network and states which request and which callbacks
 * each action must lead to.
 */
import { vi } from 'vitest';
import { testWorkers } from '@tests/helpers/workerTable';
import { fetReferInfo, referralWatchers, setReferralCode } from './referralRequests';

// Vitest moves this call above the imports, so the factory has to load its helper itself.
vi.mock('@/core/network/httpClient', async () => (await import('@tests/helpers/workerTable')).answeredByTest);

const payload = { refer_code: 'A' };
const course = ['onStart', 'onSuccess'];

testWorkers({
  watchers: referralWatchers,
  actions: { setReferralCode, fetReferInfo },
  rows: {
    setReferralCode: { payload, asks: 'profile account/refer', body: payload, tells: undefined, course },
    fetReferInfo: { payload: {}, asks: 'profile account/refer-info', course },
  },
  reducer: (state = null) => state,
  log: [],
});
