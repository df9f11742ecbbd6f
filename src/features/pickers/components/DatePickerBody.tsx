/*
 * Chooses which views the picker shows and decides when a choice counts as final. The reducer
 * state holds the selected day, range and custom data, while a ref holds the latest value of the
 * wheels. The views report into these, and a pick leaves either at once, when there is no footer
 * to confirm it, or through the Select button. Ranges and single picks leave by separate callbacks
 * of the context.
 */
import { useRef } from 'react';
import { ScrollView } from 'react-native';
import { globalStyles } from '@/core/ui/globalStyles';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { DatePickerType } from '@/core/utils/datePickerType';
import { isSelectDisabled } from '../functions/daySelection';
import { lacksSlot } from '../functions/pickerResults';
import { useCalendar } from '../hooks/useCalendar';
import type { BookingTimeHandle } from './BookingTimeComponent';
import { Calendar } from './Calendar';
import { CalendarFooter } from './CalendarFooter';
import { SelectMonth } from './SelectMonth';
import { SelectTime } from './SelectTime';
import { VereriziCalendar } from './VereriziCalendar';

/** Lays out the views of the mode, and turns their reports and the Select button into picks. */
export function DatePickerBody() {
  const context = useCalendar();
  const { mode, utils, hasNumberOnlyFooter = false, isShowFooterButtonCalendar = true, onSelectedDateChange } = context;
  const [state] = context.state;
  const { customData } = state;
  // A ref is enough because nothing drawn here depends on the value. It stays undefined until a
  // wheel reports, so a pick can go out without a time.
  const wheels = useRef<string | number>(undefined);
  const slots = useRef<BookingTimeHandle>(null);
  const isNumberOnly = mode === DatePickerType.number_only;

  function onTimeChange(value?: string | number) {
    wheels.current = value;
    // A number wheel without a footer has no Select button, so each report is a pick by itself,
    // with no day.
    if (isNumberOnly && !hasNumberOnlyFooter) onSelectedDateChange(undefined, value, customData);
  }

  function onDateChange(day: string) {
    // With the footer on show a tapped day only waits in the state, and `onSelected` sends it
    // later.
    if (!isShowFooterButtonCalendar) onSelectedDateChange(day, wheels.current, customData);
  }

  function onSelected() {
    // A range with only its first day chosen counts as that single day: from 3 May with no end
    // goes out as 3 May to 3 May.
    const { fromDate, toDate = fromDate } = state.selectedDateRange;
    if (state.isMultiple) {
      if (fromDate && toDate) context.onSelectedMultipleDateChange({ fromDate, toDate }, customData);
    } else if (lacksSlot(mode, customData)) {
      // The missing slot is shown as an error in the calendar and nothing is sent, so the picker
      // stays as it is.
      slots.current?.showErrorMessage(true);
    } else {
      onSelectedDateChange(state.selectedDate, wheels.current, customData);
    }
  }

  const footer = (
    <CalendarFooter
      leftText={utils.config.buttonCancel}
      rightText={utils.config.buttonSelect}
      disableRight={isSelectDisabled(state)}
      onLeftClick={context.onCancel}
      onRightClick={onSelected}
    />
  );

  // The early returns come after the hooks, since a hook below them would be skipped in some
  // modes.
  if (mode === DatePickerType.monthYear) return <SelectMonth />;
  if (state.timeOpen) {
    return (
      <>
        <SelectTime
          onTimeChange={onTimeChange}
          onlyMinutes={mode !== DatePickerType.time}
          isNormalHeight={isNumberOnly ? hasNumberOnlyFooter : !context.headerTitle && !context.headerComponent}
          zeroTitle={context.zeroTitle}
          isNumberOnly={isNumberOnly}
          minutesArrayLength={isNumberOnly ? context.minutesArrayLength : undefined}
          initNumberValue={context.initNumberValue}
          hasNumberOnlyFooter={hasNumberOnlyFooter}
        />
        {(!isNumberOnly || hasNumberOnlyFooter) && footer}
      </>
    );
  }
  return (
    <>
      {/* The footer stays in view on a short screen. */}
      <KeyboardAvoidingView behavior={context.scrollable ? 'padding' : undefined} style={fitting}>
        <ScrollView bounces={false} nestedScrollEnabled keyboardShouldPersistTaps="handled">
          {context.subHeader}
          {context.isVereriziSelect ? (
            <VereriziCalendar onDateChange={onDateChange} />
          ) : (
            <Calendar ref={slots} onDateChange={onDateChange} onTimeChange={onTimeChange} />
          )}
        </ScrollView>
      </KeyboardAvoidingView>
      {isShowFooterButtonCalendar && footer}
      <SelectMonth />
    </>
  );
}

/**
 * Shrinking lets the scroll area give up height, so that the footer below it keeps its place.
 */
const fitting = { ...globalStyles.flexGrow, flexShrink: 1 };
