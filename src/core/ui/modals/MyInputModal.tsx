/*
 * Asks for a single value in a dialog and hands the typed text to onConfirm. useDialogText
 * supplies the current text and its setter, and one shared field object feeds whichever input
 * isNumber selects. The right button and, in a single-line field, the keyboard's submit key both
 * go through confirm, while the left button only closes. isHorizontal puts the label beside the
 * field and switches off the multi-line and counter settings.
 */
import { useRef } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { TwoButtonAtBottomType } from '../buttons/buttonTypes';
import { MyTwoButtonAtBottom } from '../buttons/MyTwoButtonAtBottom';
import { MyNumberInput } from '../inputs/MyNumberInput';
import { MyLabel } from '../inputs/MyRequiredText';
import { TextInputView, type TextInputHandle } from '../inputs/TextInputView';
import { MyRow } from '../layout/containers';
import { SCREEN_HEIGHT, Spacing } from '../sizes';
import { MyTextBold, MyTextSm } from '../text/textVariants';
import { useCustomTheme } from '../theme/useCustomTheme';
import { DialogContentView, ModalInputContainer } from './dialogPieces';
import { InputDialog } from './InputDialog';
import { ModalName } from './modalNames';
import { closeModal } from './modalRegistry';
import { useDialogText } from './useDialogText';

export interface MyInputModalProps {
  visible?: boolean;
  title?: string;
  description?: string;
  bottomDescription?: string;
  text?: string;
  hint?: string;
  leftButtonText?: string;
  rightButtonText?: string;
  /**
   * Gets text even with isNumber, so a caller that needs a number has to convert it.
   */
  onConfirm?: (text: string) => void;
  isNumber?: boolean;
  /**
   * Like maxNumber, used only with isNumber.
   */
  prefix?: string;
  maxNumber?: number;
  businessId?: string | number;
  /** Shown beside the field. Like `inputStyle`, used only with `isHorizontal`. */
  label?: string;
  inputStyle?: StyleProp<TextStyle>;
  isHorizontal?: boolean;
  isShowCount?: boolean;
  /**
   * Used only for text without isHorizontal; horizontal text is limited to 120 characters instead.
   */
  maxCount?: number;
  isMultipleLine?: boolean;
}

/**
 * Ties the props type to the modal's name for the type checker; nothing of it remains at run time.
 */
declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    MyInputModal: MyInputModalProps;
  }
}

/** Asks for one text or number. Opened by its name, with these props. */
export function MyInputModal(props: MyInputModalProps) {
  const { visible, title, text = '', isHorizontal = false } = props;
  const { color } = useCustomTheme(props.businessId);
  const { t } = useTranslation();
  const input = useRef<TextInputHandle>(null);
  const [typed, setTyped] = useDialogText(input, visible, text);

  const close = () => closeModal(ModalName.MY_INPUT_MODAL);
  // Closes first and reports second, so whatever onConfirm opens is requested after this dialog's
  // close.
  const confirm = () => {
    close();
    props.onConfirm?.(typed);
  };
  // In a multi-line field the submit key has to stay free for line breaks, so confirm isn't
  // attached to it there and only the right button confirms.
  const multiline = !isHorizontal && props.isMultipleLine;
  // Screen readers get the label even when isHorizontal is off and the label isn't drawn. An empty
  // label falls back to the title.
  const field = {
    ref: input,
    'aria-label': props.label || title,
    value: typed,
    onTextChanged: setTyped,
    onSubmitEditing: multiline ? undefined : confirm,
    textInputStyle: isHorizontal ? props.inputStyle : undefined,
  };
  // flex lets the field take the width that the label leaves in the row.
  const besides = { marginHorizontal: 0, flex: 1 };
  const fieldView = props.isNumber ? (
    <MyNumberInput
      {...field}
      prefix={props.prefix}
      maxValueNumber={props.maxNumber}
      style={[besides, { marginTop: Spacing.md }]}
    />
  ) : (
    <TextInputView
      {...field}
      placeholder={props.hint}
      maxLength={isHorizontal ? 120 : props.maxCount}
      multiline={multiline}
      isShowCount={!isHorizontal && props.isShowCount}
      style={besides}
    />
  );

  return (
    <InputDialog visible={visible} name={ModalName.MY_INPUT_MODAL} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView style={{ top: SCREEN_HEIGHT * 0.2 }}>
          {title ? (
            <MyTextBold role="heading" numberOfLines={5} style={{ marginBottom: Spacing.xs }}>
              {title}
            </MyTextBold>
          ) : null}
          {props.description ? <MyTextSm numberOfLines={10}>{props.description}</MyTextSm> : null}
          <MyRow style={{ alignItems: 'center' }}>
            {isHorizontal && <MyLabel style={{ marginTop: Spacing.xsl, marginEnd: Spacing.xs }}>{props.label}</MyLabel>}
            {fieldView}
          </MyRow>
          {props.bottomDescription ? <MyTextSm numberOfLines={1}>{props.bottomDescription}</MyTextSm> : null}
          <MyTwoButtonAtBottom
            type={TwoButtonAtBottomType.LEFT}
            showTopLine={false}
            btnLeft={props.leftButtonText || t('btn_app_cancel')}
            btnRight={props.rightButtonText || t('btn_app_ok')}
            rightButtonBackgroundColor={color.primary}
            rightButtonTitleColor={color.primaryContrast}
            onPress={isLeft => (isLeft ? close() : confirm())}
            style={{ paddingHorizontal: 0, paddingBottom: 0 }}
          />
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
