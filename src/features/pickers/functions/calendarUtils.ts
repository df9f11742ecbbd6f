import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDate, formatDateHHmm, getDayJs, type DateInput, type DateValue } from '@/core/utils/dates';
import { DAY_FORMAT, type CalendarConfigs } from './calendarConfigs';

export interface DaySlot {
  day: number;
  dayString: string;
  /** "YYYY/MM/DD" */
  date: string;
  disabled: boolean;
}

interface UtilsSettings {
  minimumDate?: DateInput;
  maximumDate?: DateInput;
  isGregorian?: boolean;
  mode?: DatePickerType;
  reverse?: boolean | 'unset';
  configs: CalendarConfigs;
  /** The system already lays rows out from the right. */
  isRTL?: boolean;
}

const PERSIAN_ZERO = 0x06f0;
const SIX_WEEKS = 42;

const minutesOfDay = (date: DateInput) => getDayJs(date).hour() * 60 + getDayJs(date).minute();

/** The date rules of one picker: its limits, formats and digits. */
export class utils {
  readonly data: { minimumDate?: DateInput; maximumDate?: DateInput; isGregorian: boolean; reverse: boolean };
  readonly config: CalendarConfigs;
  readonly flexDirection: { flexDirection: 'row' | 'row-reverse' };

  constructor({
    minimumDate,
    maximumDate,
    isGregorian = true,
    mode,
    reverse = 'unset',
    configs,
    isRTL,
  }: UtilsSettings) {
    this.data = { minimumDate, maximumDate, isGregorian, reverse: reverse === 'unset' ? !isGregorian : reverse };
    const hasTime = mode === DatePickerType.time || mode === DatePickerType.datepicker;
    this.config = hasTime ? { ...configs, selectedFormat: `${configs.dateFormat} ${configs.timeFormat}` } : configs;
    this.flexDirection = { flexDirection: this.data.reverse && !isRTL ? 'row-reverse' : 'row' };
  }

  // Texts

  getDate = (date: DateInput) => getDayJs(date).startOf('day');
  getFormated = (date: DateInput, key: 'selectedFormat' | 'dateFormat' | 'timeFormat' = 'selectedFormat') =>
    formatDate(date, this.config[key]);
  getFormatedDate = (date?: DateInput, format = DAY_FORMAT) => formatDate(date, format);
  getTime = (date: DateInput) => this.getFormated(date, 'timeFormat');
  getTimeNow = () => this.getTime(new Date());
  getToday = () => this.getFormated(new Date(), 'dateFormat');
  getMonthName = (month: number) => this.config.monthNames[month] ?? '';
  getYear = (date: DateInput) => this.toPersianNumber(getDayJs(date).year());
  getMonth = (date: DateInput) => getDayJs(date).month();
  getMonthYearText = (date: DateInput) =>
    this.config.monthYearFormat
      .replace('YYYY', this.getYear(date))
      .replace('MMM', this.getMonthName(this.getMonth(date)));
  formatTime = (date?: DateInput) => (date ? formatDateHHmm(date) : '00:00');

  toEnglish = (text: string) => text.replace(/[\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) - PERSIAN_ZERO));
  toPersianNumber = (value: string | number) =>
    this.data.isGregorian
      ? this.toEnglish(String(value))
      : String(value).replace(/\d/g, digit => String.fromCharCode(PERSIAN_ZERO + Number(digit)));

  // Limits. They count by whole days.

  private isBeforeMinimum = (date: DateValue) =>
    !!this.data.minimumDate && date.isBefore(this.getDate(this.data.minimumDate), 'day');
  private isAfterMaximum = (date: DateValue) =>
    !!this.data.maximumDate && date.isAfter(this.getDate(this.data.maximumDate), 'day');

  /** The limit that the day lies beyond, if any. */
  private passedLimit(date: DateValue) {
    if (this.isBeforeMinimum(date)) return this.data.minimumDate;
    return this.isAfterMaximum(date) ? this.data.maximumDate : undefined;
  }

  checkMonthDisabled = (date: DateInput) =>
    this.isBeforeMinimum(getDayJs(date).endOf('month')) || this.isAfterMaximum(getDayJs(date).startOf('month'));
  checkArrowMonthDisabled = (date: DateInput, previous: boolean) =>
    this.checkMonthDisabled(getDayJs(date).add(previous ? -1 : 1, 'month'));
  checkSelectMonthDisabled = (date: DateInput, month: number) => this.checkMonthDisabled(getDayJs(date).month(month));
  checkYearDisabled = (year: number, isMax: boolean) => {
    const limit = isMax ? this.data.maximumDate : this.data.minimumDate;
    if (!limit) return false;
    return isMax ? year >= getDayJs(limit).year() : year <= getDayJs(limit).year();
  };

  /** The date in another year, or the limit that it would pass, just as the caller gave it. */
  validYear = (date: DateInput, year: number): DateInput => {
    const moved = getDayJs(date).year(year);
    return this.passedLimit(moved) ?? this.getFormated(moved);
  };

  /** The nearest day within the limits. */
  withinLimits = (date: DateInput) => this.getDate(this.passedLimit(getDayJs(date)) ?? date);

  /** The day text of a date moved to another month, kept within the limits. */
  moveToMonth = (date: DateInput, year: number, month: number) =>
    this.getFormated(this.withinLimits(getDayJs(this.validYear(date, year)).month(month)));

  validateTimeMinMax = (time: DateInput, min?: DateInput, max?: DateInput) =>
    !(min && minutesOfDay(time) < minutesOfDay(min)) && !(max && minutesOfDay(time) > minutesOfDay(max));

  // Month grids

  private slotOf = (date: DateValue, disabled: boolean): DaySlot => ({
    day: date.date(),
    dayString: this.toPersianNumber(date.date()),
    date: this.getFormated(date, 'dateFormat'),
    disabled,
  });

  /** Weeks start on Sunday, and on Saturday in the other calendar. */
  private slotsBefore = (first: DateValue) => (first.day() + (this.data.isGregorian ? 0 : 1)) % 7;

  /** The days of a month, after an empty slot for each weekday before the first. */
  getMonthDays = (date: DateInput): (DaySlot | undefined)[] => {
    const first = getDayJs(date).startOf('month');
    const days = Array.from({ length: first.daysInMonth() }, (_, index) => first.add(index, 'day'));
    return [
      ...Array.from({ length: this.slotsBefore(first) }, () => undefined),
      ...days.map(day => this.slotOf(day, this.passedLimit(day) !== undefined)),
    ];
  };

  /** Six full weeks. The days of the neighbouring months are disabled, and the limits don't apply. */
  vereriziGetMonthDays = (date: DateInput): DaySlot[] => {
    const first = getDayJs(date).startOf('month');
    return Array.from({ length: SIX_WEEKS }, (_, index) => {
      const day = first.add(index - this.slotsBefore(first), 'day');
      return this.slotOf(day, day.month() !== first.month());
    });
  };
}
