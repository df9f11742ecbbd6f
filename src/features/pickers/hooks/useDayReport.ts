import { useEffect, useEffectEvent } from 'react';
import { useCalendar } from './useCalendar';

/** Reports the selected day on mount and after every change. */
export function useDayReport(onDateChange: (day: string) => void) {
  const [{ selectedDate }] = useCalendar().state;
  const report = useEffectEvent(onDateChange);
  useEffect(() => report(selectedDate), [selectedDate]);
}
