import { useSyncExternalStore } from 'react';
import { formatDateDefaultServer, getRelativeTimeDisplayString, type DateInput } from '@/core/utils/dates';
import { watchTime } from '@/core/utils/passingTime';

/**
 * What follows from the time, such as whether something has expired. `read` may look at the clock, which a component
 * must not do while it renders: what it shows would stay as it was.
 */
export const useByClock = <T extends string | number | boolean | undefined>(read: () => T) =>
  useSyncExternalStore(watchTime, read, read);

/** Today as "YYYY-MM-DD". */
export const useToday = () => useByClock(() => formatDateDefaultServer(new Date())!);

/** "5 minutes ago" */
export const useTimeAgo = (date: DateInput) => useByClock(() => getRelativeTimeDisplayString(date));
