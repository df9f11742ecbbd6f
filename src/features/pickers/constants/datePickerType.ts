/** What the date and time picker asks for. */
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
