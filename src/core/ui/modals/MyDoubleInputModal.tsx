/*
 * Shows a dialog with two fields and hands both values to onConfirm as a pair. MyDoubleInputModal
 * holds the values in its own state and gives each to a Field, which picks a number or a text
 * input and reports edits back as text. Settings that apply to both fields travel together in
 * kind, while value, hint and prefix are given per field. InputDialog supplies the window and
 * closes it by its registered name.
 */
import { useState } from 'react';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '../buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '../buttons/MyTwoButtonAtBottom';
import { MyNumberInput } from '../inputs/MyNumberInput';
import { TextInputView } from '../inputs/TextInputView';
import { Spacing } from '../sizes';
import { MyTextBold, MyTextSmGray } from '../text/textVariants';
import { useCustomTheme } from '../theme/useCustomTheme';
import { DialogContentView, ModalInputContainer } from './dialogPieces';
import { InputDialog } from './InputDialog';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';

type Value = string | number;

export interface MyDoubleInputModalProps {
  visible?: boolean;
  title?: string;
  description?: string;
  /**
   * Like secondText, a starting value that is read only when the dialog mounts; a later change
   * doesn't reach the field.
   */
  firstText?: Value;
  secondText?: Value;
  firstHint?: string;
  secondHint?: string;
  /**
   * Selects number inputs for both fields. The prefixes and maxNumber have no effect without it.
   */
  isNumber?: boolean;
  /** Before the numbers. */
  firstPrefix?: string;
  secondPrefix?: string;
  /**
   * The limit is given to each field separately, not to their sum.
   */
  maxNumber?: number;
  /** Side by side, with `divideComponent` between the fields. Numbers then have two decimals. */
  isHorizontal?: boolean;
  /**
   * Drawn only with isHorizontal.
   */
  divideComponent?: ReactNode;
  inputStyle?: StyleProp<TextStyle>;
  leftButtonText?: string;
  rightButtonText?: string;
  businessId?: string | number;
  /**
   * A value keeps its original type until its field reports an edit: a firstText of 5 comes back
   * as the number 5 if untouched, but as text once edited. Callers must accept both, even with
   * isNumber.
   */
  onConfirm?: (values: [first: Value, second: Value]) => void;
}

/**
 * Adds the props type under the modal's name, at compile time only.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    MyDoubleInputModal: MyDoubleInputModalProps;
  }
}

interface FieldProps extends Pick<MyDoubleInputModalProps, 'isNumber' | 'isHorizontal' | 'maxNumber' | 'inputStyle'> {
  value: Value;
  hint?: string;
  prefix?: string;
  /** For a field without a hint. */
  name: string;
  onChange: (text: string) => void;
}

function Field({ value, hint, prefix, name, onChange, isNumber, isHorizontal, maxNumber, inputStyle }: FieldProps) {
  // A missing or empty hint makes the name the label, so with the title Size the fields are
  // announced as Size 1 and Size 2. For numbers the hint serves only as this label, because only
  // the text input gets it as a placeholder.
  const field = {
    'aria-label': hint || name,
    value,
    onTextChanged: onChange,
    // Otherwise a browser's input can't shrink to half the dialog's width.
    textInputStyle: [{ minWidth: 0 }, inputStyle],
  };
  // Equal flex gives the two fields the same share of the row; stacked fields set no flex.
  const place = { marginHorizontal: 0, flex: isHorizontal ? 1 : undefined };
  // Stacked numbers get a decimal scale of 0, and text is limited to 120 characters.
  return isNumber ? (
    <MyNumberInput
      {...field}
      prefix={prefix}
      maxValueNumber={maxNumber}
      decimalScale={isHorizontal ? 2 : 0}
      style={[place, { marginTop: Spacing.md }]}
    />
  ) : (
    <TextInputView {...field} placeholder={hint} maxLength={120} style={place} />
  );
}

/** Asks for two texts or numbers at once. Opened by its name, with these props. */
export function MyDoubleInputModal(props: MyDoubleInputModalProps) {
  const { title, description, isHorizontal, firstText = '', secondText = '' } = props;
  const { color } = useCustomTheme(props.businessId);
  const { t } = useTranslation();
  const [first, setFirst] = useState(firstText);
  const [second, setSecond] = useState(secondText);

  const close = () => closeModal(ModalName.MY_DOUBLE_INPUT_MODAL);
  // The dialog closes before onConfirm runs, so a modal opened by the handler is requested after
  // this one's close. The values are passed on as they stand, with no check here. The left button
  // only closes.
  const press = (isLeft: boolean) => {
    close();
    if (!isLeft) props.onConfirm?.([first, second]);
  };
  const kind = {
    isNumber: props.isNumber,
    isHorizontal,
    maxNumber: props.maxNumber,
    inputStyle: props.inputStyle,
  };
  return (
    <InputDialog visible={props.visible} name={ModalName.MY_DOUBLE_INPUT_MODAL} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView style={{ paddingBottom: 0 }}>
          {title ? (
            <MyTextBold role="heading" numberOfLines={5} style={{ marginBottom: Spacing.xs }}>
              {title}
            </MyTextBold>
          ) : null}
          {description ? <MyTextSmGray numberOfLines={10}>{description}</MyTextSmGray> : null}
          <View style={isHorizontal && { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs }}>
            <Field
              {...kind}
              value={first}
              hint={props.firstHint}
              prefix={props.firstPrefix}
              name={`${title ?? ''} 1`}
              onChange={setFirst}
            />
            {/* The margin aligns the divider with the fields. */}
            {isHorizontal && <View style={{ marginTop: Spacing.smd }}>{props.divideComponent}</View>}
            <Field
              {...kind}
              value={second}
              hint={props.secondHint}
              prefix={props.secondPrefix}
              name={`${title ?? ''} 2`}
              onChange={setSecond}
            />
          </View>
          <MyTwoButtonAtBottom
            type={TwoButtonAtBottomType.LEFT}
            btnLeft={props.leftButtonText ?? t('btn_app_cancel')}
            btnRight={props.rightButtonText ?? t('btn_app_ok')}
            rightButtonBackgroundColor={color.primary}
            rightButtonTitleColor={color.primaryContrast}
            onPress={press}
            style={{ marginTop: Spacing.md, marginHorizontal: -Spacing.md }}
          />
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
