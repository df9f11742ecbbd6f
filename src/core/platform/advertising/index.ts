import type { Advertising, RewardedAd } from './types';

const neverLoads: RewardedAd = {
  load: () => {},
  show: () => Promise.reject(new Error('No advertising service is set up')),
  onLoaded: () => () => {},
  onEarnedReward: () => () => {},
  onClosed: () => () => {},
  onFailed: () => () => {},
};

export const advertising: Advertising = {
  available: false,
  setTestDevices: async () => {},
  initialize: async () => {},
  createRewardedAd: () => neverLoads,
};
