/*
 * Draws the chips with which a person picks weekdays, days of the month or months for a repeat
 * rule. The exported selectors only prepare the cells, the columns and a starting choice, and one
 * shared grid keeps the choice and reports it to the parent. Because the grid owns the choice, the
 * numbers a parent passes in are a start and not a live value.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { normalize, Spacing } from '@/core/ui/sizes';
import type { DateInput } from '@/core/utils/dates';
import { getDaysOfWeek } from '@/features/planner/functions/repeatTexts';
import { startOf, toggleChosen } from '../functions/repeatSettings';
import { ChoiceChip } from './ChoiceChip';

type Numbers = readonly number[] | null | undefined;

/**
 * `key` is the number that is chosen and reported, `value` the text on the chip.
 */
interface Cell {
  key: number;
  value: string;
}

interface ChipGridProps {
  cells: readonly Cell[];
  columns: number;
  initial: readonly number[];
  onSelect: (chosen: number[]) => void;
}

/** Chips of which at least one is always chosen. The choice is reported when they appear, and after every change. */
function ChipGrid({ cells, columns, initial, onSelect }: ChipGridProps) {
  const [chosen, setChosen] = useState(initial);
  // The effect event calls the newest `onSelect` without making it a dependency. A parent that
  // passes a new function on each render and sets state on a report would otherwise set off report
  // after report.
  const report = useEffectEvent(onSelect);
  // The parent gets a copy, so changing its array can't alter the state here.
  useEffect(() => report([...chosen]), [chosen]);
  // Seven columns give cells of about 14.29%, four give 25%.
  const width = `${100 / columns}%` as const;
  return (
    <View style={styles.grid}>
      {cells.map(({ key, value }) => (
        <View key={key} style={[styles.cell, { width }]}>
          <ChoiceChip
            title={value}
            isChosen={chosen.includes(key)}
            onPress={() => setChosen(now => toggleChosen(now, key))}
          />
        </View>
      ))}
    </View>
  );
}

/**
 * An empty stored list counts as missing: [] with a usual 5 gives [5], while [3, 9] stays.
 */
const orElse = (stored: Numbers, usual: number) => (stored?.length ? stored : [usual]);

/**
 * There is no start date here to fall back on, so `initWeekday` is required and used as it is.
 */
interface WeekdaySelectorProps {
  initWeekday: readonly number[];
  onWeekDaySelected: (weekdays: number[]) => void;
}

/** The days of a weekly rule. */
export function WeekdaySelector({ initWeekday, onWeekDaySelected }: WeekdaySelectorProps) {
  const { t } = useTranslation();
  return <ChipGrid cells={getDaysOfWeek(t)} columns={7} initial={initWeekday} onSelect={onWeekDaySelected} />;
}

/**
 * Plain numbers need no translation, so they are built once for the module. All 31 are offered,
 * whatever the month of the start date.
 */
const DAYS = Array.from({ length: 31 }, (_, i) => ({ key: i + 1, value: String(i + 1) }));

interface DaySelectorProps {
  fromDate: DateInput;
  initDays: Numbers;
  onSelectDays: (days: number[]) => void;
}

/** The days of a monthly rule. */
export const DaySelectorGrid = ({ fromDate, initDays, onSelectDays }: DaySelectorProps) => (
  <ChipGrid cells={DAYS} columns={7} initial={orElse(initDays, startOf(fromDate).date())} onSelect={onSelectDays} />
);

interface MonthSelectorProps {
  fromDate: DateInput;
  initMonths: Numbers;
  onSelectMonths: (months: number[]) => void;
}

/** The months of a yearly rule. */
export function MonthSelectorGrid({ fromDate, initMonths, onSelectMonths }: MonthSelectorProps) {
  const { t } = useTranslation();
  const months = Array.from({ length: 12 }, (_, i) => ({
    key: i + 1,
    value: t('title_create_vererizi_repeat_year_option_3_month_short').format(i + 1),
  }));
  // `month()` counts from 0 and the cells from 1, so a start in March gives 2 + 1 = 3.
  const initial = orElse(initMonths, startOf(fromDate).month() + 1);
  return <ChipGrid cells={months} columns={4} initial={initial} onSelect={onSelectMonths} />;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', margin: -normalize(3), marginTop: Spacing.xs - normalize(3) },
  cell: { padding: normalize(3) },
});
