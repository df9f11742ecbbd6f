/*
 * Passes addresses to the system through React Native and turns a rejection into false.
 */
import { Linking } from 'react-native';
import type { Links } from './types';

export const links: Links = {
  open: address =>
    Linking.openURL(address).then(
      () => true,
      () => false,
    ),
  reserve: () => ({ open: links.open, release() {} }),
};
