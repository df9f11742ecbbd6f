import { cloneElement } from 'react';
import { View } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { normalize } from '@/core/ui/sizes';
import { MyText } from '@/core/ui/text/MyText';
import { useCalendar } from '../hooks/useCalendar';
import { DayGrid } from './DayGrid';

/** The plain day grid: a number in each cell, and the caller's `subDay` under it. */
export function Days() {
  const { subDay } = useCalendar();
  return (
    <DayGrid
      inset={normalize(4)}
      renderDay={day => (
        <View style={[globalStyles.fill, globalStyles.center]}>
          <MyText style={day.textStyle}>{day.dayString}</MyText>
        </View>
      )}
      renderBelow={subDay && (day => cloneElement(subDay, { dayType: day.type, fontWeight: day.textStyle.fontWeight }))}
    />
  );
}
