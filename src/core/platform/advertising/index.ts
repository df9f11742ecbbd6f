/*
 * Picks the native ad service if its module is linked, otherwise `unavailable`.
 */
import { isLinked } from '../isLinked';
import { mobileAds } from './mobileAds';
import type { Advertising } from './types';
import { unavailable } from './unavailable';

export const advertising: Advertising = isLinked('RNGoogleMobileAdsModule') ? mobileAds : unavailable;
