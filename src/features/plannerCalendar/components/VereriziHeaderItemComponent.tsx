import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold, MyTextXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { getDayOnWeekDisplay, type MonthDay } from '@/core/utils/clock';
import { getDiffDayBetween } from '@/core/utils/dates';
import { getDateOfWeekHearColor } from '@/features/planner/functions/calendarDays';

interface VereriziHeaderItemProps {
  item: MonthDay;
  isSelected: boolean;
  /** "YYYY-MM-DD" */
  today: string;
}

/** A day of the date strip, with its distance from today. */
export function VereriziHeaderItemComponent({ item, isSelected, today }: VereriziHeaderItemProps) {
  const theme = useTheme();
  const { t } = useTranslation();
  const color = getDateOfWeekHearColor(theme, item);
  const distance = getDiffDayBetween(today, item.date);
  return (
    <View
      style={[
        styles.chip,
        { borderColor: isSelected ? theme.color.primary : theme.color.interface[30] },
        isSelected && { backgroundColor: `${theme.color.primary}14` },
      ]}
    >
      <MyTextBold autolink={false} style={[styles.day, { color }]}>
        {item.day}
      </MyTextBold>
      <MyTextXs autolink={false} style={[styles.line, { color }]}>
        {getDayOnWeekDisplay(item.dayOfWeek, t)}
      </MyTextXs>
      <MyTextXs autolink={false} style={[styles.line, styles.small]}>
        {t('title_vererizi_today')}
      </MyTextXs>
      <MyTextXs autolink={false} style={[styles.line, styles.small]}>
        {distance === 0 ? '' : `${distance > 0 ? '+' : ''}${distance}`}
      </MyTextXs>
    </View>
  );
}

const styles = StyleSheet.create({
  chip: {
    minWidth: normalize(42),
    alignItems: 'center',
    paddingHorizontal: Spacing.xxs,
    paddingVertical: Spacing.xxxs,
    borderWidth: normalize(1),
    borderRadius: normalize(6),
  },
  day: { fontSize: FontSizes.xl, lineHeight: normalize(25), marginTop: 0, paddingBottom: 0 },
  line: { lineHeight: normalize(15), marginTop: 0, paddingBottom: 0 },
  small: { fontSize: normalize(10), lineHeight: normalize(13), minHeight: normalize(13) },
});
