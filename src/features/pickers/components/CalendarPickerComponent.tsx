/*
 * Adapts the caller's parameters to DatePicker and translates its picks back into the caller's
 * callbacks. On the way in, the selected values become a range and a time; on the way out, a
 * single pick passes through `singleResult` and a range is first checked against `event`. The
 * optional close callback receives true for a cancel and false for a pick.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MOBILE_WIDTH } from '@/core/ui/sizes';
import { DatePickerType } from '@/core/utils/datePickerType';
import type { DateRange } from '@/core/utils/dates';
import { showInvalidVereriziRepeat } from '@/features/planner/components/showInvalidVereriziRepeat';
import type { CalendarPickerParams, PickerCustomData } from '../constants/calendarPickerParams';
import { getCalendarConfigs } from '../functions/calendarConfigs';
import {
  hasSlots,
  rangeOfSelected,
  singleResult,
  startsAfterRepeats,
  timeOfSelected,
} from '../functions/pickerResults';
import { FIRST_YEAR, LAST_YEAR } from '../functions/wheelEntries';
import { DatePicker } from './DatePicker';

/** The date and time picker. Use it directly to show one inside a screen; the dialog and the screen wrap it. */
export function CalendarPickerComponent({ type, event, needKeepModal, ...params }: CalendarPickerParams) {
  const { mode = DatePickerType.datepicker, buttonSelect, closeModalInProps: close } = params;
  const { t } = useTranslation();
  const configs = getCalendarConfigs(t);

  function pickOne(day?: string, wheels?: string | number, customData?: PickerCustomData) {
    // With the footer shown, a slot pick comes from the Select button and closes the picker even
    // if `needKeepModal` is set. Without the footer, each tapped day arrives here as a pick, so
    // `needKeepModal` still decides.
    const isConfirmedSlot = hasSlots(mode) && params.isShowFooterButtonCalendar !== false;
    if (!needKeepModal || isConfirmedSlot) close?.(false);
    const value = singleResult(mode, day, wheels);
    // An undefined result is not reported, though the close callback may already have run.
    if (value !== undefined) params.onTimePickerChange?.(value, type, customData);
  }

  function pickRange(range: DateRange, customData?: PickerCustomData) {
    // Returning before `close` keeps the picker open, so the user can correct the range after the
    // message.
    if (startsAfterRepeats(range, event)) return showInvalidVereriziRepeat(t);
    close?.(false);
    params.onMultiplePickerChange?.(range, customData);
  }

  return (
    <DatePicker
      {...params}
      configs={buttonSelect ? { ...configs, buttonSelect } : configs}
      range={rangeOfSelected(params)}
      currentTime={timeOfSelected(params)}
      selectorStartingYear={FIRST_YEAR}
      selectorEndingYear={LAST_YEAR}
      onCancel={() => close?.(true)}
      onSelectedDateChange={pickOne}
      onSelectedMultipleDateChange={pickRange}
      style={[styles.frame, params.style]}
    />
  );
}

const styles = StyleSheet.create({ frame: { width: '100%', maxWidth: MOBILE_WIDTH, alignSelf: 'center' } });
