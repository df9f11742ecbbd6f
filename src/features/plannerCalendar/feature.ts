import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const plannerCalendarFeature = {
  screens: {
    [ScreenConstant.VERERIZI_TASK_MONTH_SCREEN]: async () =>
      (await import('./screens/VereriziTaskMonth2Screen')).VereriziTaskMonth2Screen,
    [ScreenConstant.VERERIZI_SCREEN]: async () => (await import('./screens/VereriziScreen')).VereriziScreen,
    [ScreenConstant.VERERIZI_HOLIDAY_DETAIL_SCREEN]: async () =>
      (await import('./screens/HolidaysDetailScreen')).HolidaysDetailScreen,
  },
  memberScreens: {
    [ScreenConstant.VERERIZI_HOLIDAY_SETTING_SCREEN]: async () =>
      (await import('./screens/VereriziSettingHolidayScreen')).VereriziSettingHolidayScreen,
  },
} satisfies Feature;
