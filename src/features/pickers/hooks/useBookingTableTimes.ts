import { useId, useState } from 'react';
import type { BookingTableTimes } from '@/core/network/answers/booking';
import { orderApi } from '@/core/network/services/laterRegistry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';

const NO_TIMES: BookingTableTimes = { booking_times: [], table_use_time: 0 };

/** The slots of the day that was asked for last. */
export function useBookingTableTimes() {
  const [bookingTableTimesResponse, setResponse] = useState<BookingTableTimes>();
  const asker = useId();

  /** Resolves to the slots, or to nothing when the request failed or a newer one has replaced it. */
  async function fetchBookingTableTimes(
    table_id: string | number | undefined,
    business_id: string | number | undefined,
    arrival_date: string,
  ) {
    const isWanted = latest(`table times of ${asker}`);
    let times: BookingTableTimes | undefined;
    await underOverlay(
      () => orderApi.fetchBookingTableTimes({ table_id, business_id, arrival_date }),
      answer => (times = answer),
    );
    if (!isWanted()) return undefined;
    setResponse(times ?? NO_TIMES);
    return times;
  }

  return {
    bookingTableTimesResponse,
    /** The last request has failed: the day may well have free times. */
    hasFailed: bookingTableTimesResponse === NO_TIMES,
    fetchBookingTableTimes,
  };
}
