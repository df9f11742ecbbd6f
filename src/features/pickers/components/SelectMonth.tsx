/*
 * Lets the user mark a month in a year that can be stepped with arrows, and confirms it into the
 * calendar's shared state. The marked day lives in the panel alone: arrows and cells move only
 * that, and the right footer button dispatches it as `activeDate`. As the panel is mounted only
 * while `monthOpen` is true, closing it drops an unconfirmed mark and the next opening starts from
 * `activeDate` again.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { DatePickerType } from '@/core/utils/datePickerType';
import { getDayJs } from '@/core/utils/dates';
import { useCalendar } from '../hooks/useCalendar';
import { ArrowBar } from './ArrowBar';
import { CalendarFooter } from './CalendarFooter';

interface MonthCellProps {
  name: string;
  isMarked: boolean;
  isDisabled: boolean;
  onPress: () => void;
}

/**
 * The key handler is passed apart from `onPress`, so `disabled` alone would not cover it; a
 * disabled month therefore gives `spaceKey` nothing to call.
 */
function MonthCell({ name, isMarked, isDisabled, onPress }: MonthCellProps) {
  const { options } = useCalendar();
  const color = isMarked ? options.selectedTextColor : options.textDefaultColor;
  return (
    <Pressable
      role="radio"
      aria-checked={isMarked}
      disabled={isDisabled}
      onPress={onPress}
      {...spaceKey(isDisabled ? undefined : onPress)}
      style={[styles.month, isMarked && { backgroundColor: options.mainColor }]}
    >
      <MyText numberOfLines={1} style={{ color, fontSize: options.textFontSize, opacity: isDisabled ? 0.2 : 1 }}>
        {name}
      </MyText>
    </Pressable>
  );
}

function MonthPanel() {
  const { t } = useTranslation();
  const { mode, state, utils, options, selectorStartingYear, selectorEndingYear, onCancel, onSelectedDateChange } =
    useCalendar();
  const [{ activeDate, customData }, dispatch] = state;
  // The marked month is a day of its own until it is confirmed.
  const [marked, setMarked] = useState(activeDate);
  const year = getDayJs(marked).year();
  const isWholePicker = mode === DatePickerType.monthYear;
  // Each mark is built from `activeDate`, not from the previous mark, so a short month doesn't
  // shorten the day for good: from 31 January 2025, February gives the 28th and March the 31st
  // again, as long as both lie within the limits.
  const mark = (inYear: number, month: number) =>
    setMarked(utils.getFormated(utils.withinLimits(getDayJs(activeDate).year(inYear).month(month))));

  // Keeps the month and holds the year between the two selector years: with an ending year of
  // 2030, a step forward from 2030 stays at 2030.
  function onSelectYear(by: 1 | -1) {
    mark(Math.min(Math.max(year + by, selectorStartingYear), selectorEndingYear), utils.getMonth(marked));
  }

  // In `monthYear` this also ends the picking, so the date is reported at once. `marked` is handed
  // over directly because the dispatched state is visible only from the next render. In the other
  // modes only the panel closes.
  function onSelectMonth() {
    dispatch({ type: 'set', activeDate: marked });
    if (isWholePicker) onSelectedDateChange(marked, undefined, customData);
    else dispatch({ type: 'toggleMonth' });
  }

  const onHandleLeftPress = () => (isWholePicker ? onCancel() : dispatch({ type: 'toggleMonth' }));
  const arrow = (by: 1 | -1) => ({
    label: t(by > 0 ? 'label_picker_next_year' : 'label_picker_previous_year'),
    isDisabled: utils.checkYearDisabled(year, by > 0),
    onPress: () => onSelectYear(by),
  });

  return (
    <View style={[!isWholePicker && globalStyles.absoluteFill, { backgroundColor: options.backgroundColor }]}>
      <ArrowBar previous={arrow(-1)} next={arrow(1)}>
        <MyTextBold aria-live="polite" style={{ color: options.textHeaderColor, fontSize: options.textHeaderFontSize }}>
          {utils.getYear(marked)}
        </MyTextBold>
      </ArrowBar>
      <View role="radiogroup" aria-label={t('label_picker_month')} style={[styles.months, utils.flexDirection]}>
        {utils.config.monthNames.map((name, month) => (
          <MonthCell
            key={name}
            name={name}
            isMarked={month === utils.getMonth(marked)}
            isDisabled={utils.checkSelectMonthDisabled(marked, month)}
            onPress={() => mark(year, month)}
          />
        ))}
      </View>
      <CalendarFooter
        leftText={utils.config.buttonCancel}
        rightText={isWholePicker ? utils.config.buttonSelect : utils.config.buttonApply}
        onLeftClick={onHandleLeftPress}
        onRightClick={onSelectMonth}
      />
    </View>
  );
}

/** A year and its twelve months: the whole picker in `monthYear`, otherwise a panel above the calendar. */
export function SelectMonth() {
  const [{ monthOpen }] = useCalendar().state;
  return monthOpen && <MonthPanel />;
}

/**
 * Three cells of 33.3% make 99.9%, so they fit side by side and the fourth wraps into a new row.
 */
const styles = StyleSheet.create({
  months: { flexGrow: 1, flexWrap: 'wrap', padding: Spacing.xs },
  month: { width: '33.3%', height: normalize(60), borderRadius: RadiusSizes.md, ...globalStyles.center },
});
