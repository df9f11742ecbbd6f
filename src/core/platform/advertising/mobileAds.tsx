/*
 * Maps the `Advertising` interface onto the Google Mobile Ads library. Banners are rendered by the
 * library's component, while a rewarded ad is wrapped in an object whose methods all act on the
 * same library ad.
 */
import {
  AdEventType,
  BannerAd,
  BannerAdSize,
  MobileAds,
  RewardedAd,
  RewardedAdEventType,
} from 'react-native-google-mobile-ads';
import type { Advertising, BannerProps } from './types';

/**
 * Only the height is passed on from the library's load event, as `BannerProps` promises.
 */
const Banner = ({ unitId, size = BannerAdSize.ANCHORED_ADAPTIVE_BANNER, onLoaded, onFailed }: BannerProps) => (
  <BannerAd unitId={unitId} size={size} onAdLoaded={({ height }) => onLoaded(height)} onAdFailedToLoad={onFailed} />
);

export const mobileAds: Advertising = {
  setTestDevices: testDeviceIdentifiers => MobileAds().setRequestConfiguration({ testDeviceIdentifiers }),
  initialize: async () => void (await MobileAds().initialize()),
  Banner,
  createRewardedAd({ unitId, keywords }) {
    const ad = RewardedAd.createForAdRequest(unitId, { keywords });
    return {
      load: () => ad.load(),
      show: () => ad.show(),
      // `addAdEventListener` returns the function that unsubscribes, which `RewardedAd` requires
      // of its `on...` methods.
      onLoaded: listener => ad.addAdEventListener(RewardedAdEventType.LOADED, listener),
      onEarnedReward: listener => ad.addAdEventListener(RewardedAdEventType.EARNED_REWARD, listener),
      onClosed: listener => ad.addAdEventListener(AdEventType.CLOSED, listener),
      onFailed: listener => ad.addAdEventListener(AdEventType.ERROR, listener),
    };
  },
};
