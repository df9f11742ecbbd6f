/*
 * Fulfils the `Advertising` interface without any ad service: setting up succeeds and does
 * nothing, while a rewarded ad fails at each load and rejects when shown. `Banner` is left out, so
 * callers find it undefined.
 */
import type { Advertising, RewardedAd } from './types';

/** Calls its listeners of `onFailed` at each load. */
function neverLoads(): RewardedAd {
  const listeners = new Set<(error: Error) => void>();
  const error = new Error('No advertising service is set up');
  return {
    load: () => listeners.forEach(listener => listener(error)),
    show: () => Promise.reject(error),
    onLoaded: () => () => {},
    onEarnedReward: () => () => {},
    onClosed: () => () => {},
    onFailed(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export const unavailable: Advertising = {
  setTestDevices: async () => {},
  initialize: async () => {},
  createRewardedAd: neverLoads,
};
