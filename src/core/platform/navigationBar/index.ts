/*
 * Combines the bar's current visibility with the bottom inset measured at launch, which is 0 if
 * there are no metrics.
 */
import { getVisibilityAsync } from 'expo-navigation-bar';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import type { NavigationBarModule } from './types';

export const navigationBar: NavigationBarModule = {
  async getNavigationBarInfo() {
    const isVisible = (await getVisibilityAsync()) === 'visible';
    return { isVisible, height: initialWindowMetrics?.insets.bottom ?? 0 };
  },
};
