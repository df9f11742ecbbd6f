/*
 * Loads the business workers by dynamic import, not before `later` is called.
 */
import type { Feature } from '@/core/feature';

export const businessFeature = {
  later: async () => ({ watchers: (await import('./data/workers')).businessWatchers }),
} satisfies Feature;
