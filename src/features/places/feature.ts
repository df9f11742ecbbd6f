/*
 * Registers the two map screens under their route names, each behind a dynamic import that runs
 * when its loader is called.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const placesFeature = {
  screens: {
    [ScreenConstant.MAP_PICKER]: async () => (await import('./screens/MapPickerScreen')).MapPickerScreen,
    [ScreenConstant.MAP_SEARCH_AUTO_COMPLETE_SCREEN]: async () =>
      (await import('./screens/MapSearchAutoCompleteScreen')).MapSearchAutoCompleteScreen,
  },
} satisfies Feature;
