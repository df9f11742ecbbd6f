/*
 * Keeps whether a voucher is saved and leads the person through saving it: the sign-in check, a
 * question with two buttons, then the action and its callback. The flag starts from the store or
 * the voucher itself, and a local change holds until one of these changes.
 */
import { useState } from 'react';
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherModel } from '@/core/network/answers/vouchers';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { useActionCheckAuth } from '@/core/store/useAuth';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showAlertDialog, showLoading, showSuccess } from '@/core/utils/feedback';
import { isSaveVoucherSelector } from '../data/clientSlice';
import { saveVoucher } from '../data/shoppingActions';

/** Whether the person has saved a voucher, and how to save it. It may cost points. */
export function useClientSaveVoucherHooks(voucher?: VoucherModel) {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const whenSignedIn = useActionCheckAuth();
  const stored = useAppSelector(isSaveVoucherSelector(voucher?.id)) || !!voucher?.is_saved;
  const [state, setState] = useState({ stored, voucher, isSaved: stored });
  // Setting state during the render makes React start it again at once with the new values. The
  // voucher is compared by identity, so a new object for the same voucher also drops a local
  // isSaved. Callers must pass a stable object: one built anew in each render would never settle.
  if (state.stored !== stored || state.voucher !== voucher) setState({ stored, voucher, isSaved: stored });
  // Changes the flag alone; stored and voucher must stay as they are, or the check above would
  // reset it.
  const setIsSaved = (isSaved: boolean) => setState(current => ({ ...current, isSaved }));

  const showTooFewPoints = () =>
    showAlertDialog({
      title: t('title_client_save_voucher_notify'),
      message: t('title_client_save_voucher_not_enough_point'),
      buttons: [{ text: t('btn_client_save_voucher_confirm'), style: 'cancel' }],
    });

  function save(voucher_id: string) {
    const callback = {
      onSuccess() {
        hideLoading();
        // The button can change right away, whether or not the store or the voucher already says
        // so.
        setIsSaved(true);
        showSuccess(t('msg_voucher_saved_success'));
      },
      onFailure(error: unknown) {
        hideLoading();
        const { code, message } = asFailure(error);
        // This code stands for a lack of points and gets a dialog of its own; other failures show
        // their message.
        if (code === ResponseCode.PRECONDITION_FAILED) showTooFewPoints();
        else showFormError(message);
      },
    };
    showLoading();
    dispatch(saveVoucher({ voucher_id, callback }));
  }

  const ask = ({ id }: VoucherModel) =>
    showAlertDialog({
      message: t('title_client_save_voucher_waring'),
      buttons: [
        { text: t('btn_app_cancel'), style: 'cancel' },
        { text: t('btn_client_save_voucher_save'), style: 'default', onPress: () => save(id) },
      ],
    });

  return {
    isSaved: state.isSaved,
    setIsSaved,
    // The question comes after the sign-in check, and saving starts from its second button.
    // Without a voucher nothing happens.
    onSaveVoucher: () => voucher && whenSignedIn(() => ask(voucher)),
  };
}
