import { monthOf, weeksOf } from '../functions/monthGrid';
import type { MonthLook } from './monthSizes';
import { WeekBlockComponent } from './WeekBlockComponent';

/** The six weeks of a month. */
export function RenderMonth({ page, look }: { page: number; look: MonthLook }) {
  const weeks = weeksOf(monthOf(page));
  // The React Compiler passes over a component that returns a bare list, and all weeks would render at each turn.
  return (
    <>
      {weeks.map(weekDays => (
        <WeekBlockComponent
          key={weekDays[0]!.date}
          weekDays={weekDays}
          isLast={weekDays === weeks.at(-1)}
          look={look}
        />
      ))}
    </>
  );
}
