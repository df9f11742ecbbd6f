/*
 * Saves a change to a business's benefit settings, copies the response into the store and tells
 * both the user and the caller how it went. It does its own loading indicator and messages, so
 * callers need not repeat them.
 */
import i18n from '@/core/i18n/i18n';
import { asFailure } from '@/core/network/failure';
import type { BenefitSettingChange } from '@/core/network/services/business';
import { businessApis } from '@/core/network/services/laterRegistry';
import { store } from '@/core/store/store';
import type { WorkerCallback } from '@/core/store/worker';
import { hideLoading, showError, showLoading, showSuccess } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { updateBusinessSettingSuccess } from '@/features/shops/business/data/businessSlice';

export async function updateBenefitSetting(
  request: BenefitSettingChange,
  { onSuccess, onFailure }: Omit<WorkerCallback, 'onStart'> = {},
  showsSuccess = true,
): Promise<void> {
  // Asked again after the request: once it says no, the store, messages and callbacks are skipped,
  // but the loading indicator is still hidden.
  const isWanted = latest();
  showLoading();
  try {
    const response = await businessApis.updateBenefitSetting(request);
    if (!isWanted()) return;
    store.dispatch(updateBusinessSettingSuccess({ response, businessId: request.business_id }));
    showSuccess(i18n.t('msg_benefit_accept_setting_save_success'), undefined, showsSuccess);
    // Still inside the try, so an error thrown here is reported as a failure.
    onSuccess?.(response);
  } catch (error) {
    if (!isWanted()) return;
    showError(asFailure(error).message);
    onFailure?.(error);
  } finally {
    hideLoading();
  }
}
