/*
 * Leads through deleting the account: the server is asked on mount whether it may go, the person
 * is shown the terms and ticks the box, a password modal yields a code, and deleteAccount sends
 * that code. isBlocked disables both the checkbox and the button, so the later steps have to wait
 * for a favourable answer. On success control moves to the reason screen with the uid and the
 * server's answer.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import type { NoParams } from '@/core/navigation/routeParams';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import type { DeletionCheckAnswer } from '@/core/network/answers/account';
import { TERMS_DELETE_ACCOUNT } from '@/core/network/endpoints';
import { asFailure } from '@/core/network/failure';
import { getUid } from '@/core/storage/signInKeys';
import { useAppDispatch } from '@/core/store/store';
import { DividerType } from '@/core/ui/buttons/buttonTypes';
import { MyPrimaryButton } from '@/core/ui/buttons/MyPrimaryButton';
import { MyCheckbox } from '@/core/ui/controls/MyCheckbox';
import { MyDivider } from '@/core/ui/layout/dividers';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { Spacing } from '@/core/ui/sizes';
import { MyWebView } from '@/core/ui/web/MyWebView';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { useDidMount } from '@/core/utils/hooks/useDidMount';
import { WarningDeleteComponent } from '../components/WarningDeleteComponent';
import { VerifyCodeType } from '../constants/accountTypes';
import { checkCanDeleteAccount, deleteAccount } from '../data/accountActions';

/** Until the server has answered, nothing can be deleted. */
function useDeletionCheck() {
  const dispatch = useAppDispatch();
  const [check, setCheck] = useState<DeletionCheckAnswer>();
  // If the request fails, check stays undefined: the error is shown and the screen stays blocked,
  // but without the warning, which needs an answer to explain.
  useDidMount(() => {
    const onFailure = (error: unknown) => showFormError(asFailure(error).message);
    dispatch(checkCanDeleteAccount({ callback: { onSuccess: setCheck, onFailure } }));
  });
  // One flag is enough to block. have_waiting_bookings alone makes this true and brings up
  // WarningDeleteComponent, while an answer with none of the three set gives false and opens the
  // checkbox.
  const isBlocked =
    !check || Boolean(check.have_waiting_bookings || check.have_active_kiosk_groups || check.have_user_businesses);
  return { check, isBlocked };
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.DELETE_ACCOUNT]: NoParams;
  }
}

export function DeleteAccountScreen() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const { check, isBlocked } = useDeletionCheck();
  const [isAgreed, setIsAgreed] = useState(false);

  const deleteWith = (code: string) => {
    // The sign-out that follows takes it from the device.
    const uid = getUid();
    dispatch(
      deleteAccount({
        request: { code },
        ignoreNavigateLogin: true,
        callback: {
          onStart: showLoading,
          // Loading is not hidden here as it is in onFailure, because DeleteAccountReasonScreen
          // calls hideLoading when it mounts. The display thus lasts through the change of
          // screens; a different target would have to end it itself.
          onSuccess: data => navigate(ScreenConstant.DELETE_ACCOUNT_REASON, { uid, data }),
          onFailure(error) {
            hideLoading();
            showFormError(asFailure(error).message);
          },
        },
      }),
    );
  };
  // The modal calls onConfirmed with the code that deleteWith puts in its request, so the deletion
  // is not sent before the person has confirmed there.
  const askPassword = () =>
    openModal(ModalName.CONFIRM_PASSWORD_MODAL, { action: VerifyCodeType.DELETE_ACCOUNT, onConfirmed: deleteWith });

  return (
    <TitledScreen title={t('title_delete_account')}>
      {check && isBlocked && <WarningDeleteComponent check={check} />}
      <MyWebView title={t('title_delete_account')} url={TERMS_DELETE_ACCOUNT} />
      <MyDivider type={DividerType.xxs} isDark />
      <MyCheckbox
        rightText={t('title_delete_account_agree_delete')}
        numberOfLines={2}
        isChecked={isAgreed}
        disabled={isBlocked}
        onClick={setIsAgreed}
        style={{ margin: Spacing.md }}
      />
      <MyPrimaryButton
        hasMargin
        title={t('btn_delete_account_agree_delete')}
        disable={isBlocked || !isAgreed}
        onPress={askPassword}
        style={{ marginBottom: Spacing.md }}
      />
    </TitledScreen>
  );
}
