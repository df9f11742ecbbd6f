import Cake from 'lucide-react-native/icons/cake';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { PlannerDay } from '@/core/network/answers/planner';
import { MyPressable } from '@/core/ui/buttons/touchables';
import { normalize } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useKnownPeople } from '@/features/people/hooks/useKnownPeople';
import { getVereriziStore } from '@/features/planner/data/vereriziStore';
import { BIRTHDAY_COLOR } from '../constants/plannerColors';
import { dayName } from '../functions/dayLooks';
import type { GridDay } from '../functions/monthGrid';
import { countOf } from '../functions/weekLayout';
import { useDayCellSelected } from '../hooks/useDayCellSelected';
import { BasicDay } from './BasicDay';
import type { MonthLook } from './monthSizes';

interface RenderDayCellProps {
  day: GridDay;
  /** What the planner has stored for the day. */
  entry?: PlannerDay;
  look: MonthLook;
}

/** A day of the month's grid. The bars lie over it and let touches through. */
export function RenderDayCell({ day, entry, look }: RenderDayCellProps) {
  const { color } = useTheme();
  const { t } = useTranslation();
  const isSelected = useDayCellSelected(day.date);
  const birthdays = useKnownPeople(entry?.birthdays ?? []);

  function open() {
    navigate(ScreenConstant.VERERIZI_SCREEN, { date: day.date });
    getVereriziStore().setDateSelected(day.date);
  }

  return (
    <View style={[styles.cell, isSelected && [styles.selected, { borderColor: color.interface[30] }]]}>
      {/* Behind its content, which screen readers then read by itself. */}
      <MyPressable aria-label={dayName(day.date, entry, t, birthdays)} onPress={open} style={StyleSheet.absoluteFill} />
      <BasicDay
        day={day}
        holidays={entry?.holidays}
        look={look}
        isNumberOnly={look.sizes.isLow && countOf(entry) > look.sizes.rows}
      />
      {!!entry?.birthdays?.length && (
        <View style={[styles.birthday, day.disabled && styles.disabled]}>
          <Cake size={normalize(14)} color={BIRTHDAY_COLOR} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The border is there before the selection, so that the number stays where it is.
  cell: { flex: 1, borderWidth: normalize(1), borderColor: 'transparent', borderRadius: normalize(4) },
  selected: { backgroundColor: '#f5f5f5' },
  birthday: { position: 'absolute', right: normalize(1), bottom: normalize(1), pointerEvents: 'none' },
  disabled: { opacity: 0.5 },
});
