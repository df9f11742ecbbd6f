/** The advertising service's native side. Only a build with an app id has it. */
import type { AppProcess } from '../appProcess';
import { ignored, type NativeParts } from '../border';

export function advertising(app: AppProcess): NativeParts {
  if (!app.android.hasServices) return { turbo: { RNGoogleMobileAdsModule: null } };
  const tell = (requestId: number, adUnitId: string, type: string) =>
    app.emit('rnapp_google_mobile_ads_rewarded_event', { requestId, adUnitId, body: { type } });
  return {
    turbo: {
      RNAppModule: ignored('eventsNotifyReady', 'eventsAddListener', 'addListener', 'removeListeners'),
      RNGoogleMobileAdsModule: { initialize: async () => [] },
      RNGoogleMobileAdsRewardedModule: {
        rewardedLoad: (id: number, unit: string) => void app.later(() => tell(id, unit, 'rewarded_loaded')),
        async rewardedShow(id: number, unit: string) {
          void app.android.ask(`Advertisement ${unit}`, ['Watch', 'Close']).then(answer => {
            if (answer === 'Watch') tell(id, unit, 'rewarded_earned_reward');
            tell(id, unit, 'closed');
          });
        },
      },
    },
    views: {
      RNGoogleMobileAdsBannerView: { onMount: { topNativeEvent: { type: 'onAdLoaded', width: 400, height: 60 } } },
    },
  };
}
