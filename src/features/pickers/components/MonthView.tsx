/*
 * Stacks the month bar, the weekday row and the day grid, and ties the grid's slide to the bar,
 * whose arrows start it through `changeMonth`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useCalendar } from '../hooks/useCalendar';
import { useMonthAnimation } from '../hooks/useMonthAnimation';
import { Header } from './Header';
import { WeekdayRow } from './WeekdayRow';

/** The month bar and the weekdays above a day grid, which slides when the month changes. */
export function MonthView({ height, children }: { height?: number; children: ReactNode }) {
  const { state, options } = useCalendar();
  const slide = useMonthAnimation(state[0].activeDate, options.daysAnimationDistance);
  return (
    <>
      <Header changeMonth={slide.changeMonthAnimation} />
      <WeekdayRow />
      <View style={[styles.frame, { height }]}>
        <Animated.View style={slide.shownAnimation}>{children}</Animated.View>
      </View>
    </>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' } });
