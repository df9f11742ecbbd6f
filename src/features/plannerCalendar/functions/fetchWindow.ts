import { addYears, formatDateDefaultServer, getDayJs, type DateInput } from '@/core/utils/dates';

/** The days whose items have been fetched, as "YYYY-MM-DD". */
export interface FetchWindow {
  start: string;
  end: string;
}

/** Two years with the date in the middle. */
export const windowAround = (date: DateInput): FetchWindow => ({
  start: formatDateDefaultServer(addYears(date, -1))!,
  end: formatDateDefaultServer(addYears(date, 1))!,
});

/** Whether the date lies between the ends. The ends themselves don't count. */
export function isInWindow(window: FetchWindow | undefined, date: DateInput) {
  const day = formatDateDefaultServer(getDayJs(date))!;
  return !!window && day > window.start && day < window.end;
}
