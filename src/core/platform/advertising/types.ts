import type { ComponentType } from 'react';

export interface BannerProps {
  unitId: string;
  /** One of the ad service's banner sizes. Defaults to the full screen width. */
  size?: string;
  /** Called with the ad's height in layout points. */
  onLoaded: (height: number) => void;
  onFailed?: (error: Error) => void;
}

export interface RewardedAdOptions {
  unitId: string;
  keywords: string[];
  /** Shown in place of the ad where there is only a demonstration. Resolves to whether it was watched to its end. */
  demonstrate: () => Promise<boolean>;
}

/** One ad at a time; after it has closed, the next can be loaded. The `on...` methods return an unsubscribe function. */
export interface RewardedAd {
  load(): void;
  show(): Promise<void>;
  onLoaded(listener: () => void): () => void;
  onEarnedReward(listener: () => void): () => void;
  onClosed(listener: () => void): () => void;
  onFailed(listener: (error: Error) => void): () => void;
}

/** The third-party ad service. The operator needs an account with it. */
export interface Advertising {
  setTestDevices(ids: string[]): Promise<void>;
  /** Resolves when the service is ready. */
  initialize(): Promise<void>;
  /** Renders one banner. Undefined where the service is unavailable. */
  readonly Banner?: ComponentType<BannerProps>;
  createRewardedAd(options: RewardedAdOptions): RewardedAd;
}
