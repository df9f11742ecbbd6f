/*
 * Walks through a PIN change in three steps: check the current PIN with a request, take a new one,
 * and have it repeated before the change is sent. A full entry moves things on by itself, without
 * a confirm button. The digits being typed live in the keypad, which this dialog empties through a
 * ref between steps, while the PINs already accepted are kept in its own state. Requests carry a
 * shared name, so an answer that has been overtaken can be told apart and dropped.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyModalHeader } from '@/core/ui/headers/MyHeader';
import { MyViewModalContainer } from '@/core/ui/layout/containers';
import { Backdrop, ModalFrame } from '@/core/ui/modals/ModalFrame';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { MOBILE_WIDTH, RadiusSizes, Spacing } from '@/core/ui/sizes';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { latest } from '@/core/utils/generation';
import { PIN_CELL_COUNT, PinChangeStep } from '../../constants/tabletPin';
import { useTabletPinCode } from '../../hooks/useTabletPinCode';
import type { PinEntryHandle } from './PinKeypad';
import { TabletPinInput } from './TabletPinInput';

interface InputPasswordProps {
  /** The business whose tablets open with the PIN. */
  businessId?: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    [ModalName.INPUT_PASSWORD_MODAL]: InputPasswordProps;
  }
}

const { VALIDATE, NEW_PIN_CODE, VERIFY } = PinChangeStep;
const REQUEST = 'the PIN of a tablet';

/**
 * Needs an entry for every step, since the step is used directly as the key.
 */
const labels = {
  [VALIDATE]: 'title_chane_pin_code_current_pin_code',
  [NEW_PIN_CODE]: 'title_chane_pin_code_new_pin_code',
  [VERIFY]: 'title_chane_pin_code_verify_new_pin_code',
} as const;

const close = () => closeModal(ModalName.INPUT_PASSWORD_MODAL);

/** Changes the PIN of a shop's tablets. The PINs are forgotten with the dialog. */
export function InputPasswordModal({ visible, businessId = '' }: InputPasswordProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { validateTabletPinCode, changeTabletPinCode } = useTabletPinCode(businessId);
  // Passes through TabletPinInput to the keypad, which holds the digits.
  const entry = useRef<PinEntryHandle>(null);
  const [step, setStep] = useState(VALIDATE);
  const [pins, setPins] = useState({ current: '', chosen: '' });
  const [error, setError] = useState('');
  // Blocks the keys during a request, so the entry can't change while its answer is pending.
  const [isBusy, setIsBusy] = useState(false);

  // An answer that comes after the dialog is gone must not close the next one.
  useEffect(() => () => void latest(REQUEST), []);

  /** Emptying the entry also removes the error of the last try, so a new one is set after it. */
  function startEntry(next: PinChangeStep, message = '') {
    // Has to come first: the keypad reports the empty value straight away, and onChanged answers
    // that by clearing the error. Set before this call, the message would be lost.
    entry.current?.resetValue();
    setStep(next);
    setError(message);
  }

  // The request is already running when it gets here. It has to resolve on failure too, with
  // `error` set, because the keys are freed after the await.
  async function ask(request: Promise<{ success?: true; error?: string }>, done: () => void) {
    const isWanted = latest(REQUEST);
    setIsBusy(true);
    const outcome = await request;
    // Leaves before touching any state, the busy flag included, as that may belong to a newer
    // request by now.
    if (!isWanted()) return;
    setIsBusy(false);
    if (outcome.success) done();
    else setError(outcome.error ?? '');
  }

  // Gets complete PINs. A failed request leaves the digits in place, so the user has to delete
  // some before trying again, whereas the two local checks below empty the entry.
  function takePin(pin: string) {
    if (step === VALIDATE) {
      return ask(validateTabletPinCode(pin), () => {
        // Kept once the request has confirmed it, because the final change sends the current PIN
        // along with the new one.
        setPins({ current: pin, chosen: '' });
        startEntry(NEW_PIN_CODE);
      });
    }
    if (step === NEW_PIN_CODE) {
      // Stays on the same step, so another new PIN can be typed without entering the current one
      // again.
      if (pin === pins.current) return startEntry(step, t('invalid_change_pin_code_same_new_pin_code'));
      setPins({ ...pins, chosen: pin });
      return startEntry(VERIFY);
    }
    // A mismatch keeps the chosen PIN and asks for the repetition again; it doesn't go back to
    // choosing.
    if (pin !== pins.chosen) return startEntry(step, t('invalid_change_pin_code_verify_different'));
    return ask(changeTabletPinCode(pins.current, pin), close);
  }

  return (
    <ModalFrame visible={visible} onClose={close} label={t('title_client_pin_code_change')}>
      <MyViewModalContainer style={styles.dimmed}>
        <Backdrop onPress={close} />
        <View style={[styles.card, { backgroundColor: color.background.primary }]}>
          <MyModalHeader titleCustomComponent={false} hideLine onRightPress={close} />
          <TabletPinInput
            isModal
            ref={entry}
            isBusy={isBusy}
            label={t(labels[step])}
            errorMessage={error}
            onChanged={value => {
              // Clears the old error before takePin runs, because takePin may set a new one in the
              // same call.
              setError('');
              if (value.length === PIN_CELL_COUNT) void takePin(value);
            }}
          />
        </View>
      </MyViewModalContainer>
    </ModalFrame>
  );
}

const styles = StyleSheet.create({
  dimmed: { justifyContent: 'center' },
  card: { width: '90%', maxWidth: MOBILE_WIDTH, borderRadius: RadiusSizes.md, paddingBottom: Spacing.md },
});
