/*
 * Reads the voucher settings of one business from the store and saves changes to them on the
 * server. The store is written only after the server has answered, so voucherSetting keeps its old
 * value until then and after a failure. A caller that shows the new value earlier can use the
 * returned boolean to turn it back.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import type { VoucherSettings } from '@/core/network/answers/vouchers';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { useAppDispatch, useAppSelector } from '@/core/store/store';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { hideLoading, showLoading, showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { adminUpdateVoucherSetting } from '@/features/shops/business/data/businessSlice';
import { businessVoucherSettingSelector } from '@/features/shops/business/data/selectors';

export function useAdminVoucherSetting(businessId = '') {
  const { t } = useTranslation();
  const dispatch = useAppDispatch();
  const voucherSetting = useAppSelector(businessVoucherSettingSelector(businessId));

  /** Resolves with whether the server has taken it. */
  async function updateVoucherSetting(
    request: Partial<VoucherSettings> & { business_id: string },
    tellsSuccess = true,
  ) {
    const isSameUser = latest();
    showLoading();
    try {
      // The request names its business itself, while the store is updated under the hook's
      // businessId, so both must be the same.
      const data = await businessApis.updateVoucherSetting(request);
      // False here means that the user has changed in the meantime, even though the server did
      // answer.
      if (!isSameUser()) return false;
      if (tellsSuccess) showSuccess(t('msg_voucher_ads_setting_success'));
      // An answer without data comes as the server's message.
      if (typeof data !== 'string') dispatch(adminUpdateVoucherSetting({ businessId, data }));
      return true;
    } catch (error) {
      if (isSameUser()) showFormError(asFailure(error).message);
      // The error ends here and is not thrown again, so callers have to look at the result.
      return false;
    } finally {
      hideLoading();
    }
  }
  return { voucherSetting, updateVoucherSetting };
}
