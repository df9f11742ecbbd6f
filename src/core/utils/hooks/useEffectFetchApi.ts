import { interactions } from '@/core/platform/interactions';
import { useWatchedEffect } from './useWatchedEffect';

/** Loads once touches and animations have ended, so that a screen slides in smoothly. */
export const useEffectFetchApi = (loader: () => unknown, watched: readonly unknown[] = []) =>
  useWatchedEffect(() => interactions.runAfter(loader), watched);
