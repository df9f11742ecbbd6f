import type { LaunchScreen } from './types';

/** A browser shows an empty page until the app draws, so there is nothing to take away. */
export const launchScreen: LaunchScreen = { keep: () => {}, hide: () => {} };
