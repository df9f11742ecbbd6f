/*
 * Supplies random bytes from `expo-crypto`. Loading it also fills in the global `crypto`, but
 * replaces nothing that exists already.
 */
import { getRandomValues } from 'expo-crypto';
import type { StrongRandom } from './types';

// Polyfills `crypto.getRandomValues` for libraries that expect it.
const scope = globalThis as { crypto?: { getRandomValues?: unknown } };
scope.crypto ??= {};
scope.crypto.getRandomValues ??= getRandomValues;

export const random: StrongRandom = { bytes: count => getRandomValues(new Uint8Array(count)) };
