import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { advertising } from '@/core/platform/advertising';
import { AdsType, getAdUnitId } from '@/core/ui/ads/adUnits';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { playAd } from '../data/demonstrations';
import { keepAdLoaded } from '../data/rewardedAds';

const KEYWORDS = ['fashion', 'clothing'];

/** An advertisement that is rewarded when it has been watched. */
export function useRewardAds(onEarnedReward: () => void) {
  const { t } = useTranslation();
  const ads = useRef<ReturnType<typeof keepAdLoaded>>(undefined);
  const [state, setState] = useState({ isLoaded: false, isShowing: false });
  const onEarned = useEffectEvent(onEarnedReward);

  useEffect(() => {
    const unitId = getAdUnitId(AdsType.REWARDED);
    const ad = advertising.createRewardedAd({ unitId, keywords: KEYWORDS, demonstrate: playAd });
    const kept = keepAdLoaded(ad, { onEarned, onChange: setState });
    ads.current = kept;
    return () => {
      kept.stop();
      hideLoading();
    };
  }, []);

  async function showRewardAds() {
    showLoading();
    const isShown = await ads.current?.show();
    hideLoading();
    if (!isShown) showError(t('error_ads_not_ready'));
  }
  return { ...state, showRewardAds };
}
