import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { useCalendar } from './useCalendar';

/** Reports the selected day on mount and after every change. */
export function useDayReport(onDateChange: (day: string) => void) {
  const [{ selectedDate }] = useCalendar().state;
  useWatchedEffect(() => onDateChange(selectedDate), [selectedDate]);
}
