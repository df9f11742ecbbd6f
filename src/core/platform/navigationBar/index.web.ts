import type { NavigationBar } from './types';

export const navigationBar: NavigationBar = { getNavigationBarInfo: async () => undefined };
