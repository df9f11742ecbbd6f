import { code, flag, id, label, list, number, openRecord, text, type Decoded } from '../shapes';

/** A day on which the business is closed. */
export const CloseDateModel = openRecord({ date: text }, {});
export type CloseDateModel = Decoded<typeof CloseDateModel>;

const hours = { is_active: flag, start_time: label, end_time: label, days_of_week: list(number) };

/** Opening hours, on some days of the week. */
export const WorkingTimeModel = openRecord({ id }, hours);
export type WorkingTimeModel = Decoded<typeof WorkingTimeModel>;

export const BreakTimeModel = openRecord({ id }, hours);
export type BreakTimeModel = Decoded<typeof BreakTimeModel>;

/** A time ("HH:mm") for which customers may book. */
export const BookingTimeModel = openRecord({ booking_time: label }, { id: code });
export type BookingTimeModel = Decoded<typeof BookingTimeModel>;
