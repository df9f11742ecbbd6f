import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { saveReferralCode } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { MyErrorMessageComponent } from '@/core/ui/buttons/MyErrorMessageComponent';
import { useCheckedForm } from '@/core/ui/forms/useCheckedForm';
import { TextInputView } from '@/core/ui/inputs/TextInputView';
import { MyAlertType } from '@/core/ui/modals/alertOptions';
import { DialogContentView, Heading, ModalInputContainer, SubHeading } from '@/core/ui/modals/dialogPieces';
import { InputDialog } from '@/core/ui/modals/InputDialog';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal } from '@/core/ui/modals/modalRegistry';
import { TextButtonRow } from '@/core/ui/modals/TextButtonRow';
import { useFocusWhenOpen } from '@/core/ui/modals/useFocusWhenOpen';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { yupRequired } from '@/core/utils/formRules';
import { setReferralCode } from '../data/referralRequests';

export interface UpdateReferralCodeProps {
  /** Called once the server has taken the code. */
  callBackUpdateReferral: () => void;
}

declare module '@/core/ui/modals/modalRegistry' {
  interface ModalProps {
    UpdateReferralCodeModal: UpdateReferralCodeProps;
  }
}

const close = () => closeModal(ModalName.UPDATE_REFERRAL_CODE_MODAL);

/** Asks for a friend's code where the person is. Every opening starts with an empty field. */
export function UpdateReferralCodeModal(props: UpdateReferralCodeProps & { visible?: boolean }) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const input = useFocusWhenOpen();
  const [serverError, setServerError] = useState('');
  const form = useCheckedForm(
    { referralCode: '' },
    { referralCode: yupRequired('invalid_update_referral_code_required') },
    { isPassing: true },
  );

  const send = (code: string) => {
    showLoading();
    dispatch(
      setReferralCode({
        refer_code: code,
        callback: {
          onSuccess() {
            saveReferralCode(code);
            props.callBackUpdateReferral();
            close();
            hideLoading();
          },
          onFailure(failure) {
            hideLoading();
            setServerError(asFailure(failure).message);
          },
        },
      }),
    );
  };

  const submit = () => {
    setServerError('');
    return form.submit(({ referralCode }) => send(referralCode));
  };

  const { onTextChanged, ...field } = form.field('referralCode');
  const error = form.errorOf('referralCode') ?? serverError;
  const title = t('title_update_referral_code');
  return (
    <InputDialog visible={props.visible} name={ModalName.UPDATE_REFERRAL_CODE_MODAL} label={title}>
      <ModalInputContainer pointerEvents="box-none">
        <DialogContentView>
          <Heading role="heading" numberOfLines={1}>
            {title}
          </Heading>
          <SubHeading numberOfLines={2}>{t('title_update_referral_code_description')}</SubHeading>
          <TextInputView
            ref={input}
            isNonMarginTop
            autoCapitalize="characters"
            maxLength={6}
            placeholder={t('hint_referral_code_input')}
            {...field}
            onTextChanged={text => {
              onTextChanged(text);
              setServerError('');
            }}
            error={error}
            onSubmitEditing={submit}
            style={{ marginHorizontal: 0 }}
          />
          {error ? <MyErrorMessageComponent errorMessage={error} errorStyle={{ marginHorizontal: 0 }} /> : null}
          <TextButtonRow
            buttons={[
              { text: t('btn_update_referral_code_cancel'), style: MyAlertType.CANCEL, onPress: close },
              { text: t('btn_update_referral_code_confirm'), onPress: submit },
            ]}
            onPress={button => button.onPress?.()}
          />
        </DialogContentView>
      </ModalInputContainer>
    </InputDialog>
  );
}
