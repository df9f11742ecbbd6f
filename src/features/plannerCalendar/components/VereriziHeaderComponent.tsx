import { getNowClean, isSameDay } from '@/core/utils/dates';
import { getMonthOther } from '@/features/planner/functions/calendarDays';
import { useVereriziStore } from '@/features/planner/hooks/useVereriziStore';
import { moveToMonth } from '../functions/monthGrid';
import { PlannerHeader } from './PlannerHeader';

/** The day screen's header. It moves by months and keeps the day of the month. */
export function VereriziHeaderComponent({ onDateChange }: { onDateChange: (date: Date | string) => void }) {
  const { dateSelected, setDateSelected } = useVereriziStore();

  function select(date: Date | string) {
    setDateSelected(date);
    onDateChange(date);
  }

  return (
    <PlannerHeader
      month={dateSelected}
      onChangeMonth={by => select(getMonthOther(dateSelected, by))}
      onPickMonth={date => select(moveToMonth(dateSelected, date))}
      onToday={() => {
        if (!isSameDay(dateSelected, new Date())) select(getNowClean());
      }}
    />
  );
}
