import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import type { GridDay } from '../functions/monthGrid';
import { useDayListsByWeek } from '../hooks/useDayListsByWeek';
import { ContinuousSegments } from './ContinuousSegments';
import type { MonthLook } from './monthSizes';
import { RenderDayCell } from './RenderDayCell';

interface WeekBlockProps {
  weekDays: readonly GridDay[];
  isLast: boolean;
  look: MonthLook;
}

/** A week of the month's grid: its days, and the bars over them. */
export function WeekBlockComponent({ weekDays, isLast, look }: WeekBlockProps) {
  const { color } = useTheme();
  const lists = useDayListsByWeek(weekDays);
  return (
    <View style={[styles.week, !isLast && [styles.divided, { borderColor: color.interface[30] }]]}>
      {weekDays.map(day => (
        <RenderDayCell key={day.date} day={day} entry={lists[day.date]} look={look} />
      ))}
      <ContinuousSegments weekDays={weekDays} lists={lists} look={look} />
    </View>
  );
}

const styles = StyleSheet.create({
  week: { flex: 1, flexDirection: 'row' },
  divided: { borderBottomWidth: 1 },
});
