import type { StrongRandom } from './types';

/**
 * Web Crypto throws if asked for more than 65,536 bytes at once.
 */
export const random: StrongRandom = { bytes: count => crypto.getRandomValues(new Uint8Array(count)) };
