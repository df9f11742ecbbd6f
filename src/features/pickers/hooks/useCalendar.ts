/*
 * Shares one picker's parameters, state and date rules with the components inside it through a
 * React context. `DatePickerProps` joins the caller's parameters to what the picker adds, and the
 * context value puts the mode, the reducer pair and the date utilities on top. Components read it
 * with `useCalendar` and change it by dispatching actions.
 */
import { createContext, use, type Dispatch } from 'react';
import type { DatePickerType } from '@/core/utils/datePickerType';
import type { DateRange } from '@/core/utils/dates';
import type { CalendarOptions, CalendarPickerParams, PickerCustomData } from '../constants/calendarPickerParams';
import type { CalendarConfigs } from '../functions/calendarConfigs';
import type { utils } from '../functions/calendarUtils';
import type { PickerAction, PickerState } from '../functions/pickerState';

/** The caller's parameters, and what `CalendarPickerComponent` adds to them. */
export interface DatePickerProps extends CalendarPickerParams {
  configs: CalendarConfigs;
  range?: DateRange;
  currentTime?: string;
  selectorStartingYear: number;
  selectorEndingYear: number;
  onCancel: () => void;
  onSelectedDateChange: (day?: string, wheels?: string | number, customData?: PickerCustomData) => void;
  onSelectedMultipleDateChange: (range: DateRange, customData?: PickerCustomData) => void;
}

export interface CalendarContextValue extends DatePickerProps {
  mode: DatePickerType;
  state: [PickerState, Dispatch<PickerAction>];
  utils: utils;
  options: CalendarOptions;
}

/**
 * The default is an empty object under a cast, so `useCalendar().state` is undefined without a
 * provider above and destructuring it throws.
 */
export const CalendarContext = createContext({} as CalendarContextValue);

/** The state, parameters and date rules of the picker around this component. */
export const useCalendar = () => use(CalendarContext);
