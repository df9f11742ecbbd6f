/** The modes of the date and time picker. */
export enum DatePickerType {
  datepicker,
  calendar,
  monthYear,
  time,
  calendarBooking,
  time_minute,
  number_only,
  calendarTakeaway,
  rentByHour,
  rentOneNight,
  rentManyDays,
  holidayPayPicker,
  registerQueue,
}

const fullScreenModes = new Set([
  DatePickerType.datepicker,
  DatePickerType.calendar,
  DatePickerType.calendarBooking,
  DatePickerType.calendarTakeaway,
  DatePickerType.registerQueue,
]);

/** These need a screen of their own; the others fit into a dialog. */
export const isCalendarFullScreenMode = (mode: DatePickerType) => fullScreenModes.has(mode);
