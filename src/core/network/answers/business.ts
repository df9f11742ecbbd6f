import { code, id, number, openRecord, type Decoded } from '../shapes';

export const BusinessRecord = openRecord(
  { id },
  {
    /** The requesting user's role in the business. */
    role: code,
    /** Its QR codes are locked at 0. */
    qr_remaining_duration: number,
  },
);
export type BusinessRecord = Decoded<typeof BusinessRecord>;
