import type { ComponentType } from 'react';

export interface BannerProps {
  unitId: string;
  /** One of the ad service's banner sizes. Defaults to the full screen width. */
  size?: string;
  /** Called with the ad's height in layout points. */
  onLoaded: (height: number) => void;
  onFailed?: (error: Error) => void;
}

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
  /** False until an account is set up: no banner renders and no rewarded ad loads. */
  readonly available: boolean;
  setTestDevices(ids: string[]): Promise<void>;
  /** Resolves when the service is ready. */
  initialize(): Promise<void>;
  /** Renders one banner. Undefined while the service is unavailable. */
  readonly Banner?: ComponentType<BannerProps>;
  createRewardedAd(unitId: string, keywords?: string[]): RewardedAd;
}
