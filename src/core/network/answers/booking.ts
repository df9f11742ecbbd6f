import { code, flag, label, list, listOrNone, number, record, type Decoded } from '../shapes';
import { ShopRecord } from './business';

/** `time` is "HH:mm". */
export const BookingTime = record({ time: label }, { id: code, can_book: flag });
export type BookingTime = Decoded<typeof BookingTime>;

/** The slots of one product on one day. `table_use_time` is how many minutes a booking occupies it. */
export const BookingTableTimes = record(
  {},
  { booking_times: list(BookingTime), table_use_time: number, booking_distance_minus: number },
);
export type BookingTableTimes = Decoded<typeof BookingTableTimes>;

/** A business's opening hours on one day. */
export const WorkingDay = record(
  {},
  { is_close_date: flag, working_times: list(record({ start_time: label, end_time: label })) },
);
export type WorkingDay = Decoded<typeof WorkingDay>;

/** The bookings that a business has received. */
export const BookingsAnswer = record({ bookings: listOrNone(ShopRecord) });
export type BookingsAnswer = Decoded<typeof BookingsAnswer>;
