import type { DateInput } from '@/core/utils/dates';

/** A photo or video of an album or a message, as the photo grid reads it. */
export interface GridImage {
  id?: string | number | null;
  url?: string | null;
  file_data?: { url?: string | null } | null;
  name?: string | null;
  origin_name?: string | null;
  /** In milliseconds. */
  duration?: number | null;
  created_at?: DateInput;
  /** When the server stops keeping it. */
  expired_at?: DateInput;
  /** Who added it to the album. */
  owner?: string | null;
  /** The number and time of the message that carried it. */
  messageId?: number;
  sentAt?: DateInput;
}
