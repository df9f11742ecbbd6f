/*
 * Maps the screen names of the address feature to loaders. Each screen module is imported only
 * when its loader is called, and satisfies checks the shape without widening the type, so the
 * exact keys stay known to whoever reads them.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const addressesFeature = {
  screens: {
    [ScreenConstant.CHOOSE_DISTRICT]: async () => (await import('./screens/ChooseDistrictScreen')).ChooseDistrictScreen,
    [ScreenConstant.SELECT_ADDRESS]: async () => (await import('./screens/SelectAddressScreen')).SelectAddressScreen,
    [ScreenConstant.CHOOSE_COUNTRY]: async () => (await import('./screens/ChooseCountryScreen')).ChooseCountryScreen,
  },
  memberScreens: {
    [ScreenConstant.CHOOSE_ADDRESS_SCREEN]: async () =>
      (await import('./screens/ChooseAddressScreen')).ChooseAddressScreen,
    [ScreenConstant.CREATE_USER_ADDRESS_SCREEN]: async () =>
      (await import('./screens/CreateUserAddressScreen')).CreateUserAddressScreen,
  },
} satisfies Feature;
