import type { TokenHandOver } from './types';

export const tokenHandOver: TokenHandOver = { available: false, sendData: () => {} };
