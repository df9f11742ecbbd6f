/*
 * Deletes a voucher once the user has agreed to it. The hook hands out one function that opens an
 * alert; its confirming button dispatches the delete action, and that action's callbacks drive the
 * loading overlay and the closing message.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { asFailure } from '@/core/network/failure';
import { useAppDispatch } from '@/core/store/store';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showAlertDialog, showLoading, showSuccess } from '@/core/utils/feedback';
import type { StatusVoucher } from '@/features/shops/business/constants/vouchers';
import { deleteVoucher } from '@/features/shops/business/data/businessActions';

interface Deletion {
  voucher_id: string;
  /** Tells which list it leaves. */
  status: StatusVoucher;
  businessId: string;
}

export function useDeleteVoucher() {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();

  // Only the voucher's id goes into the request itself. The status and the business id travel
  // beside it, for the action's own use.
  const remove = ({ voucher_id, status, businessId }: Deletion) =>
    dispatch(
      deleteVoucher({
        request: { voucher_id },
        status,
        businessId,
        callback: {
          onStart: showLoading,
          onSuccess() {
            showSuccess(t('msg_admin_delete_voucher_success'));
            hideLoading();
          },
          // A failure ends the attempt: nothing is sent again unless the user deletes and confirms
          // once more.
          onFailure(error) {
            hideLoading();
            showFormError(asFailure(error).message);
          },
        },
      }),
    );

  /** Asks first. */
  const adminDeleteVoucher = (deletion: Deletion) =>
    showAlertDialog({
      message: t('title_admin_delete_voucher'),
      buttons: [
        { text: t('btn_admin_delete_voucher_cancel'), style: 'cancel' },
        { text: t('btn_admin_delete_voucher_ok'), onPress: () => remove(deletion) },
      ],
    });
  return { adminDeleteVoucher };
}
