import { StyleSheet, View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useCalendar } from '../hooks/useCalendar';

export function WeekdayRow() {
  const { utils, options } = useCalendar();
  const names = utils.config.dayNamesShort;
  // The other calendar's weeks start on Saturday.
  const inOrder = utils.data.isGregorian ? names : [...names.slice(-1), ...names.slice(0, -1)];
  return (
    <View aria-hidden style={[styles.row, utils.flexDirection]}>
      {inOrder.map(name => (
        <MyText
          key={name}
          numberOfLines={1}
          style={[styles.name, { color: options.textSecondaryColor, fontSize: options.textFontSize }]}
        >
          {name}
        </MyText>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: Spacing.xs },
  name: { flex: 1, textAlign: 'center' },
});
