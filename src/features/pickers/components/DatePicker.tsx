/*
 * Builds everything the views of one picker share and provides it through CalendarContext. The
 * theme supplies default options, the props override them, and a reducer holds the selection.
 * DatePickerBody and the views below it read the props, state, helpers and options from the
 * context, so they need few props of their own. The frame and the optional heading are drawn here.
 */
import { useReducer } from 'react';
import { I18nManager, StyleSheet, View } from 'react-native';
import { FontSizes, normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextMedium } from '@/core/ui/text/textVariants';
import type { Theme } from '@/core/ui/theme/theme';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { DatePickerType } from '@/core/utils/datePickerType';
import type { CalendarOptions } from '../constants/calendarPickerParams';
import { utils as Utils } from '../functions/calendarUtils';
import { firstPickerState, pickerReducer } from '../functions/pickerState';
import { CalendarContext, type DatePickerProps } from '../hooks/useCalendar';
import { DatePickerBody } from './DatePickerBody';

/**
 * The two animation distances are how far the month title and the day grid travel when the month
 * changes; the grid's is the longer one.
 */
const optionsOf = ({ color }: Theme): CalendarOptions => ({
  backgroundColor: color.background.primary,
  textHeaderColor: color.text[90],
  textDefaultColor: color.text[90],
  selectedTextColor: color.primaryContrast,
  mainColor: color.primary,
  textSecondaryColor: color.text[80],
  borderColor: 'transparent',
  textFontSize: FontSizes.sm,
  textHeaderFontSize: FontSizes.md,
  headerAnimationDistance: normalize(100),
  daysAnimationDistance: normalize(200),
});

/** Holds the state of one picker. It is built on mount: later changes of the props don't reset it. */
export function DatePicker(props: DatePickerProps) {
  const { mode = DatePickerType.datepicker, headerComponent, headerTitle } = props;
  const options = { ...optionsOf(useCustomTheme(props.businessId)), ...props.options };
  // Rebuilt on each render, so the helpers follow the current props, while the reducer uses them
  // for its starting state on the first render only.
  const utils = new Utils({ ...props, mode, isRTL: I18nManager.isRTL });
  const state = useReducer(pickerReducer, { ...props, mode }, start => firstPickerState(start, utils));
  // The computed entries come after the spread so that they win over props of the same name, such
  // as an undefined `mode` or partial `options`.
  const context = { ...props, mode, state, utils, options };
  return (
    <CalendarContext value={context}>
      <View style={[styles.frame, { backgroundColor: options.backgroundColor }, props.style]}>
        {headerComponent ??
          (!!headerTitle && (
            <MyTextMedium role="heading" style={styles.title}>
              {headerTitle}
            </MyTextMedium>
          ))}
        <DatePickerBody />
      </View>
    </CalendarContext>
  );
}

const styles = StyleSheet.create({
  frame: { flexShrink: 1, borderRadius: RadiusSizes.xs, overflow: 'hidden' },
  title: { textAlign: 'center', paddingVertical: Spacing.md, paddingHorizontal: Spacing.md },
});
