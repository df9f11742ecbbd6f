import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { PlannerHoliday } from '@/core/network/answers/planner';
import { normalize } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { dayColors, lunarLabel } from '../functions/dayLooks';
import type { GridDay } from '../functions/monthGrid';
import { clipped } from './clipped';
import type { MonthLook } from './monthSizes';

interface BasicDayProps {
  day: GridDay;
  holidays?: readonly PlannerHoliday[] | null;
  look: MonthLook;
  /** Leaves the right half free. */
  isNumberOnly: boolean;
}

/** The number of a day, with a solar term or the lunar date beside it. */
export function BasicDay({ day, holidays, look, isNumberOnly }: BasicDayProps) {
  const theme = useTheme();
  const { t } = useTranslation();
  const { today, country, sizes } = look;
  const isToday = day.date === today;
  const colors = dayColors(theme, day.date, isToday, holidays, country);
  const label = lunarLabel(day.date, t);
  const lineHeight = sizes.text * 1.4;
  return (
    <View aria-disabled={day.disabled} style={[styles.row, { height: sizes.top }, day.disabled && styles.disabled]}>
      <MyTextMedium
        autolink={false}
        style={[
          styles.text,
          styles.number,
          { fontSize: sizes.text, lineHeight, color: colors.text, backgroundColor: colors.mark },
          isToday && [styles.today, { minWidth: lineHeight }],
        ]}
      >
        {day.day}
      </MyTextMedium>
      {label !== '' && !isNumberOnly && (
        <MyText
          autolink={false}
          numberOfLines={1}
          ellipsizeMode="clip"
          style={[styles.text, styles.label, { fontSize: sizes.label, lineHeight, color: theme.color.text[60] }]}
        >
          {label}
        </MyText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: normalize(2),
    gap: normalize(2),
    pointerEvents: 'none',
  },
  disabled: { opacity: 0.4 },
  text: { marginTop: 0, paddingBottom: 0 },
  number: { flexShrink: 0, borderRadius: normalize(5), overflow: 'hidden', textAlign: 'center' },
  today: { paddingHorizontal: normalize(2) },
  label: { flexShrink: 1, ...clipped },
});
