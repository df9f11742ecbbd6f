import { linkOpenings } from './openings';
import type { DeepLinks } from './types';

/** A page opened at its plain address was not opened by a link. */
const pageAddress = globalThis.location && location.pathname !== '/' ? location.href : undefined;

export const deepLinks: DeepLinks = linkOpenings(async () => pageAddress);
