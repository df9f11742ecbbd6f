import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const addressesFeature = {
  screens: {
    [ScreenConstant.CHOOSE_COUNTRY]: async () => (await import('./screens/ChooseCountryScreen')).ChooseCountryScreen,
  },
} satisfies Feature;
