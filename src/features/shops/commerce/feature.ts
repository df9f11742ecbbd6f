/*
 * Offers the store's watchers and the theme lookup of this feature at the start, and further
 * watchers through a dynamic import, which runs when later is called.
 */
import type { Feature } from '@/core/feature';
import { store } from '@/core/store/store';
import { registerBusinessThemes } from '@/core/ui/theme/useCustomTheme';
import { customThemeSelector } from './data/clientSlice';
import { customerWatchers } from './data/customerWorkers';

export const commerceFeature = {
  atStart: {
    watchers: customerWatchers,
    // get reads the state at each call, so it doesn't hold on to an old theme.
    setUp: () =>
      registerBusinessThemes({ get: id => customThemeSelector(id)(store.getState()), subscribe: store.subscribe }),
  },
  later: async () => ({ watchers: (await import('./data/shoppingWorkers')).shoppingWatchers }),
} satisfies Feature;
