/*
 * Puts the time wheels into a panel with the calendar's background while `timeOpen` is set, and
 * renders nothing otherwise. Closing it unmounts the wheels, so their own state starts afresh on
 * the next opening.
 */
import { StyleSheet, View } from 'react-native';
import { Spacing } from '@/core/ui/sizes';
import { useCalendar } from '../hooks/useCalendar';
import { TimePickerView, type TimePickerViewProps } from './TimePickerView';

/**
 * `minuteInterval` is left out because it comes from the calendar's context; a caller can't set it
 * here.
 */
interface SelectTimeProps extends Omit<TimePickerViewProps, 'onTimeSelect' | 'minuteInterval' | 'style'> {
  onTimeChange: TimePickerViewProps['onTimeSelect'];
}

/** The whole body of the modes that have only wheels. */
export function SelectTime({ onTimeChange, isNormalHeight = true, ...wheels }: SelectTimeProps) {
  const { options, state, minuteInterval } = useCalendar();
  if (!state[0].timeOpen) return null;
  return (
    <View style={[styles.panel, { backgroundColor: options.backgroundColor }]}>
      <TimePickerView
        {...wheels}
        isNormalHeight={isNormalHeight}
        minuteInterval={minuteInterval}
        onTimeSelect={onTimeChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({ panel: { borderRadius: 10, paddingBottom: Spacing.md } });
