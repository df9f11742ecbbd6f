import type { ComponentType } from 'react';

export interface BannerProps {
  unitId: string;
  /** One of the service's banner sizes; without it, as wide as the screen. */
  size?: string;
  /** With the advertisement's height, in layout points. */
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

/** The outside advertising service, which needs an account of the operator's own. */
export interface Advertising {
  /** False while no account is set up: no banner is drawn, and no rewarded advertisement ever loads. */
  readonly available: boolean;
  setTestDevices(ids: string[]): Promise<void>;
  /** Resolves when the service is ready. */
  initialize(): Promise<void>;
  /** Draws one banner. Absent while the service is unavailable. */
  readonly Banner?: ComponentType<BannerProps>;
  createRewardedAd(unitId: string, keywords?: string[]): RewardedAd;
}
