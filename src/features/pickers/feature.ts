import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const pickersFeature = {
  screens: {
    [ScreenConstant.CALENDAR_PICKER_SCREEN]: async () =>
      (await import('./screens/CalendarPickerScreen')).CalendarPickerScreen,
  },
  modals: {
    [ModalName.MY_CALENDAR_PICKER]: async () => (await import('./components/MyCalendarPicker')).MyCalendarPicker,
    [ModalName.SCROLL_DATE_TIME_PICKER_MODAL]: async () =>
      (await import('./components/ScrollDateTimePickerModal')).ScrollDateTimePickerModal,
    [ModalName.TASK_EVENT_SETTING_TIME_MODAL]: async () =>
      (await import('./components/TaskEventSettingTimeModal')).TaskEventSettingTimeModal,
  },
} satisfies Feature;
