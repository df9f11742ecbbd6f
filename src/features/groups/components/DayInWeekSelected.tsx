/*
 * Lets the person pick days of the week by tapping round toggles. The chosen days are kept in
 * local state, which starts from initDaysSelected, and toggle updates that state and reports the
 * whole new list to the parent.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { TouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextMediumXs } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ALL_DAYS } from '../constants/workingTime';

interface DayInWeekSelectedProps {
  /** Read once. 0 is Monday. */
  initDaysSelected?: readonly number[] | null;
  /** Gets the days in the order in which they were tapped. */
  onDaysSelected?: (days: number[]) => void;
}

/** Seven toggles, one for each day of the week. */
export function DayInWeekSelected({ initDaysSelected, onDaysSelected }: DayInWeekSelectedProps) {
  const { t } = useTranslation();
  const { color } = useTheme();
  // Later changes of the prop don't reach this state, so a parent that wants to reset the days has
  // to remount the component, for example with a new key.
  const [days, setDays] = useState(initDaysSelected ?? []);

  const toggle = (day: number) => {
    // Builds a new array, leaving the initial one untouched. From [0, 1], a tap on 0 gives [1],
    // and another tap gives [1, 0], so the list isn't sorted.
    const next = days.includes(day) ? days.filter(other => other !== day) : [...days, day];
    setDays(next);
    // Called here and not inside a state updater, which React may run twice; the parent hears of a
    // tap once.
    onDaysSelected?.(next);
  };

  return (
    <View style={styles.week}>
      {ALL_DAYS.map(day => {
        const isSelected = days.includes(day);
        // The border is there in both states and just changes colour, so a toggle keeps its size
        // when tapped.
        const look = isSelected
          ? { backgroundColor: color.primary, borderColor: color.primary }
          : { borderColor: color.text[40] };
        // The translation keys count from 1 while days count from 0: Monday, day 0, uses the key
        // ending in _1.
        return (
          <TouchableOpacity
            key={day}
            role="checkbox"
            aria-checked={isSelected}
            onPress={() => toggle(day)}
            {...spaceKey(() => toggle(day))}
            style={[styles.day, look]}
          >
            <MyTextMediumXs numberOfLines={1} style={{ color: isSelected ? color.text[0] : color.text[40] }}>
              {t(`title_app_date_day_names_short_${day + 1}`)}
            </MyTextMediumXs>
          </TouchableOpacity>
        );
      })}
    </View>
  );
}

/**
 * The radius is half the width, which makes the toggles circles.
 */
const styles = StyleSheet.create({
  week: { flexDirection: 'row', justifyContent: 'space-between', marginHorizontal: Spacing.md },
  day: {
    ...globalStyles.center,
    width: normalize(42),
    height: normalize(42),
    borderRadius: normalize(21),
    borderWidth: 1,
  },
});
