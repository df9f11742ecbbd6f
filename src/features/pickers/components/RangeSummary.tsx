/*
 * Draws a divider and, under it, a row with two labelled texts and a pill between them. It holds
 * no state: the texts come ready for display from the caller, and the component itself reads only
 * the pill's colour from the theme. Both ends go through the same small component, so they stay
 * alike.
 */
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyDivider } from '@/core/ui/layout/dividers';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextMediumSm, MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';

interface End {
  label: string;
  text: string;
}

const RangeEnd = ({ label, text }: End) => (
  <View style={styles.end}>
    <MyTextSm style={styles.centred}>{label}</MyTextSm>
    <MyTextBold style={styles.centred}>{text}</MyTextBold>
  </View>
);

interface RangeSummaryProps {
  start: End;
  length: string;
  end: End;
  style?: StyleProp<ViewStyle>;
}

/** The two ends of a range, with its length between them. */
export function RangeSummary({ start, length, end, style }: RangeSummaryProps) {
  const { color } = useTheme();
  return (
    <View style={style}>
      <MyDivider isDark />
      <View style={styles.row}>
        <RangeEnd {...start} />
        <View style={[styles.pill, { backgroundColor: color.interface[30] }]}>
          <MyTextMediumSm style={styles.centred}>{length}</MyTextMediumSm>
        </View>
        <RangeEnd {...end} />
      </View>
    </View>
  );
}

/**
 * Both ends have `flex: 1`, so they share equally what the pill leaves and the pill stays in the
 * middle. The pill's radius of 22 is half its height of 44, which makes its short sides round.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.xs,
  },
  end: { flex: 1, gap: Spacing.xxxs },
  centred: { textAlign: 'center' },
  pill: {
    maxWidth: '32%',
    height: normalize(44),
    paddingHorizontal: Spacing.sm,
    borderRadius: normalize(22),
    ...globalStyles.center,
  },
});
