/*
 * Draws the month's day grid with up to three dots per day and a "+n" for the rest. The month's
 * days give lists of item ids, the first ids of each day give one query for rows, and a row
 * decides its dot's colour. The lists in `idsOfDays` stand in the same order as `days`, and a cell
 * finds its ids through that position.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { TaskModel } from '@/core/storage/tables/tasks';
import { normalize } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { fetchTasksById } from '@/features/planner/data/plannerTasks';
import { isTaskType } from '@/features/planner/functions/itemKind';
import { useEventPriorityData } from '@/features/planner/hooks/useEventPriorityData';
import { useItemIds } from '@/features/planner/hooks/useItemIds';
import { useCalendar } from '../hooks/useCalendar';
import { DayGrid, type ShownDay } from './DayGrid';

const MOST_DOTS = 3;

/**
 * Counts only what the dots leave out: 5 items give "+2", while 3 or fewer give an empty text.
 */
const getNumberTaskEventDisplay = (count: number) => (count > MOST_DOTS ? `+${count - MOST_DOTS}` : '');

/** The rows behind a month's dots, read in one query. Undefined for an id until it has been looked up. */
function useRows(ids: string[]) {
  const [rows, setRows] = useState(new Map<string, TaskModel | null>());
  // As an effect event this reads the newest `ids` without being a dependency. It returns the
  // cleanup that makes a late answer for an older set of ids harmless.
  const readRows = useEffectEvent(() => {
    let isWanted = true;
    // A failed query counts as an empty answer. Each id asked for then gets null, so its dot still
    // appears, in the neutral colour.
    void fetchTasksById(ids)
      .catch(() => [])
      .then(found => {
        const byId = new Map(found.map(row => [row.id, row]));
        if (isWanted) setRows(new Map(ids.map(id => [id, byId.get(id) ?? null])));
      });
    return () => {
      isWanted = false;
    };
  });
  // `ids` is a new array on each render, so the effect depends on its joined text and queries
  // again only when the ids or their order change. The old map stays until the new answer comes,
  // which keeps the dots of ids found in both.
  const content = ids.join();
  useEffect(() => readRows(), [content]);
  return rows;
}

/** The day grid with a dot for each of a day's first planner items. */
export function VereriziSelectDays() {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { getEventPriority } = useEventPriorityData();
  const { state, utils } = useCalendar();
  // Slots without a date are dropped, since an empty array adds nothing in `flatMap`.
  const days = utils.getMonthDays(state[0].activeDate).flatMap(slot => slot?.date ?? []);
  const idsOfDays = useItemIds(days);
  const rows = useRows(idsOfDays.flatMap(ids => ids.slice(0, MOST_DOTS)));

  function renderTaskInDay(id: string) {
    const row = rows.get(id);
    // Undefined means not looked up yet and draws no dot; null means looked up without a row and
    // falls through to the neutral colour.
    if (row === undefined) return null;
    const backgroundColor =
      (row && isTaskType(row.event_type) && getEventPriority(row.priority, t)?.color) || color.interface[60];
    return <View key={id} testID="dot" style={[styles.dot, { backgroundColor }]} />;
  }

  function renderDay({ date, dayString, textStyle }: ShownDay) {
    // `indexOf` compares with `===`, so the grid must pass the very date that `getMonthDays` gave;
    // otherwise the day counts as having no items.
    const ids = idsOfDays[days.indexOf(date)] ?? [];
    return (
      <View style={styles.cell}>
        <MyText style={[textStyle, styles.number]}>{dayString}</MyText>
        <View style={styles.dots}>{ids.slice(0, MOST_DOTS).map(renderTaskInDay)}</View>
        <MyText style={[textStyle, styles.more]}>{getNumberTaskEventDisplay(ids.length)}</MyText>
      </View>
    );
  }

  return <DayGrid inset={0} renderDay={renderDay} />;
}

/**
 * The row of dots has a fixed height, so a cell keeps its size while the dots are still loading or
 * if there are none.
 */
const styles = StyleSheet.create({
  cell: { alignItems: 'center', paddingTop: normalize(4) },
  number: { lineHeight: normalize(22) },
  dots: { flexDirection: 'row', height: normalize(5) },
  dot: { width: normalize(5), height: normalize(5), borderRadius: normalize(4), marginHorizontal: normalize(2) },
  more: { fontSize: normalize(12), lineHeight: normalize(15) },
});
