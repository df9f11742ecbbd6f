import type { ReactElement, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { DatePickerType } from '@/core/utils/datePickerType';
import type { DateInput, DateRange } from '@/core/utils/dates';
import type { HolidayPayRepeatType } from '@/features/shops/business/constants/holidayPayRepeatType';
import type { DayDisplayType } from './dayDisplayType';

/** Values that travel with a pick. The picker works on a copy, and some modes add to it. */
export interface PickerCustomData {
  /** With `hasCheckWorkingTime`, this group's working time is shown under the days. */
  groupId?: string;
  hasCheckWorkingTime?: boolean;
  /** The chosen slots of a booking or an hourly rent. */
  startTime?: DateInput;
  endTime?: DateInput;
  bookingDistanceMinus?: number;
  tableUseTime?: number;
  repeatType?: HolidayPayRepeatType;
  [field: string]: unknown;
}

export interface CalendarOptions {
  backgroundColor: string;
  textHeaderColor: string;
  textDefaultColor: string;
  selectedTextColor: string;
  mainColor: string;
  textSecondaryColor: string;
  borderColor: string;
  textFontSize: number;
  textHeaderFontSize: number;
  headerAnimationDistance: number;
  daysAnimationDistance: number;
}

/** What the picker adds to the `subDay` element under each day. */
export interface SubDayProps {
  dayType?: DayDisplayType;
  fontWeight?: '400' | '500';
}

/** The parameters of the dialog, the screen and the inline picker alike. */
export interface CalendarPickerParams {
  /** `datepicker` by default. */
  mode?: DatePickerType;
  /** Picks a range of days. */
  isMultiple?: boolean;
  /** Shown first. "HH:mm" in the modes `time` and `time_minute`. */
  selected?: DateInput;
  rangeSelected?: { fromDate?: DateInput; toDate?: DateInput };
  /** These limit days only: callers check the time of day themselves. */
  minimumDate?: DateInput;
  maximumDate?: DateInput;
  minuteInterval?: number;
  /**
   * Receives "YYYY-MM-DD HH:mm", "YYYY-MM-DD" or "HH:mm", depending on the mode, and a number in `number_only`.
   * It is declared as a method so that callers can name the kind of value and `type` that they expect.
   */
  onTimePickerChange?(value: string | number, type: unknown, customData?: PickerCustomData): void;
  /** Both ends come as "YYYY/MM/DD". */
  onMultiplePickerChange?: (range: DateRange, customData?: PickerCustomData) => void;
  /** Passed back to `onTimePickerChange`. */
  type?: unknown;
  closeModalInProps?: (isCancelled: boolean) => void;
  /** A single pick doesn't close the dialog or screen. */
  needKeepModal?: boolean;
  productId?: string | number;
  businessId?: string | number;
  headerTitle?: string;
  headerComponent?: ReactNode;
  buttonSelect?: string;
  /** Shown in place of 0. With it, the wheels of `time_minute` and `number_only` start at 0. */
  zeroTitle?: string;
  minutesArrayLength?: number;
  initNumberValue?: number;
  hasNumberOnlyFooter?: boolean;
  /** Without the buttons, each day is reported at once, the first one as soon as the picker shows. */
  isShowFooterButtonCalendar?: boolean;
  /** A planner item: a range can't start after its repeats have ended. */
  event?: { repeat_end_type?: string | null; repeat_until?: DateInput };
  style?: StyleProp<ViewStyle>;
  /** Shows the planner's items in the month. */
  isVereriziSelect?: boolean;
  isTask?: boolean;
  customData?: PickerCustomData;
  subHeader?: ReactNode;
  scrollable?: boolean;
  disableDateChange?: boolean;
  subDay?: ReactElement<SubDayProps>;
  /** The label of a minute or a number. */
  onCustomDisplay?: (value: number, mode: DatePickerType) => string;
  isGregorian?: boolean;
  reverse?: boolean | 'unset';
  options?: Partial<CalendarOptions>;
}
