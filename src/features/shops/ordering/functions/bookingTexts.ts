/*
 * Turns a booking and its state into texts and rows for display: when it is, the badge and title
 * of its state, what can be done with it, and the details for the shop and for the client. Both
 * lists of details take date and time from getBookingDate, so they agree on which fields count.
 * Colours and titles of states come from one shared map. Translations are looked up when a
 * function is called, not when the module loads, so they follow the language in use at that time.
 */
import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';
import { formatDate, formatDateHHmm, formatDateMMDDYYYYHHmm, formatDateTimeDefaultServer } from '@/core/utils/dates';
import { formatNumber } from '@/core/utils/number';
import { isHotelBusiness } from '@/features/shops/business/functions/categories';
import { ActionReservationType, BookingState, ReasonCancelType } from '../constants/bookings';

/** What is read of a booking. */
export interface Booking {
  /** "YYYY-MM-DD" and "HH:mm". */
  arrival_date?: string | null;
  /**
   * May be missing, as in a booking for the whole day. getBookedTime then gives an empty string
   * and leaves out the date as well.
   */
  arrival_time?: string | null;
  /** The moment of arrival. It holds over the two fields above. */
  booking_at?: string | null;
  /**
   * Read here only to tell a hotel from other shops, which decides whether the first row of the
   * details speaks of a room or a table.
   */
  business?: { business_areas?: string[] | null } | null;
  /** The table or room. */
  table_data?: { name?: string | null } | null;
  /**
   * If this is unknown, the shop's details leave the value blank, while the client's details show
   * it as 0. The same goes for the children.
   */
  number_of_adults?: number | null;
  number_of_child?: number | null;
  voucher?: { discount_code?: string | null } | null;
  use_points?: number | null;
  note?: string | null;
}

/** A row of a booking's details. Whoever draws it translates the title. */
interface InfoRow {
  title: TextKey;
  value?: string | number | null;
}

// --- When ---

export const getBookedTime = (booking?: Booking): string =>
  booking?.arrival_time ? formatDateMMDDYYYYHHmm(`${booking.arrival_date} ${booking.arrival_time}`) : '';

/** For display. */
export function getBookingDate({ booking_at, arrival_date, arrival_time }: Booking) {
  // Both parts are taken from the one moment and not mixed with the stored fields. With booking_at
  // "2026-04-01 09:05" and an arrival_date of 2026-03-14, the result is "04/01/2026" and "09:05".
  if (booking_at) return { arrival_date: formatDate(booking_at), arrival_time: formatDateHHmm(booking_at) };
  // Only the date is reformatted; the time is passed on as stored. A booking with nothing but the
  // date 2026-03-14 gives "03/14/2026" and an empty time.
  return { arrival_date: arrival_date ? formatDate(arrival_date) : '', arrival_time: arrival_time ?? '' };
}

/** "YYYY-MM-DD HH:mm". */
export function getBookingTime(booking?: Booking): string | undefined {
  if (!booking) return undefined;
  const { booking_at, arrival_date, arrival_time } = booking;
  // Trimming removes the space that a missing half leaves behind: a date alone gives "2026-03-14".
  // With neither half the result is an empty string, which differs from the undefined for no
  // booking at all.
  return booking_at ? formatDateTimeDefaultServer(booking_at) : `${arrival_date ?? ''} ${arrival_time ?? ''}`.trim();
}

// --- Its state ---

const states = new Map<unknown, [textColor: string, tinColor: string, title: TextKey]>([
  [BookingState.IS_WAITING_CONFIRM, ['#FB8500', '#FEE7CC', 'title_reservation_is_waiting_confirm']],
  [BookingState.COMPLETED, ['#00A379', '#CCEBE3', 'title_reservation_confirmed']],
  [BookingState.CANCELED, ['#E32D27', '#F9D5D4', 'title_reservation_cancel']],
  [BookingState.BOOMED, ['#0B0A0A', '#E7E7EE', 'title_reservation_boom']],
  [BookingState.ALL, ['black', 'white', 'title_reservation_all']],
]);

/** The colours of a state's badge: its text, and the tint behind it. */
export function getReservationColor(state: unknown) {
  // A state without an entry, such as "confirmed", gets the same black on white as ALL.
  const [textColor, tinColor] = states.get(state) ?? ['black', 'white'];
  return { textColor, tinColor };
}

/**
 * States that are not in the map share one fallback title, so "confirmed" and "waiting_payment"
 * read alike.
 */
export const getReservationTitle = (state: unknown): string =>
  i18n.t(states.get(state)?.[2] ?? 'title_reservation_none');

/**
 * The order of this list is the order of the result. ALL has colours and a title in the map but is
 * not listed here.
 */
export const getReservationTab = () =>
  [BookingState.IS_WAITING_CONFIRM, BookingState.COMPLETED, BookingState.CANCELED, BookingState.BOOMED].map(type => ({
    type,
    name: getReservationTitle(type),
  }));

// --- What can be done with it ---

export const getReservationActionTitles = () => [
  { type: ActionReservationType.CONTACT_RESTAURANT, name: i18n.t('title_reservation_contact_restaurant') },
  { type: ActionReservationType.CANCEL_BOOKING, name: i18n.t('title_reservation_cancel_booking') },
];

/**
 * `value` is the translated text and changes with the language, so `type` is what tells the
 * reasons apart reliably.
 */
export const getReasonClientCancelBookingList = () => [
  { type: ReasonCancelType.CHANGE_TIME, value: i18n.t('title_cancel_booking_change_time') },
  { type: ReasonCancelType.CHANGE_CANT_COME, value: i18n.t('title_cancel_booking_change_not_half') },
  { type: ReasonCancelType.CHANGE_RESERVATION, value: i18n.t('title_cancel_booking_change_reservation') },
  { type: ReasonCancelType.OTHER, value: i18n.t('title_cancel_booking_reason_different') },
];

// --- Its details ---

const count = (people?: number | null) => (people === undefined || people === null ? '' : Number(people));

/**
 * The shop's view. count keeps 0 as a number and turns only null and undefined into a blank, so
 * "no children" and "not known" stay distinct.
 */
export function getTitleInformationOwnerBooking(booking: Booking): InfoRow[] {
  const { arrival_date, arrival_time } = getBookingDate(booking);
  return [
    {
      title: isHotelBusiness(booking.business)
        ? 'title_owner_booking_detail_info_room_name'
        : 'title_owner_booking_detail_info_table_name',
      value: booking.table_data?.name ?? '',
    },
    { title: 'title_owner_booking_detail_info_check_in_date', value: arrival_date },
    { title: 'title_owner_booking_detail_info_check_in_hours', value: arrival_time },
    { title: 'title_owner_booking_detail_info_adult_number', value: count(booking.number_of_adults) },
    { title: 'title_owner_booking_detail_info_children_number', value: count(booking.number_of_child) },
  ];
}

/**
 * The client's view adds voucher, points and note. A missing voucher gives a blank and missing
 * points are formatted as 0, but the note is passed on untouched and may be null or undefined.
 */
export function getClientBookingInfo(booking: Booking): InfoRow[] {
  const { arrival_date, arrival_time } = getBookingDate(booking);
  // The translated text has a place for the number, which format fills in.
  const people = (amount?: number | null) => i18n.t('title_title_booking_detail_info_person').format(amount ?? 0);
  return [
    {
      title: isHotelBusiness(booking.business)
        ? 'title_booking_detail_info_room_name'
        : 'title_booking_detail_info_table_name',
      value: booking.table_data?.name ?? '',
    },
    { title: 'title_booking_detail_info_check_in_date', value: arrival_date },
    { title: 'title_booking_detail_info_check_in_hours', value: arrival_time },
    { title: 'title_booking_detail_info_adult_number', value: people(booking.number_of_adults) },
    { title: 'title_booking_detail_info_children_number', value: people(booking.number_of_child) },
    { title: 'title_booking_detail_info_voucher', value: booking.voucher?.discount_code ?? '' },
    { title: 'title_booking_detail_info_point_user', value: formatNumber(booking.use_points ?? 0) },
    { title: 'title_booking_detail_note', value: booking.note },
  ];
}
