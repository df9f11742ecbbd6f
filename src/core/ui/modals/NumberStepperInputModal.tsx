/*
 * Asks for a number in a dialog and hands it to `onSubmit` when it passes the range check. The
 * current value is state of this component, which the stepper displays and changes through
 * `change`. The range is checked here only on submit: a value outside it shows an error and leaves
 * the dialog open. Any later change removes the error, and each opening starts again from the
 * default value.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyErrorMessageComponent } from '../buttons/MyErrorMessageComponent';
import { MyTwoButtonAtBottom } from '../buttons/MyTwoButtonAtBottom';
import { QuantityStepper } from '../controls/QuantityStepper';
import { normalize, Spacing } from '../sizes';
import { useTheme } from '../theme/ThemeProvider';
import { DialogContentView, Heading, ModalInputContainer, stylesInputModal, SubHeading } from './dialogPieces';
import { InputDialog } from './InputDialog';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';

export interface NumberStepperInputModalProps {
  visible?: boolean;
  /**
   * Called after the dialog has been asked to close, and not at all on cancel.
   */
  onSubmit?: (value: number) => void;
  /**
   * Both bounds are inclusive. They also fill in the error message, the minimum first.
   */
  maxValue?: number;
  minValue?: number;
  /**
   * Not clamped to the range: a default of 0 with a minimum of 1 is displayed as it is and refused
   * on submit.
   */
  defaultValue?: number;
  heading?: string;
  subHeading?: string;
  /**
   * An empty string counts as absent here and for `okText`, so the translated text appears
   * instead.
   */
  cancelText?: string;
  okText?: string;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    NumberStepperInputModal: NumberStepperInputModalProps;
  }
}

/** Asks for a whole number within a range. Opened by its name, with these props. */
export function NumberStepperInputModal(props: NumberStepperInputModalProps) {
  const { visible, maxValue = 100, minValue = 1, defaultValue = 1, heading = '', subHeading = '' } = props;
  const { color } = useTheme();
  const { t } = useTranslation();
  // The initial value counts only on the first mount. Later openings are handled by the comparison
  // with `wasVisible` below.
  const [value, setValue] = useState(defaultValue);
  const [hasError, setHasError] = useState(false);

  // Also used for the reset on opening, so an error from the last time doesn't reappear.
  const change = (next: number) => {
    setValue(next);
    setHasError(false);
  };
  // Remembers the last `visible` to detect an opening during render. When it goes from false to
  // true, the value is reset and React renders again before showing anything, so the old number
  // doesn't flash up as it could with an effect. Updating `wasVisible` first makes the two equal
  // on the next pass; without that, the render would repeat endlessly.
  const [wasVisible, setWasVisible] = useState(visible);
  if (wasVisible !== visible) {
    setWasVisible(visible);
    if (visible) change(defaultValue);
  }

  const close = () => closeModal(ModalName.NUMBER_STEPPER_INPUT_MODAL);
  // With the default bounds, 100 is accepted, while 101 sets the error and returns before anything
  // closes.
  const submit = () => {
    if (value > maxValue || value < minValue) return setHasError(true);
    close();
    props.onSubmit?.(value);
  };

  return (
    <InputDialog visible={visible} name={ModalName.NUMBER_STEPPER_INPUT_MODAL} label={heading}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView>
          <View style={{ alignItems: 'center' }}>
            <Heading numberOfLines={5}>{heading}</Heading>
            <SubHeading numberOfLines={10} style={{ color: color.text[60] }}>
              {subHeading}
            </SubHeading>
          </View>
          <View style={{ flexDirection: 'row', justifyContent: 'center', marginTop: Spacing.md }}>
            <QuantityStepper
              quantityNumber={value}
              onQuantityChanged={change}
              minNumber={minValue}
              maxNumber={maxValue}
              keepMinusButton
              canInput
              inputContainer={{ width: normalize(80) }}
            />
          </View>
          {hasError && (
            <MyErrorMessageComponent
              errorMessage={t('error_number_stepper_input').format(minValue, maxValue)}
              errorStyle={[stylesInputModal.error, { alignSelf: 'center', paddingHorizontal: Spacing.md }]}
              errorMessageStyle={{ textAlign: 'center' }}
            />
          )}
          <MyTwoButtonAtBottom
            showTopLine={false}
            btnLeft={props.cancelText || t('btn_number_input_modal_cancel')}
            btnRight={props.okText || t('btn_number_input_modal_confirm')}
            onPress={isLeft => (isLeft ? close() : submit())}
            style={{ marginTop: Spacing.xs, paddingHorizontal: 0, paddingBottom: 0 }}
          />
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
