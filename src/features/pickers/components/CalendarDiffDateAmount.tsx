/*
 * Turns the two picked dates into one summary with a labelled start, a length and a labelled end.
 * The mode read from the calendar context decides the wording, the unit of the length and whether
 * the hourly flag goes to the time formatter. Counting and formatting are left to the imported
 * helpers, and RangeSummary does the drawing.
 */
import { View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { formatMinuteToHour } from '@/core/utils/clock';
import { DatePickerType } from '@/core/utils/datePickerType';
import { getDayJs, getDiffDayBetween, getNightBetween, type DateInput } from '@/core/utils/dates';
import { formatHotelBookingTime } from '../functions/bookingTimes';
import { useCalendar } from '../hooks/useCalendar';
import { RangeSummary } from './RangeSummary';

interface CalendarDiffDateAmountProps {
  fromDate?: DateInput;
  toDate?: DateInput;
  style?: StyleProp<ViewStyle>;
}

/** Sums up the picker's range: a rent in hours, a stay in nights, anything else in days. */
export function CalendarDiffDateAmount({ fromDate, toDate, style }: CalendarDiffDateAmountProps) {
  const { t } = useTranslation();
  const { mode } = useCalendar();
  // While either end is missing, an empty View keeps the caller's style in the layout. Both hooks
  // stand above this return because hooks must run in the same order on every render.
  if (!fromDate || !toDate) return <View style={style} />;

  const isHourly = mode === DatePickerType.rentByHour;
  const isStay = mode === DatePickerType.rentOneNight || mode === DatePickerType.rentManyDays;
  const isHotel = isHourly || isStay;

  function length() {
    // A rent from 09:00 to 11:30 hands 150 minutes to the formatter.
    if (isHourly) return formatMinuteToHour(getDayJs(toDate).diff(getDayJs(fromDate), 'minute'));
    // From check-in to check-out on the next day is one night, though it touches two days.
    if (isStay) return t('title_business_hotel_night_amount').format(Math.max(getDiffDayBetween(fromDate, toDate), 1));
    return t('title_app_day_amount').format(getNightBetween(fromDate, toDate));
  }

  return (
    <RangeSummary
      start={{
        label: t(isHotel ? 'title_business_hotel_day_in' : 'title_app_start_day'),
        text: formatHotelBookingTime(fromDate, isHourly),
      }}
      length={length()}
      end={{
        label: t(isHotel ? 'title_business_hotel_day_out' : 'title_app_end_day'),
        text: formatHotelBookingTime(toDate, isHourly),
      }}
      style={style}
    />
  );
}
