/*
 * Offers no printers in a browser: connecting there is refused.
 */
import type { Printers } from './types';
import { noPrinters } from './unavailable';

export const printers: Printers = noPrinters;
