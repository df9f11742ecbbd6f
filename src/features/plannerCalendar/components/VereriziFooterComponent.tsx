import { StyleSheet, View } from 'react-native';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTabView } from '@/core/ui/tabs/MyTabView';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { getDaysInMonth } from '@/core/utils/clock';
import { formatDateDefaultServer, formatDateMMDDYYYY, getDayJs } from '@/core/utils/dates';
import { useToday } from '@/core/utils/hooks/useClock';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useVereriziStore } from '@/features/planner/hooks/useVereriziStore';
import { VereriziHeaderItemComponent } from './VereriziHeaderItemComponent';

export const STRIP_HEIGHT = normalize(90);

/** The days of the selected month, with the selected one in the middle. */
export function VereriziFooterComponent({ onDateChange }: { onDateChange: (date: Date | string) => void }) {
  const { color } = useTheme();
  const today = useToday();
  const isInFront = useIsInFront();
  const { dateSelected, setDateSelected } = useVereriziStore();
  const days = getDaysInMonth(dateSelected);

  function select(date: string) {
    setDateSelected(date);
    onDateChange(date);
  }

  useEmitter('UPDATE_DATE_VERERIZI_HEADER', ({ date }) => {
    const announced = formatDateDefaultServer(date)!;
    // The store may have moved on to another month, and the strip must show the day whose list is shown.
    if (isInFront() && !days.some(day => day.date === announced)) select(announced);
  });

  return (
    <View style={[styles.strip, { backgroundColor: color.background.primary, borderColor: color.interface[30] }]}>
      <MyTabView
        filterTags={days.map(day => ({ ...day, name: formatDateMMDDYYYY(day.date) }))}
        filterTag={getDayJs(dateSelected).date()}
        onTabPress={day => select(days[Number(day) - 1]!.date)}
        isFixed={false}
        showIndicator={false}
        tabSpacing={Spacing.xls}
        initialNumToRender={days.length}
        contentContainerStyle={styles.content}
        renderTab={(item, isSelected) => <VereriziHeaderItemComponent {...{ item, isSelected, today }} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { height: STRIP_HEIGHT, justifyContent: 'center', borderTopWidth: 1 },
  content: { alignItems: 'center', paddingHorizontal: Spacing.xs },
});
