import { StyleSheet, View } from 'react-native';
import type { GridDay } from '../functions/monthGrid';
import { layOutWeek, type DayLists } from '../functions/weekLayout';
import { useVereriziEventByIdDB } from '../hooks/useVereriziEventByIdDB';
import { ContinuousSegmentsItem } from './ContinuousSegmentsItem';
import type { MonthLook } from './monthSizes';

interface ContinuousSegmentsProps {
  weekDays: readonly GridDay[];
  lists: DayLists;
  look: MonthLook;
}

/** The bars over a week. The columns share one observation of the database. */
export function ContinuousSegments({ weekDays, lists, look }: ContinuousSegmentsProps) {
  const items = useVereriziEventByIdDB(lists);
  const columns = layOutWeek(
    weekDays.map(({ date }) => lists[date]),
    items,
    look.sizes.rows,
  );
  return (
    <View style={styles.layer}>
      {weekDays.map(({ date, disabled }, dayIndex) => (
        <ContinuousSegmentsItem key={date} layout={columns[dayIndex]!} {...{ dayIndex, disabled, look }} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
