/*
 * A known business is locked when less than one whole unit of `qr_remaining_duration` is left: 0.9
 * is cut to 0 and locks, 1 does not. A missing duration counts as 0, and a missing business is not
 * locked.
 */
import type { BusinessRecord } from '@/core/network/answers/business';

export const isBusinessQrLocked = (business?: BusinessRecord): boolean =>
  !!business && Math.trunc(business.qr_remaining_duration ?? 0) <= 0;
