import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const mapFeature = {
  screens: {
    [ScreenConstant.SEND_LOCATION_SCREEN]: async () =>
      (await import('./screens/SendLocationScreen')).SendLocationScreen,
  },
} satisfies Feature;
