/*
 * Lets a person choose, with radio chips, how a monthly or yearly rule finds its days, and reports
 * the finished rule to the parent. Both components hold the chosen option and the custom numbers
 * as state, and an effect turns the two into a rule on mount and after a change to either. The
 * third option opens a grid, whose own report sets the custom numbers and so leads to another
 * report of the rule.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { Spacing } from '@/core/ui/sizes';
import { formatDateMMDD, type DateInput } from '@/core/utils/dates';
import { getMonthTitleOption2, getYearTitleOption2 } from '@/features/planner/functions/repeatTexts';
import {
  firstOption,
  MONTH_OPTIONS,
  monthRule,
  startOf,
  YEAR_OPTIONS,
  yearRule,
  type DayRule,
} from '../functions/repeatSettings';
import { ChoiceChip } from './ChoiceChip';
import { DaySelectorGrid, MonthSelectorGrid } from './repeatGrids';

/**
 * `titles` runs parallel to `options`: the same position in both belongs to one chip.
 */
interface OptionChipsProps<Option extends string> {
  options: readonly Option[];
  titles: readonly string[];
  chosen: Option;
  onChoose: (option: Option) => void;
}

/**
 * The type parameter lets `onChoose` receive one of the caller's options instead of a plain
 * string. The `!` relies on a title for every option, so a new option needs a title at its
 * position too.
 */
function OptionChips<Option extends string>({ options, titles, chosen, onChoose }: OptionChipsProps<Option>) {
  return (
    <View role="radiogroup" style={styles.options}>
      {options.map((option, position) => (
        <ChoiceChip
          key={option}
          role="radio"
          isOutlined
          title={titles[position]!}
          isChosen={option === chosen}
          onPress={() => onChoose(option)}
          style={styles.option}
        />
      ))}
    </View>
  );
}

/**
 * The stored option may be of whatever type; `firstOption` narrows it to one of `MONTH_OPTIONS`.
 */
interface MonthRepeatProps {
  fromDate: DateInput;
  initMonthOption: unknown;
  initCustomDays: readonly number[] | null | undefined;
  onSelectMonthRepeat: (rule: DayRule) => void;
}

/** On which days of the month an item repeats. */
export function MonthRepeatOptionComponent(props: MonthRepeatProps) {
  const { fromDate } = props;
  const { t } = useTranslation();
  const [option, setOption] = useState(() => firstOption(MONTH_OPTIONS, props.initMonthOption));
  // The days are kept here and not just in the grid, so they outlast a switch to another option,
  // and the grid starts from them when it opens again.
  const [days, setDays] = useState(props.initCustomDays ?? []);
  const start = startOf(fromDate);
  // Reads the newest props when it is called. A new `fromDate` is therefore used in the next
  // report, but doesn't cause one.
  const report = useEffectEvent((chosen: typeof option, onDays: typeof days) =>
    props.onSelectMonthRepeat(monthRule(chosen, fromDate, onDays)),
  );
  // If the third option is stored without days and the item starts on the 5th, the first report
  // carries an empty list. The grid then has set [5], and the effect runs again with it.
  useEffect(() => report(option, days), [option, days]);
  // In the order of `MONTH_OPTIONS`, since chips and titles are matched by position.
  const titles = [
    t('title_create_vererizi_repeat_month_option').format(start.date()),
    getMonthTitleOption2(start, t),
    t('title_create_vererizi_repeat_month_option_3'),
  ];
  return (
    <>
      <OptionChips options={MONTH_OPTIONS} titles={titles} chosen={option} onChoose={setOption} />
      {option === MONTH_OPTIONS[2] && <DaySelectorGrid fromDate={fromDate} initDays={days} onSelectDays={setDays} />}
    </>
  );
}

interface YearRepeatProps {
  fromDate: DateInput;
  initYearOption: unknown;
  initCustomMonths: readonly number[] | null | undefined;
  onSelectYearRepeat: (rule: DayRule) => void;
}

/** On which day of which months an item repeats. */
export function YearRepeatOptionComponent(props: YearRepeatProps) {
  const { fromDate, initCustomMonths } = props;
  const { t } = useTranslation();
  // The initializer runs on the first render only, so later props don't undo a choice made here.
  const [option, setOption] = useState(() => firstOption(YEAR_OPTIONS, props.initYearOption));
  // Months count from 1, as in the grid: [1, 6] is January and June.
  const [months, setMonths] = useState(initCustomMonths ?? []);
  const start = startOf(fromDate);
  const report = useEffectEvent((chosen: typeof option, inMonths: typeof months) =>
    props.onSelectYearRepeat(yearRule(chosen, fromDate, inMonths)),
  );
  // The grid hands over a new array even if the numbers are the same, so opening it makes this run
  // again.
  useEffect(() => report(option, months), [option, months]);
  const titles = [
    t('title_create_vererizi_repeat_year_option').format(formatDateMMDD(start)),
    getYearTitleOption2(start, t),
    t('title_create_vererizi_repeat_year_option_3'),
  ];
  // The grid is mounted only under the third option, so it can't report months while another one
  // is chosen.
  return (
    <>
      <OptionChips options={YEAR_OPTIONS} titles={titles} chosen={option} onChoose={setOption} />
      {option === YEAR_OPTIONS[2] && (
        <MonthSelectorGrid fromDate={fromDate} initMonths={initCustomMonths} onSelectMonths={setMonths} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  options: { gap: Spacing.xls },
  option: { alignItems: 'flex-start', paddingHorizontal: Spacing.sm },
});
