import type { RewardedAd } from '@/core/platform/advertising/types';

interface AdEvents {
  onEarned: () => void;
  /** Whether an ad is loaded, and whether it is on the screen. */
  onChange: (state: AdState) => void;
}

export interface AdState {
  isLoaded: boolean;
  isShowing: boolean;
}

const BEFORE_LOADING = 1000;
const CHECK_EVERY = 200;
const LONGEST_WAIT = 2000;

/** Keeps one rewarded ad loaded, so that it can be shown soon after a press. */
export function keepAdLoaded(ad: RewardedAd, { onEarned, onChange }: AdEvents) {
  let state: AdState = { isLoaded: false, isShowing: false };
  let loading: ReturnType<typeof setTimeout> | undefined;
  let waiting: ReturnType<typeof setInterval> | undefined;

  const change = (changed: Partial<AdState>) => {
    state = { ...state, ...changed };
    onChange(state);
  };
  const loadSoon = () => {
    clearTimeout(loading);
    loading = setTimeout(() => ad.load(), BEFORE_LOADING);
  };
  const ends = [
    ad.onLoaded(() => change({ isLoaded: true })),
    ad.onEarnedReward(onEarned),
    ad.onFailed(() => {
      console.debug('CheckAds: no ad was loaded');
      change({ isLoaded: false });
    }),
    ad.onClosed(() => {
      change({ isLoaded: false, isShowing: false });
      loadSoon();
    }),
  ];
  loadSoon();

  /** Resolves to whether an ad is loaded within two seconds. */
  const waitForAd = () =>
    new Promise<boolean>(resolve => {
      let waited = 0;
      clearInterval(waiting);
      waiting = setInterval(() => {
        waited += CHECK_EVERY;
        if (!state.isLoaded && waited < LONGEST_WAIT) return;
        clearInterval(waiting);
        resolve(state.isLoaded);
      }, CHECK_EVERY);
    });

  return {
    /** Resolves to whether an ad is being shown. */
    async show(): Promise<boolean> {
      // After a failed load nothing else would ask for another one.
      if (!state.isLoaded) ad.load();
      if (!(await waitForAd())) return false;
      change({ isShowing: true });
      try {
        await ad.show();
        return true;
      } catch {
        change({ isLoaded: false, isShowing: false });
        loadSoon();
        return false;
      }
    },
    stop() {
      clearTimeout(loading);
      clearInterval(waiting);
      ends.forEach(end => end());
    },
  };
}
