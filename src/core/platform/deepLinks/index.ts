/*
 * Feeds the address that launched the app and those arriving later into one shared record,
 * dropping share addresses on both paths.
 */
import { Linking } from 'react-native';
import { isShareAddress } from '../sharedData/shareAddress';
import { linkOpenings } from './openings';
import type { DeepLinks } from './types';

const openings = linkOpenings(async () => {
  const address = await Linking.getInitialURL();
  // Without a usable address nothing is recorded, so the next `latest` asks again.
  return address && !isShareAddress(address) ? address : undefined;
});

Linking.addEventListener('url', ({ url }) => {
  if (!isShareAddress(url)) openings.opened(url);
});

export const deepLinks: DeepLinks = openings;
