import { links } from '../links';
import type { PhoneDialer } from './types';

export const phoneDialer: PhoneDialer = {
  // Strips formatting characters, and escapes "#", which would start a URL fragment.
  openSystemDialer: number => links.open(`tel:${number.replace(/[^\d+*#]/g, '').replaceAll('#', '%23')}`),
};
