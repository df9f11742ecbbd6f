import { mobileAds } from './mobileAds';
import type { Advertising } from './types';
import { unavailable } from './unavailable';

/**
 * Without the operator's app id, the build leaves the service's native side out (`react-native.config.js`), because it
 * would crash the app at start.
 */
export const advertising: Advertising = process.env.EXPO_PUBLIC_AD_APP_ID ? mobileAds : unavailable;
