import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const shoppingMallFeature = {
  memberScreens: {
    [ScreenConstant.ADVERTISE_SHOPPING_MALL_SETTING_SCREEN]: async () =>
      (await import('./screens/AdvertiseShoppingMallSettingScreen')).AdvertiseShoppingMallSettingScreen,
    [ScreenConstant.MY_BUSINESS_LIST_SELECTOR_SCREEN]: async () =>
      (await import('./screens/MyBusinessListSelectorScreen')).MyBusinessListSelectorScreen,
    [ScreenConstant.TOVIK_ORDER_HISTORY_SCREEN]: async () =>
      (await import('./screens/TovikOrderHistoryScreen')).TovikOrderHistoryScreen,
  },
} satisfies Feature;
