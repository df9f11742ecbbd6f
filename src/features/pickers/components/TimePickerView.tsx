/*
 * Turns one or two wheels into a single value and reports it to the caller. The calendar's current
 * time, or the given number, sets the start; after that the wheels write `hour` and `minute`, and
 * a change of the combined value triggers the report. Which wheels appear, and whether the value
 * is a text or a number, follows from `onlyMinutes` and `isNumberOnly`.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { FontSizes, normalize, Spacing } from '@/core/ui/sizes';
import { MyTextBold } from '@/core/ui/text/textVariants';
import { clockText, getHours, getMinutes, startingTime } from '../functions/wheelEntries';
import { useCalendar } from '../hooks/useCalendar';
import { FlatListIndex } from './FlatListIndex';
import { WheelColumn } from './WheelColumn';

export interface TimePickerViewProps {
  minuteInterval?: number;
  /** Called on mount and after every change, with "HH:mm" or, for `isNumberOnly`, the number. */
  onTimeSelect: (value?: string | number) => void;
  /** Leaves space above the wheels. */
  isNormalHeight?: boolean;
  onlyMinutes?: boolean;
  zeroTitle?: string;
  minutesArrayLength?: number;
  isNumberOnly?: boolean;
  initNumberValue?: number;
  hasNumberOnlyFooter?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Built once for the module, so each render passes the same array to the wheel. The wheel's index
 * is stored as the hour itself, so the entries must run from 0 upwards without gaps.
 */
const hours = getHours();

/** The wheels of hours and minutes, or one wheel of minutes or numbers. */
export function TimePickerView(props: TimePickerViewProps) {
  const { onTimeSelect, isNumberOnly = false, zeroTitle } = props;
  const { t } = useTranslation();
  const { state, mode, onCustomDisplay } = useCalendar();
  // A missing interval counts as 1, and zero or a negative one is raised to 1, so the step is at
  // least one minute.
  const step = Math.max(props.minuteInterval ?? 1, 1);
  const hasHours = !props.onlyMinutes && !isNumberOnly;
  const minutes = getMinutes({
    step,
    length: props.minutesArrayLength,
    startsAtZero: hasHours || !!zeroTitle,
    labelOf: onCustomDisplay && (value => onCustomDisplay(value, mode)),
  });

  const start = startingTime(state[0].currentTime, step);
  // For numbers the calendar's time plays no part: the start is the given number or, without one,
  // the first entry of the list.
  const startMinute = isNumberOnly ? (props.initNumberValue ?? minutes[0]?.value) : start.minute;
  const [hour, setHour] = useState(start.hour);
  const [minute, setMinute] = useState(startMinute);
  // With `onlyMinutes` the text still contains an hour, the one from the start time, since no
  // wheel changes it.
  const value = isNumberOnly ? minute : clockText({ hour, minute: minute ?? 0 });
  // The effect event calls the newest `onTimeSelect` without making it a dependency. A parent that
  // passes a new function on each render therefore gets no extra reports, which could otherwise
  // run in a loop if the report makes it render again.
  const report = useEffectEvent(onTimeSelect);
  useEffect(() => report(value), [value]);

  // A number wheel without a footer is cut to a fixed height, and what reaches beyond it is
  // hidden. `props.style` comes last in the list, so it can override this.
  const isLow = isNumberOnly && !props.hasNumberOnlyFooter;
  return (
    <View style={[styles.row, props.isNormalHeight && styles.spaced, isLow && styles.low, props.style]}>
      {hasHours && (
        <>
          <WheelColumn bandWidth={normalize(80)}>
            <FlatListIndex
              label={t('label_picker_hour')}
              data={hours}
              initialIndex={start.hour}
              onValueChange={setHour}
            />
          </WheelColumn>
          <MyTextBold aria-hidden style={styles.colon}>
            :
          </MyTextBold>
        </>
      )}
      <WheelColumn bandWidth={normalize(hasHours ? 80 : 70)}>
        <FlatListIndex
          label={t(isNumberOnly ? 'label_picker_number' : 'label_picker_minute')}
          data={minutes}
          zeroTitle={zeroTitle}
          initialIndex={minutes.findIndex(entry => entry.value === startMinute)}
          onValueChange={index => setMinute(minutes[index]?.value)}
        />
      </WheelColumn>
    </View>
  );
}

/**
 * The minute wheel stores the entry's value and not its index: in a list of 0, 15, 30 and 45,
 * index 2 means 30.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', alignSelf: 'center', width: '70%' },
  spaced: { marginTop: Spacing.xxl },
  low: { height: normalize(100), overflow: 'hidden' },
  colon: { fontSize: FontSizes.xxl },
});
