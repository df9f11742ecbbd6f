/*
 * Asks for a password in a dialog and gives the caller either the text as typed or a code from the
 * server. The form checks the text first; then submit chooses the way by whether getPassword was
 * passed. On the server's way the dialog closes itself, waits for its fade and then calls
 * onConfirmed. Errors of the form and of the server share one place under the field.
 */
import { useState } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { getSalt } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { MyTouchableOpacity } from '@/core/ui/buttons/touchables';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { PasswordField } from '@/core/ui/inputs/PasswordField';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyAlertType } from '@/core/ui/modals/alertOptions';
import {
  ButtonContainer,
  DialogContentView,
  Heading,
  ModalInputContainer,
  SubHeading,
  TextActionItem,
} from '@/core/ui/modals/dialogPieces';
import { InputDialog } from '@/core/ui/modals/InputDialog';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { DIALOG_FADE, useFocusWhenOpen } from '@/core/ui/modals/useFocusWhenOpen';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { createPassword } from '@/core/utils/passwordHash';
import { wait } from '@/core/utils/timing';
import { VerifyCodeType } from '../constants/accountTypes';
import { validatePassword } from '../data/accountActions';
import { yupPasswordOpenChatRequired, yupPasswordRequired } from '../functions/passwordRules';

/**
 * getPassword and onConfirmed are alternatives. If both are passed, getPassword wins and
 * onConfirmed isn't called, because the server's answer is what triggers it.
 */
export interface ConfirmPasswordProps {
  /** What the password is asked for. */
  action?: VerifyCodeType;
  /** Gets the server's proof that the password was right. */
  onConfirmed?: (verifyCode: string) => void;
  /** Takes the password as it was typed; the server is not asked then, and the caller closes the dialog. */
  getPassword?: (typed: { password: string }) => void;
  /** For a new password of an open chat, which has a shortest length. */
  isOpenchat?: boolean;
  /** Shows what the password is needed for. */
  onSubtitle?: boolean;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  styleBtnCancel?: StyleProp<ViewStyle>;
  styleTxtBtnCancel?: StyleProp<TextStyle>;
  styleBtnConfirm?: StyleProp<ViewStyle>;
  styleTxtbtnConfirm?: StyleProp<TextStyle>;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    ConfirmPasswordModal: ConfirmPasswordProps;
  }
}

const close = () => closeModal(ModalName.CONFIRM_PASSWORD_MODAL);

/** Asks for a password before something that can't be taken back. */
export function ConfirmPasswordModal(props: ConfirmPasswordProps & { visible?: boolean }) {
  const { visible, action, onConfirmed, getPassword, isOpenchat, onSubtitle } = props;
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const input = useFocusWhenOpen();
  // The answer arrives in a callback made by an earlier render, where visible would still have its
  // old value. The ref gives the present one.
  const isOpen = useShadowValue(visible);
  // An empty string means no error from the server. It is kept apart from the form's errors, since
  // it comes from an answer and not from a rule.
  const [serverError, setServerError] = useState('');
  const form = useCheckedForm(
    { password: '' },
    { password: isOpenchat ? yupPasswordOpenChatRequired() : yupPasswordRequired() },
    { isPassing: true },
  );

  // The request carries the result of createPassword with the stored salt, not the typed text. The
  // action goes along, so the server is told what the password is for.
  const askServer = (password: string) =>
    dispatch(
      validatePassword({
        request: { password: createPassword(password, getSalt()), action },
        callback: {
          async onSuccess(answer) {
            // Whoever has pressed Cancel meanwhile doesn't want it any more.
            if (!isOpen.current) return;
            // This has to come after the check above, because closing makes the dialog count as
            // closed. The wait lets it fade out before onConfirmed runs, which may open something
            // else in its place.
            close();
            await wait(DIALOG_FADE);
            onConfirmed?.(answer?.verify_code);
          },
          // The dialog stays open on a failure, so that the message can be read and the password
          // typed again.
          onFailure: error => setServerError(asFailure(error).message),
        },
      }),
    );

  // The old server message goes before the new attempt, so it can't be mistaken for the answer to
  // this one.
  const submit = () => {
    setServerError('');
    return form.submit(typed => (getPassword ? getPassword(typed) : askServer(typed.password)));
  };

  // onTextChanged is taken out of the field's props so that change can wrap it: a server message
  // is about the earlier text and disappears with the first edit.
  const { onTextChanged, ...field } = form.field('password');
  const change = (text: string) => {
    setServerError('');
    onTextChanged(text);
  };

  // A password manager would offer the account's password for a room's.
  const Field = isOpenchat ? TextInputView : PasswordField;
  // The form's error comes first, and the server's shows when the form has none. If both are
  // absent the result is an empty string, which draws no message.
  const error = form.errorOf('password') ?? serverError;
  const title = t(isOpenchat ? 'title_setting_open_chat_setup_pass_word' : 'title_confirm_password');
  // Completes the translation key of the subtitle: DELETE_ACCOUNT gives
  // title_confirm_password_info_delete_account, and other actions, or none, give
  // title_confirm_password_info.
  const reason = action === VerifyCodeType.DELETE_ACCOUNT ? 'info_delete_account' : 'info';
  return (
    <InputDialog visible={visible} name={ModalName.CONFIRM_PASSWORD_MODAL} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView>
          <Heading role="heading">{title}</Heading>
          {onSubtitle && <SubHeading>{t(`title_confirm_password_${reason}`)}</SubHeading>}
          <Field
            ref={input}
            isNonMarginTop
            passwordVisibility
            autoCapitalize="none"
            maxLength={160}
            placeholder={t('hint_confirm_password_enter_password')}
            {...field}
            onTextChanged={change}
            error={error}
            onSubmitEditing={submit}
            style={{ marginHorizontal: 0 }}
          />
          {error ? <MyErrorMessageComponent errorMessage={error} errorStyle={{ marginHorizontal: 0 }} /> : null}
          <ButtonContainer style={props.buttonContainerStyle}>
            <MyTouchableOpacity onPress={close} style={props.styleBtnCancel}>
              <TextActionItem type={MyAlertType.CANCEL} style={props.styleTxtBtnCancel}>
                {t('btn_confirm_password_cancel')}
              </TextActionItem>
            </MyTouchableOpacity>
            <MyTouchableOpacity onPress={submit} style={props.styleBtnConfirm}>
              <TextActionItem type={MyAlertType.DEFAULT} style={props.styleTxtbtnConfirm}>
                {t('btn_confirm_password_confirm')}
              </TextActionItem>
            </MyTouchableOpacity>
          </ButtonContainer>
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
