/*
 * Loads the times that can be booked on the picker's selected day and lets the person choose one.
 * A new day or product clears the highlight and loads again; a time chosen earlier is selected
 * once more if the answer still offers it. A press goes two ways: into local state and
 * `onTimeSelect`, and through `chooseSlot` into the picker's custom data, from which other parts
 * of the picker can read it. Through the ref, a parent can show an alert that asks for a choice.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import type { StyleProp, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyPrimaryTextButton } from '@/core/ui/buttons/smallButtons';
import { spaceKey } from '@/core/ui/buttons/spaceKey';
import { globalStyles } from '@/core/ui/globalStyles';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { normalize, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { MyTextSm, MyTextSmGray } from '@/core/ui/text/textVariants';
import type { Palette } from '@/core/ui/theme/theme';
import { useCustomTheme } from '@/core/ui/theme/useCustomTheme';
import { DatePickerType } from '@/core/utils/datePickerType';
import { FORMAT_SERVER_DEFAULT, formatDate, formatHourMinuteDefaultServer, type DateInput } from '@/core/utils/dates';
import { showAlertDialog } from '@/core/utils/feedback';
import { chooseSlot, slotStatus, TimeSlotStatus } from '../functions/bookingTimes';
import { useBookingTableTimes } from '../hooks/useBookingTableTimes';
import { useCalendar } from '../hooks/useCalendar';

export interface BookingTimeHandle {
  /** With true, tells the person to choose a slot first. */
  showErrorMessage(isShown: boolean): void;
}

interface BookingTimeProps {
  /** Called with "HH:mm", and with nothing when the selection is cleared. */
  onTimeSelect?: (time?: string) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<BookingTimeHandle>;
}

/**
 * For each status the colours of background, border and text, in the order in which TimeSlot takes
 * them apart.
 */
const looks = (color: Palette) => ({
  [TimeSlotStatus.Disabled]: [color.interface[20], color.interface[20], color.text[60]],
  [TimeSlotStatus.Selected]: [color.primary, color.primary, color.primaryContrast],
  [TimeSlotStatus.Default]: [color.background.primary, color.interface[100], color.text[100]],
});

/**
 * Four slots fill a row. The space key has a handler of its own beside the press, so a disabled
 * slot must be given none.
 */
function TimeSlot({ time, status, onPress }: { time: string; status: TimeSlotStatus; onPress: () => void }) {
  const [backgroundColor, borderColor, color] = looks(useCustomTheme(useCalendar().businessId).color)[status];
  const isDisabled = status === TimeSlotStatus.Disabled;
  return (
    <View style={styles.quarter}>
      <Pressable
        role="checkbox"
        aria-checked={status === TimeSlotStatus.Selected}
        disabled={isDisabled}
        onPress={onPress}
        {...spaceKey(isDisabled ? undefined : onPress)}
        style={[styles.slot, { backgroundColor, borderColor }]}
      >
        <MyTextSm style={{ color }}>{time}</MyTextSm>
      </Pressable>
    </View>
  );
}

/** The bookable times of the picker's product on the selected day. The choice goes into the picker's custom data. */
export function BookingTimeComponent({ onTimeSelect, style, ref }: BookingTimeProps) {
  const { t } = useTranslation();
  const { state, productId, businessId } = useCalendar();
  const [picker, dispatch] = state;
  const { bookingTableTimesResponse: times, hasFailed, fetchBookingTableTimes } = useBookingTableTimes();
  const day = formatDate(picker.selectedDate, FORMAT_SERVER_DEFAULT);
  const [selectedTime, setSelectedTime] = useState<string>();
  // The product and day to which `selectedTime` belongs. Comparing them while rendering clears the
  // old choice before anything is painted; an effect would first show the new day with the old
  // highlight.
  const [shown, setShown] = useState({ productId, day });
  if (shown.productId !== productId || shown.day !== day) {
    setShown({ productId, day });
    setSelectedTime(undefined);
  }
  // Tells a change of day from the first run and from a change of product alone. In those two the
  // ref already equals `day`, and the picker's custom data is kept.
  const shownDay = useRef(day);
  const slots = times?.booking_times ?? [];

  function select(time?: string) {
    setSelectedTime(time);
    onTimeSelect?.(time);
  }

  /** The slots of the day. One that had been chosen before the picker opened is selected again. */
  function load(chosen?: DateInput) {
    const time = formatHourMinuteDefaultServer(chosen);
    void fetchBookingTableTimes(productId, businessId, day).then(answer => {
      // Selects only a time that the answer lists. With "09:30" chosen before and only "10:00"
      // offered now, nothing is selected. This path leaves the custom data as it is, since the
      // time came from there.
      if (time && answer?.booking_times?.some(slot => slot.time === time)) select(time);
    });
  }
  // An effect event sees the latest picker and callback without making the effect depend on them.
  // Otherwise each choice, which changes the picker, would load the slots again.
  const showDay = useEffectEvent(() => {
    const isNewDay = shownDay.current !== day;
    shownDay.current = day;
    // What was chosen belongs to the day before.
    if (isNewDay) dispatch({ type: 'set', customData: { startTime: undefined, endTime: undefined } });
    onTimeSelect?.(undefined);
    // The dispatch above shows only in the next render, so `picker` still holds the start time of
    // the old day here. Passing it on would select that time on the new day.
    load(isNewDay ? undefined : picker.customData?.startTime);
  });
  useEffect(() => showDay(), [productId, day]);

  // Without a list of dependencies the handle is made anew on each render, so it knows the current
  // mode and language.
  useImperativeHandle(ref, () => ({
    showErrorMessage(isShown) {
      if (!isShown) return;
      const isRent = picker.mode === DatePickerType.rentByHour;
      showAlertDialog({
        businessId,
        title: t('title_business_hotel_warning_insufficient_rent_hours'),
        message: t(isRent ? 'invalid_business_hotel_choose_rent_hour' : 'invalid_business_choose_booking_time'),
        buttons: [{ text: t('btn_business_hotel_warning_insufficient_rent_hours_ok'), style: 'default' }],
      });
    },
  }));

  function onPress(time: string) {
    if (!times) return;
    // The alert that asks for a slot may still be open, and this press answers it.
    closeModal(ModalName.ALERT);
    // A second press on the selected slot does nothing, except in the `calendarBooking` mode,
    // where it reaches `chooseSlot` again.
    if (picker.mode !== DatePickerType.calendarBooking && time === selectedTime) return;
    select(time);
    dispatch({ type: 'set', customData: chooseSlot(time, picker, times) });
  }

  // Until the first answer the grid is blank: the text for a day without times needs an answer,
  // and gives way to the refresh button after a failure. Refreshing passes the stored start time,
  // so an earlier choice can return.
  return (
    <View style={[styles.grid, style]}>
      {slots.map(slot => (
        <TimeSlot
          key={slot.id ?? slot.time}
          time={slot.time}
          status={slotStatus(slot, picker, selectedTime)}
          onPress={() => onPress(slot.time)}
        />
      ))}
      {hasFailed && (
        <MyPrimaryTextButton
          title={t('title_app_refresh')}
          onPress={() => load(picker.customData?.startTime)}
          style={styles.retry}
        />
      )}
      {times && slots.length === 0 && !hasFailed && (
        <MyTextSmGray style={styles.empty}>{t('title_business_booking_times_empty')}</MyTextSmGray>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: Spacing.xs },
  quarter: { width: '25%', padding: Spacing.xxs },
  slot: { height: normalize(36), borderWidth: normalize(1), borderRadius: RadiusSizes.md, ...globalStyles.center },
  retry: { flex: 1, justifyContent: 'center', marginVertical: Spacing.md },
  empty: { flex: 1, textAlign: 'center', marginVertical: Spacing.md },
});
