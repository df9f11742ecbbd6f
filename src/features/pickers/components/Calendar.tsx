/*
 * Puts together the calendar of the date picker for the current mode: a month of days or just
 * today's date on top, then the working hours if asked for, then wheels, time slots or a summary.
 * The modes share one picker state, read through `useCalendar`, so the parts don't pass choices to
 * each other: what the slots write into the custom data is what the summary beside them reads.
 * Days and times leave by separate callbacks, and the ref reaches through to the time slots.
 */
import CalendarDays from 'lucide-react-native/icons/calendar-days';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextBoldSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useCalendar } from '../hooks/useCalendar';
import { useDayReport } from '../hooks/useDayReport';
import { BookingTimeComponent, type BookingTimeHandle } from './BookingTimeComponent';
import { CalendarDiffDateAmount } from './CalendarDiffDateAmount';
import { Days } from './Days';
import { HolidayPayRepeatComponent } from './HolidayPayRepeatComponent';
import { MonthView } from './MonthView';
import { TakeAwayView } from './TakeAwayView';
import { TimePickerView } from './TimePickerView';

interface CalendarProps {
  onDateChange: (day: string) => void;
  onTimeChange: (time: string) => void;
  /** Reaches the time slots, in the modes that have them. */
  ref?: Ref<BookingTimeHandle>;
}

function TodayLine() {
  const { t } = useTranslation();
  const { color } = useTheme();
  return (
    <View style={styles.today}>
      <CalendarDays size={normalize(20)} color={color.text[80]} />
      <MyTextBold>{formatDateMMDDYYYY(useToday())}</MyTextBold>
      <MyTextSm>{`(${t('title_time_today')})`}</MyTextSm>
    </View>
  );
}

/**
 * Shows only the first entry of the group's working times, and nothing while the group or its
 * hours aren't known.
 */
function WorkingTimeBox({ groupId }: { groupId?: string }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const hours = useGroup(groupId)?.settings?.working_times?.[0];
  if (!hours) return null;
  return (
    <View style={[styles.workingTime, { backgroundColor: color.background.secondary }]}>
      <MyTextSm>{t('title_calendar_working_time')}</MyTextSm>
      <MyTextBoldSm>{`${hours.start_time} ~ ${hours.end_time}`}</MyTextBoldSm>
    </View>
  );
}

/** What stands under the days in each mode. */
function LowerPart({ onTimeChange, ref }: Omit<CalendarProps, 'onDateChange'>) {
  // The mode decides what is mounted. A part that isn't returned below never runs its hooks, so
  // the slots are requested in the two modes that show them, and in the others the ref stays
  // empty.
  const { mode, state, minuteInterval } = useCalendar();
  const [{ isMultiple, selectedDateRange, customData }] = state;
  // The slots report a cleared choice with nothing. That stops here, so `onTimeChange` gets real
  // times only, as strings.
  const onTimeSelected = (time?: string | number) => time && onTimeChange(String(time));
  const wheels = <TimePickerView minuteInterval={minuteInterval} onTimeSelect={onTimeSelected} style={styles.wheels} />;
  const slots = <BookingTimeComponent ref={ref} onTimeSelect={onTimeSelected} />;

  switch (mode) {
    case DatePickerType.datepicker:
      return wheels;
    case DatePickerType.calendarBooking:
      return (
        <>
          {slots}
          <MyDivider />
        </>
      );
    // In `registerQueue` no month stands above this, so only the time is left to choose with the
    // wheels.
    case DatePickerType.calendarTakeaway:
    case DatePickerType.registerQueue:
      return (
        <>
          <MyDivider />
          <TakeAwayView />
          {wheels}
        </>
      );
    // Counts from the start to the end time in the custom data. A new day empties both, and the
    // summary then gets neither.
    case DatePickerType.rentByHour:
      return (
        <>
          {slots}
          <CalendarDiffDateAmount fromDate={customData?.startTime} toDate={customData?.endTime} />
        </>
      );
    case DatePickerType.holidayPayPicker:
      return (
        <>
          <MyDivider />
          <HolidayPayRepeatComponent />
        </>
      );
    // In the plain calendar the summary appears only when several days can be chosen; for a single
    // day this is false and React draws nothing. Modes not named above show it either way.
    default:
      return (isMultiple || mode !== DatePickerType.calendar) && <CalendarDiffDateAmount {...selectedDateRange} />;
  }
}

/** The month calendar, with the wheels, slots or summary of its mode. */
export function Calendar({ onDateChange, ...lowerPart }: CalendarProps) {
  const { mode, state } = useCalendar();
  const [{ heightCalendar, customData }] = state;
  // Called here rather than in the month, so it also runs in `registerQueue`, where no month is
  // mounted.
  useDayReport(onDateChange);
  return (
    <View style={styles.calendar}>
      {mode === DatePickerType.registerQueue ? (
        <TodayLine />
      ) : (
        <MonthView height={heightCalendar}>
          <Days />
        </MonthView>
      )}
      {customData?.hasCheckWorkingTime && <WorkingTimeBox groupId={customData.groupId} />}
      <LowerPart {...lowerPart} />
    </View>
  );
}

/**
 * The calendar has a fixed width but shrinks with a narrower parent instead of overflowing it.
 */
const styles = StyleSheet.create({
  calendar: { width: normalize(343), maxWidth: '100%', alignSelf: 'center' },
  today: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.xs,
    height: normalize(52),
  },
  workingTime: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    marginHorizontal: Spacing.md,
    padding: Spacing.sm,
    borderRadius: RadiusSizes.md,
  },
  wheels: { marginTop: normalize(20), marginBottom: Spacing.xs },
});
