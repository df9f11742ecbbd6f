/*
 * A browser has no such bar, so the answer is undefined.
 */
import type { NavigationBarModule } from './types';

export const navigationBar: NavigationBarModule = { getNavigationBarInfo: async () => undefined };
