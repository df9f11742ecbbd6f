import type { Translate } from '@/core/i18n/i18n';
import { FORMAT_HOUR_MINUTE } from '@/core/utils/dates';
import { monthNames } from '@/core/utils/dayNames';

/** The picker's own form of a day. These texts sort like their days, so they are compared as texts. */
export const DAY_FORMAT = 'YYYY/MM/DD';

const FROM_SUNDAY = [7, 1, 2, 3, 4, 5, 6];

export const getCalendarConfigs = (t: Translate) => ({
  dayNames: FROM_SUNDAY.map(day => t(`title_app_date_day_names_${day}`)),
  dayNamesShort: FROM_SUNDAY.map(day => t(`title_app_date_day_names_short_${day}`)),
  monthNames: monthNames(t),
  selectedFormat: DAY_FORMAT,
  dateFormat: DAY_FORMAT,
  monthYearFormat: t('app_date_MMMYYYY'),
  timeFormat: FORMAT_HOUR_MINUTE,
  buttonSelect: t('btn_calendar_select') as string,
  buttonApply: t('btn_calendar_apply'),
  buttonCancel: t('btn_calendar_cancel'),
});

export type CalendarConfigs = ReturnType<typeof getCalendarConfigs>;
