/*
 * Resolves at once and loads nothing, so callers can await it.
 */
import type { LoadFonts } from './types';

export const loadFonts: LoadFonts = async () => {};
