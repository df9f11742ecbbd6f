/*
 * Takes everything from `unavailable` except rewarded ads, which are played by the caller's
 * `demonstrate`. Each ad has its own listener sets: `load` reports whether the local back-end
 * answered, and `show` reports how the demonstration ended.
 */
import { askLocalBackEnd } from '../endpoints/askLocalBackEnd';
import type { Advertising, RewardedAd } from './types';
import { unavailable } from './unavailable';

type Listeners = { [Event in 'loaded' | 'earned' | 'closed' | 'failed']: Set<(error: Error) => void> };

/** There are no ads in a browser. With the local back-end, a rewarded one is a plain page that stands for it. */
export const advertising: Advertising = {
  ...unavailable,
  createRewardedAd({ demonstrate }): RewardedAd {
    const listeners: Listeners = { loaded: new Set(), earned: new Set(), closed: new Set(), failed: new Set() };
    const tell = (event: keyof Listeners, error = new Error(event)) =>
      listeners[event].forEach(listener => listener(error));
    const listenTo = (event: keyof Listeners) => (listener: (error: Error) => void) => {
      listeners[event].add(listener);
      return () => void listeners[event].delete(listener);
    };
    return {
      // The products aren't used, and no ids are asked for: only whether the request succeeds
      // decides between `loaded` and `failed`.
      load: () =>
        void askLocalBackEnd('store/products', { ids: [] }).then(
          () => tell('loaded'),
          (error: Error) => tell('failed', error),
        ),
      async show() {
        // `earned` comes before `closed` and is left out if the page wasn't watched to its end.
        // `show` resolves without waiting for either.
        const play = async () => {
          if (await demonstrate()) tell('earned');
          tell('closed');
        };
        void play();
      },
      onLoaded: listenTo('loaded'),
      onEarnedReward: listenTo('earned'),
      onClosed: listenTo('closed'),
      onFailed: listenTo('failed'),
    };
  },
};
