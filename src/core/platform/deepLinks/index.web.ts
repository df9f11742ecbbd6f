import { linkOpenings } from './openings';
import type { DeepLinks } from './types';

/** Opening the root path doesn't count as a deep link. */
const pageAddress = globalThis.location && location.pathname !== '/' ? location.href : undefined;

export const deepLinks: DeepLinks = linkOpenings(async () => pageAddress);
