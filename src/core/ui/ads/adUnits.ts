export const AdsType = {
  BANNER: 'banner',
  APP_OPEN: 'app_open',
  INTERSTITIAL: 'interstitial',
  REWARDED: 'rewarded',
  REWARDED_INTERSTITIAL: 'rewarded_interstitial',
  COLLAPSIBLE_BANNER: 'collapsible_banner',
  GOOGLE_AD_MANAGER_BANNER: 'google_ad_manager_banner',
} as const;
export type AdsType = (typeof AdsType)[keyof typeof AdsType];

/** The operator's ad unit ids. The bundler inlines each variable, so each must be written out in full. */
const units: Partial<Record<AdsType, string>> = {
  [AdsType.BANNER]: process.env.EXPO_PUBLIC_AD_BANNER,
  [AdsType.APP_OPEN]: process.env.EXPO_PUBLIC_AD_APP_OPEN,
  [AdsType.REWARDED]: process.env.EXPO_PUBLIC_AD_REWARDED,
  [AdsType.REWARDED_INTERSTITIAL]: process.env.EXPO_PUBLIC_AD_REWARDED_INTERSTITIAL,
  [AdsType.COLLAPSIBLE_BANNER]: process.env.EXPO_PUBLIC_AD_COLLAPSIBLE_BANNER,
};

export const getAdUnitId = (type: AdsType) => units[type] ?? '';
