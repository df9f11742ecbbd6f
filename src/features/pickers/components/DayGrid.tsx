/*
 * Draws the active month as rows of seven cells and turns a tap on a day into the new selection.
 * The width is measured first; from it come the cell size and a calendar height, which goes both
 * to the picker's state and to a value shared between pickers. Each day is then combined with its
 * place in the selection and handed to the caller's render functions. The marks for the selection
 * and for today are drawn beneath the caller's content.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { LayoutChangeEvent, TextStyle } from 'react-native';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { formatDateMMDDYYYY } from '@/core/utils/dates';
import { useByClock } from '@/core/utils/hooks/useClock';
import { DayDisplayType } from '../constants/dayDisplayType';
import type { DaySlot } from '../functions/calendarUtils';
import {
  getColorDayText,
  getDateRange,
  getDayDisplayType,
  getFontWeightDayText,
  isRangeEnd,
} from '../functions/daySelection';
import { DEFAULT_HEIGHT_CALENDAR } from '../functions/pickerState';
import { useCalendar } from '../hooks/useCalendar';

/** A day with its place in the selection, and the style of its number. */
export interface ShownDay extends DaySlot {
  type: DayDisplayType;
  textStyle: TextStyle & { fontWeight: '400' | '500' };
}

interface DayGridProps {
  /** Between a day's circle and the edge of its cell. */
  inset: number;
  renderDay: (day: ShownDay) => ReactNode;
  renderBelow?: (day: ShownDay) => ReactNode;
}

const { START, MIDDLE, END } = DayDisplayType;
const SUB_DAY_ROOM = normalize(120);

/** Half a point less than a seventh, so that rounding never wraps a week early. */
const cellSizeOf = (width: number) => Number((width / 7).toFixed(2)) - 0.5;
/** Brings the days under the weekdays. Both sides together must leave a point free, since a measured width is rounded. */
export const GRID_MARGIN = 1;

function DayMarks({
  type,
  isToday,
  size,
  inset,
}: {
  type: DayDisplayType;
  isToday: boolean;
  size: number;
  inset: number;
}) {
  const { businessId, utils } = useCalendar();
  const { color } = useCustomTheme(businessId);
  // At least half the width of the inset circle, so it is drawn fully round. With a cell of 50 and
  // an inset of 4 the circle is 42 wide and the radius 24.9.
  const radius = size / 2 - 0.1;
  // In a reversed row the range runs from right to left, so its end is the day whose left side is
  // rounded.
  const [first, last] = utils.data.reverse ? [END, START] : [START, END];
  // Middle days keep the zero left and right of `absoluteFill`, so their bands touch those of the
  // neighbouring cells. The suffix `50` is a hex alpha of about 31%, which needs `color.primary`
  // to be a six-digit hex colour.
  const band = {
    top: inset,
    bottom: inset,
    backgroundColor: `${color.primary}50`,
    ...(type === first && { left: inset, borderTopLeftRadius: radius, borderBottomLeftRadius: radius }),
    ...(type === last && { right: inset, borderTopRightRadius: radius, borderBottomRightRadius: radius }),
  };
  // The fill of a range end takes precedence over that of today.
  const fill = isRangeEnd(type) ? color.primary : isToday && color.interface[30];
  return (
    <>
      {(type === START || type === MIDDLE || type === END) && <View style={[globalStyles.absoluteFill, band]} />}
      {fill && (
        <View style={[globalStyles.absoluteFill, { margin: inset, borderRadius: radius, backgroundColor: fill }]} />
      )}
    </>
  );
}

/** The days of the month on show, with the selection. The caller draws what stands in a cell. */
export function DayGrid({ inset, renderDay, renderBelow }: DayGridProps) {
  const { state, utils, businessId, subDay } = useCalendar();
  const [picker, dispatch] = state;
  const theme = useCustomTheme(businessId);
  const [size, setSize] = useState(0);
  const today = useByClock(utils.getToday);
  // No days exist until the width is known. The empty grid is still laid out, and that triggers
  // the first measurement.
  const slots = size > 0 ? utils.getMonthDays(picker.activeDate) : [];
  const emptySlots = slots.filter(slot => !slot).length;

  function measure({ nativeEvent: { layout } }: LayoutChangeEvent) {
    // A width of zero would give a negative cell size, so the last good size is kept.
    if (layout.width === 0) return;
    // A width of 375 gives 53.57 - 0.5 = 53.07. Seven cells then take 371.49 and leave 3.51
    // points, enough for the two margins of 1 with more than a point to spare.
    const cell = cellSizeOf(layout.width);
    const heightCalendar = cell * 7 + (subDay ? SUB_DAY_ROOM : 0);
    setSize(cell);
    rememberHeight(heightCalendar);
    if (heightCalendar !== picker.heightCalendar) dispatch({ type: 'set', heightCalendar });
  }

  function onSelectDay(date: string) {
    // A single pick empties the range. In range mode the new range is worked out from the tapped
    // day and the state before this tap.
    const selectedDateRange = picker.isMultiple ? getDateRange(date, picker) : {};
    dispatch({ type: 'set', activeDate: date, selectedDate: date, selectedDateRange });
  }

  function renderSlot(slot: DaySlot) {
    const type = getDayDisplayType(slot.date, picker);
    const isToday = slot.date === today;
    const day: ShownDay = {
      ...slot,
      type,
      textStyle: {
        color: getColorDayText(type, theme),
        fontSize: normalize(16),
        fontWeight: getFontWeightDayText(type, isToday),
        opacity: slot.disabled ? 0.2 : 1,
      },
    };
    const select = slot.disabled ? undefined : () => onSelectDay(slot.date);
    // The cell is keyed by its date, so the dates of one month must be unique.
    return (
      <View key={slot.date} style={[styles.slot, { width: size }]}>
        <Pressable
          role={picker.isMultiple ? 'checkbox' : 'radio'}
          aria-label={formatDateMMDDYYYY(slot.date)}
          aria-checked={type !== DayDisplayType.NONE}
          disabled={slot.disabled}
          onPress={select}
          {...spaceKey(select)}
          style={{ width: size, height: size }}
        >
          <DayMarks type={type} isToday={isToday} size={size} inset={inset} />
          {renderDay(day)}
        </Pressable>
        {renderBelow?.(day)}
      </View>
    );
  }

  return (
    <View testID="days" onLayout={measure} style={[styles.grid, utils.flexDirection]}>
      {emptySlots > 0 && <View style={{ width: emptySlots * size }} />}
      {slots.map(slot => slot && renderSlot(slot))}
    </View>
  );
}

/**
 * Writes to a module-level object, so the height outlives this picker, and the grid measured last
 * sets it for all readers.
 */
function rememberHeight(height: number) {
  DEFAULT_HEIGHT_CALENDAR.value = height;
}

const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap', paddingHorizontal: GRID_MARGIN },
  slot: { marginBottom: normalize(8), alignItems: 'center' },
});
