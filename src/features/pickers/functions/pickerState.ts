import { DatePickerType } from '@/core/utils/datePickerType';
import { getDayJs, type DateInput, type DateRange } from '@/core/utils/dates';
import { assignDeep } from '@/core/utils/objects';
import type { PickerCustomData } from '../constants/calendarPickerParams';
import type { utils } from './calendarUtils';

/** What all views of one picker share. Days are "YYYY/MM/DD" texts, which may be followed by a time. */
export interface PickerState {
  /** A day of the month on show. */
  activeDate: string;
  selectedDate: string;
  selectedDateRange: Partial<DateRange>;
  /** "HH:mm": where the wheels start. */
  currentTime: string;
  heightCalendar: number;
  monthOpen: boolean;
  timeOpen: boolean;
  customData?: PickerCustomData;
  mode: DatePickerType;
  isMultiple: boolean;
}

export type PickerAction = ({ type: 'set' } & Partial<PickerState>) | { type: 'toggleMonth' } | { type: 'toggleTime' };

/** The height of the day grid as last measured, so that the next picker opens at its final size. */
export const DEFAULT_HEIGHT_CALENDAR: { value?: number } = {};
const UNMEASURED_HEIGHT = 250;

const wheelModes = new Set([DatePickerType.time, DatePickerType.time_minute, DatePickerType.number_only]);

export interface PickerStart {
  mode: DatePickerType;
  isMultiple?: boolean;
  selected?: DateInput;
  range?: Partial<DateRange>;
  currentTime?: string;
  customData?: PickerCustomData;
}

function firstDay({ selected, range }: PickerStart, rules: utils) {
  // In the time modes `selected` is a time, not a day.
  const given = [selected, range?.fromDate].find(date => date && getDayJs(date).isValid());
  // Select reports the first day untouched, so it must be one that could have been chosen.
  return given
    ? rules.getFormated(rules.getDate(given))
    : rules.getFormated(rules.withinLimits(new Date()), 'dateFormat');
}

export function firstPickerState(start: PickerStart, rules: utils): PickerState {
  const { mode, isMultiple = false, range = {}, currentTime, customData } = start;
  const { minimumDate } = rules.data;
  const day = firstDay(start, rules);
  return {
    activeDate: day,
    selectedDate: day,
    selectedDateRange: range,
    currentTime: currentTime || (minimumDate ? rules.getTime(minimumDate) : rules.getTimeNow()),
    heightCalendar: DEFAULT_HEIGHT_CALENDAR.value ?? UNMEASURED_HEIGHT,
    monthOpen: mode === DatePickerType.monthYear,
    timeOpen: wheelModes.has(mode),
    customData: customData && assignDeep<PickerCustomData>({}, customData),
    mode,
    isMultiple,
  };
}

export function pickerReducer(state: PickerState, action: PickerAction): PickerState {
  switch (action.type) {
    case 'set': {
      const { type: _, ...fields } = action;
      return { ...state, ...fields };
    }
    case 'toggleMonth':
      return { ...state, monthOpen: !state.monthOpen };
    case 'toggleTime':
      return { ...state, timeOpen: !state.timeOpen };
    default:
      throw new Error('Unexpected action');
  }
}
