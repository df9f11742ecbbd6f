/*
 * Formats a range's two dates and its length for `RangeSummary`, choosing the labels by whether
 * the calendar is for a task. It renders nothing until both dates are set, so a half-chosen range
 * shows no summary.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { getDiffDayBetween, type DateRange } from '@/core/utils/dates';
import { formatHotelBookingTime } from '../functions/bookingTimes';
import { useCalendar } from '../hooks/useCalendar';
import { RangeSummary } from './RangeSummary';

/** The start and end of a task or an event, and how many days it lasts. */
export function VereriziCalendarDiffDateAmount({
  fromDate,
  toDate,
  style,
}: Partial<DateRange> & { style?: StyleProp<ViewStyle> }) {
  // Both end days count, hence the 1 added to the difference: from 3 to 5 March the difference is
  // 2 and the length 3 days, and a range within one day has the length 1.
  const { t } = useTranslation();
  const { isTask } = useCalendar();
  if (!fromDate || !toDate) return null;
  return (
    <RangeSummary
      start={{
        label: t(isTask ? 'title_create_vererizi_todo_start_time' : 'title_create_vererizi_dday_start_time'),
        text: formatHotelBookingTime(fromDate),
      }}
      length={t('title_app_day_amount').format(getDiffDayBetween(fromDate, toDate) + 1)}
      end={{
        label: t(isTask ? 'title_create_vererizi_todo_end_time' : 'title_create_vererizi_dday_end_time'),
        text: formatHotelBookingTime(toDate),
      }}
      style={style}
    />
  );
}
