import { getRandomValues } from 'expo-crypto';
import type { StrongRandom } from './types';

// Libraries look for it where browsers have it.
const scope = globalThis as { crypto?: Partial<Crypto> };
scope.crypto ??= {};
scope.crypto.getRandomValues ??= getRandomValues as Crypto['getRandomValues'];

export const random: StrongRandom = { bytes: count => getRandomValues(new Uint8Array(count)) };
