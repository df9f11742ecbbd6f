/*
 * Checks a scanned text and stores it as the QR link of the chosen target. Most targets become a
 * Redux action whose worker reports back through callbacks, while a benefit goes straight to
 * updateBenefitSetting. Success and failure are handled in one place each, so that loading,
 * navigation, messages and the caller's callbacks keep the same order.
 */
import type { Action } from '@reduxjs/toolkit';
import i18n from '@/core/i18n/i18n';
import { goBack } from '@/core/navigation/navigation';
import { asFailure } from '@/core/network/failure';
import { isWebAddress } from '@/core/platform/webView/address';
import { store } from '@/core/store/store';
import type { WorkerCallback } from '@/core/store/worker';
import { hideLoading, showError, showLoading, showSuccess } from '@/core/utils/feedback';
import { updateBusiness, updateMenuItem, updateProduct } from '@/features/shops/business/data/businessActions';
import { ChangeQrType, type QrTarget } from '../constants/changeQrType';
import { withLinkInSlot } from '../functions/withLinkInSlot';
import { updateBenefitSetting } from './updateBenefitSetting';

export interface QrAssignment extends Omit<WorkerCallback, 'onStart'> {
  type?: ChangeQrType;
  businessId?: string;
  /** The scanned text. */
  qrData: string;
  customData?: QrTarget;
  /**
   * True unless set otherwise: a stored link also leaves the current screen.
   */
  needGoBack?: boolean;
}

/** Undefined if the assignment names no menu item, product or slot to change. */
function changeFor(assignment: QrAssignment, callback: WorkerCallback): Action | undefined {
  const { type, businessId: business_id = '', qrData, customData = {} } = assignment;
  const { id, isUtility, productId } = customData;
  switch (type) {
    case ChangeQrType.ADMIN_CHANGE_BUSINESS_QR:
      return updateBusiness({ request: { business_id, dynamic_link: qrData }, callback });
    case ChangeQrType.ADMIN_CHANGE_QUEUE_QR:
      return updateBusiness({ request: { business_id, queue_link: qrData }, callback });
    case ChangeQrType.ADMIN_CHANGE_MENU_QR: {
      // Without an id there is nothing to change, and updateQr turns undefined into a refusal.
      if (!id) return undefined;
      const request = { menu_item_id: id, business_id, dynamic_link: qrData };
      return updateMenuItem({ request, isUtility, ignoreHandleImage: true, callback });
    }
    // In practice this is the product case, since updateQr has already dealt with a missing type,
    // TAKE_QR_LINK and the benefit.
    default: {
      // A product that has codes comes with an id, one without comes with a productId. For slots
      // a, b, c, d and index 0, the result is the link, b, c, d. The whole list is sent, not just
      // the changed slot.
      const [product_id, dynamic_links] = [id ?? productId, withLinkInSlot(customData, qrData)];
      if (!product_id || !dynamic_links) return undefined;
      return updateProduct({ product: { product_id, business_id, dynamic_links }, ignoreHandleImage: true, callback });
    }
  }
}

/** Stores a scanned link as the QR link of a business, its queue, its benefit, a menu item or a product. */
export function updateQr(assignment: QrAssignment): void {
  const { type, businessId = '', qrData, needGoBack = true, onSuccess, onFailure } = assignment;
  // Ends silently, without calling either callback, as there is nothing to store.
  if (!type || type === ChangeQrType.TAKE_QR_LINK) return;

  // Goes back before it shows the message and calls the caller, so onSuccess runs after the
  // navigation was requested.
  const succeed = (answer: unknown) => {
    hideLoading();
    if (needGoBack) goBack();
    showSuccess(i18n.t('msg_scan_qrcode_change_qr_success'), undefined, true);
    onSuccess?.(answer);
  };
  // The message defaults to the one found in the error. A refusal passes its own, already
  // translated text instead.
  const fail = (error: unknown, message = asFailure(error).message) => {
    hideLoading();
    showError(message);
    onFailure?.(error);
  };
  const refuse = (message: string) => fail(new Error(message), message);

  // The scanner also reads barcodes and plain texts, which no customer could open.
  if (!isWebAddress(qrData)) return refuse(i18n.t('error_scan_qrcode_choose_image'));
  if (type === ChangeQrType.ADMIN_CHANGE_BENEFIT_QR) {
    // Gets the caller's onFailure and not fail, because updateBenefitSetting already shows the
    // error and hides the loading indicator.
    void updateBenefitSetting({ business_id: businessId, benefit_link: qrData }, { onSuccess: succeed, onFailure });
    return;
  }
  // Loading starts with the worker's onStart, and succeed or fail ends it. Building the action
  // shows nothing yet, so an undefined change can still be refused.
  const change = changeFor(assignment, { onStart: showLoading, onSuccess: succeed, onFailure: fail });
  if (change) store.dispatch(change);
  else refuse(i18n.t('error_qrcode_change'));
}
