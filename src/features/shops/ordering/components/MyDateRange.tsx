/*
 * Shows a range of dates that the person can move by a period or pick in the calendar. The range
 * and its period sit together in one state: the props fill it at the start and when their content
 * changes, an arrow replaces the range, and the calendar replaces both. An effect reports the
 * range when its formatted dates change, whichever way that came about.
 */
import ChevronLeft from 'lucide-react-native/icons/chevron-left';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextSm } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { DatePickerType } from '@/core/utils/datePickerType';
import { formatDateDefaultServer, formatDateMMDDYYYY, type DateInput } from '@/core/utils/dates';
import { DateRangeType } from '../constants/dateRangeType';
import { getDefaultRange, getNextRange, getPreviousRange, type OpenRange } from '../functions/dateRanges';

interface MyDateRangeProps {
  type: DateRangeType;
  /** In place of the period's own range. */
  dateRange?: OpenRange;
  /** Hears of every range, the first one too, and of the period that it belongs to. */
  onDateRangeChanged?: (range: OpenRange, type: DateRangeType) => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * A missing date becomes empty text, so an open range keeps its dash with nothing on that side.
 */
const shown = (date: DateInput) => (date ? formatDateMMDDYYYY(date) : '');
const describe = ({ fromDate, toDate }: OpenRange) => `${shown(fromDate)} – ${shown(toDate)}`;

/**
 * The label names the range that a press leads to, since the icon alone tells a screen reader
 * nothing.
 */
function Arrow({ range, Icon, onPress }: { range: OpenRange; Icon: typeof ChevronLeft; onPress: () => void }) {
  const { color } = useTheme();
  return (
    <MyTouchableOpacity
      aria-label={describe(range)}
      onPress={onPress}
      style={[styles.arrow, { backgroundColor: color.primaryLight }]}
    >
      <Icon size={normalize(20)} color={color.primary} />
    </MyTouchableOpacity>
  );
}

/** A period between two arrows. A press on its dates lets the person pick any range. */
export function MyDateRange({ type, dateRange, onDateRangeChanged, style }: MyDateRangeProps) {
  const { color } = useTheme();
  // Kept as text so that a dateRange built anew in each render, but with the same dates, counts as
  // unchanged. Compared by identity, it would throw away the person's choice each time.
  const given = JSON.stringify([type, dateRange]);
  // A given dateRange goes before the period's default. getDefaultRange also receives the range
  // shown so far, which is empty at the start.
  const start = (current: OpenRange) => ({ given, type, range: dateRange ?? getDefaultRange(type, current) });
  const [state, setState] = useState(() => start({}));
  // New props win over what the arrows or the calendar have set. Since the new state carries the
  // new text, the check passes in the next pass and the render settles.
  if (state.given !== given) setState(start(state.range));
  const { range } = state;

  // One string lets the effect compare the dates by value; the range object itself can be new
  // although its dates are the same.
  const days = [formatDateDefaultServer(range.fromDate), formatDateDefaultServer(range.toDate)].join();
  const report = useEffectEvent(() => onDateRangeChanged?.(range, state.type));
  useEffect(() => report(), [days]);

  // Carries given along unchanged, so that the check above doesn't take the person's choice for a
  // change of props. Unless told otherwise, the period stays.
  const show = (next: OpenRange, nextType = state.type) => setState({ given, type: nextType, range: next });
  const pick = () =>
    navigate(ScreenConstant.CALENDAR_PICKER_SCREEN, {
      isMultiple: true,
      mode: DatePickerType.calendar,
      rangeSelected: range,
      // A picked range belongs to OTHER whatever the period was before, and the arrows then step
      // by the rule for OTHER. If nothing was picked, the state stays.
      onMultiplePickerChange: picked => picked && show(picked, DateRangeType.OTHER),
    });

  // Both neighbours are worked out in each render because the arrows' labels need them before a
  // press, which then shows exactly the range that was announced.
  const [previous, next] = [getPreviousRange(state.type, range), getNextRange(state.type, range)];
  const box = [styles.date, { backgroundColor: color.background.primary }];
  return (
    <View style={[styles.bar, style]}>
      <Arrow range={previous} Icon={ChevronLeft} onPress={() => show(previous)} />
      <MyTouchableOpacity onPress={pick} style={styles.dates}>
        {[range.fromDate, range.toDate].map((date, i) => (
          <View key={i === 0 ? 'from' : 'to'} style={box}>
            <MyTextSm autolink={false} numberOfLines={1} adjustsFontSizeToFit>
              {shown(date)}
            </MyTextSm>
          </View>
        ))}
      </MyTouchableOpacity>
      <Arrow range={next} Icon={ChevronRight} onPress={() => show(next)} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  arrow: { width: normalize(40), height: normalize(40), borderRadius: normalize(6), ...globalStyles.center },
  dates: { flex: 1, flexDirection: 'row', gap: 1, borderRadius: normalize(6), overflow: 'hidden' },
  date: { flex: 1, height: normalize(40), ...globalStyles.center },
});
