import { links } from '../links';
import type { PhoneDialer } from './types';

export const phoneDialer: PhoneDialer = {
  // "#" would begin another part of the address; everything but a number's own characters is for reading only.
  openSystemDialer: number => links.open(`tel:${number.replace(/[^\d+*#]/g, '').replaceAll('#', '%23')}`),
};
