/*
 * Puts a month grid with planner dots above the items of one day and the summary of the chosen
 * range. All three follow the calendar's shared state, and `useDayReport` is given the caller's
 * callback.
 */
import { VereriziCalendarTaskItem } from '@/features/planner/components/VereriziCalendarTaskItem';
import { useItemIds } from '@/features/planner/hooks/useItemIds';
import { useCalendar } from '../hooks/useCalendar';
import { useDayReport } from '../hooks/useDayReport';
import { MonthView } from './MonthView';
import { VereriziCalendarDiffDateAmount } from './VereriziCalendarDiffDateAmount';
import { VereriziSelectDays } from './VereriziSelectDays';

/** The month calendar that shows what is planned already: dots on the days, and the items of the chosen one. */
export function VereriziCalendar({ onDateChange }: { onDateChange: (day: string) => void }) {
  const [{ activeDate, isMultiple, selectedDateRange }] = useCalendar().state;
  // One day is asked for, so only the first list matters; it counts as empty while missing. With a
  // range, that day is its end.
  const [ids = []] = useItemIds([isMultiple ? selectedDateRange.toDate : activeDate]);
  useDayReport(onDateChange);
  return (
    <>
      <MonthView>
        <VereriziSelectDays />
      </MonthView>
      {ids.map(id => (
        <VereriziCalendarTaskItem key={id} eventId={id} />
      ))}
      <VereriziCalendarDiffDateAmount {...selectedDateRange} />
    </>
  );
}
