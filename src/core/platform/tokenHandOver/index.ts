/*
 * No token is handed over here: sending does nothing and reading resolves to undefined.
 */
import type { ShareToken } from './types';

export const tokenHandOver: ShareToken = { available: false, sendData: () => {}, getTokenTovik: async () => undefined };
