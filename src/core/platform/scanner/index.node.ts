/*
 * Scanner for a client without a screen: the view stays empty and reading a picture rejects.
 */
import type { Scanner } from './types';

export const scanner: Scanner = {
  View: () => null,
  readPicture: () => Promise.reject(new Error('A client without a screen reads no pictures.')),
};
