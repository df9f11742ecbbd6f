/*
 * Wraps the picker component in a modal frame with a dimmed backdrop. Cancelling by the frame, the
 * backdrop or the picker itself and closing after a pick all run through one `close` function,
 * which clears the modal and then informs the caller.
 */
import { StyleSheet } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { Backdrop, ModalFrame, MyStatusBarModal } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { globalVariable } from '@/core/utils/globalVariable';
import type { CalendarPickerParams } from '../constants/calendarPickerParams';
import { CalendarPickerComponent } from './CalendarPickerComponent';

/**
 * Ties this modal's name to its parameters in the registry's types, so the compiler can check what
 * is passed when it is opened.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.MY_CALENDAR_PICKER]: CalendarPickerParams;
  }
}

/** The date and time picker in a centred dialog. */
export function MyCalendarPicker({
  visible,
  closeModalInProps,
  ...params
}: CalendarPickerParams & { visible?: boolean }) {
  const { t } = useTranslation();
  // Added to the margins below, the insets keep a tall picker clear of the screen's edges, unless
  // `params.style` overrides them.
  const { top, bottom } = globalVariable.insets;

  // The modal is closed before the caller's callback runs. Passing the caller's
  // `closeModalInProps` straight to the picker would skip `closeModal` and leave the dialog open.
  function close(isCancelled: boolean) {
    closeModal(ModalName.MY_CALENDAR_PICKER);
    closeModalInProps?.(isCancelled);
  }

  return (
    <ModalFrame
      visible={visible}
      onClose={() => close(true)}
      label={params.headerTitle ?? t('title_calendar_picker_choose_time')}
    >
      <MyStatusBarModal />
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <Backdrop onPress={() => close(true)} style={styles.dimmed} />
        <CalendarPickerComponent
          {...params}
          closeModalInProps={close}
          style={[{ marginTop: top + Spacing.md, marginBottom: bottom + Spacing.md }, params.style]}
        />
      </KeyboardAvoidingView>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'center', paddingHorizontal: Spacing.md },
  dimmed: { backgroundColor: 'rgba(0,0,0,0.3)' },
});
