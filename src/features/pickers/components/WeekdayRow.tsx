import { StyleSheet, View } from 'react-native';
import { FontSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useCalendar } from '../hooks/useCalendar';
import { GRID_MARGIN } from './DayGrid';

export function WeekdayRow() {
  const { utils, options } = useCalendar();
  const names = utils.config.dayNamesShort;
  // The other calendar's weeks start on Saturday.
  const inOrder = utils.data.isGregorian ? names : [...names.slice(-1), ...names.slice(0, -1)];
  // Arabic has no shorter names. At the usual size they would run into one line.
  const fontSize = names.some(name => name.length > 5) ? FontSizes.xs : options.textFontSize;
  return (
    <View aria-hidden style={[styles.row, utils.flexDirection]}>
      {inOrder.map(name => (
        <MyText key={name} numberOfLines={1} style={[styles.name, { color: options.textSecondaryColor, fontSize }]}>
          {name}
        </MyText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: Spacing.xs, paddingHorizontal: GRID_MARGIN },
  name: { flex: 1, textAlign: 'center' },
});
