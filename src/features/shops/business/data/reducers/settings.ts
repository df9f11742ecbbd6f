import type { BusinessModel, BusinessSettings } from '@/core/network/answers/business';
import type { BusinessState } from '../businessReducer';
import { changeEntry, knownBusiness, type OfBusiness } from './lists';

/** Stores a setting that is a field of the business. A business that isn't stored stays so. */
const settingOf =
  <Field extends keyof BusinessModel>(field: Field) =>
  ({ business }: BusinessState, { payload }: OfBusiness<{ data: BusinessModel[Field] }>) => {
    Object.assign(business[payload.businessId ?? ''] ?? {}, { [field]: payload.data });
  };

export const settings = {
  updateBusinessSettingSuccess(
    state: BusinessState,
    { payload: { businessId, response } }: OfBusiness<{ response: BusinessSettings }>,
  ) {
    if (!businessId) return;
    const { allow_queue, last_order_time } = response;
    state.business[businessId] = { ...knownBusiness(state, businessId), ...response, id: businessId };
    changeEntry(state.myBusinessList, businessId, { allow_queue, last_order_time });
  },

  updateBusinessNotificationSettingSuccess(
    { business }: BusinessState,
    { payload }: OfBusiness<{ response: BusinessModel['notification_settings'] }>,
  ) {
    Object.assign(business[payload.businessId ?? ''] ?? {}, { notification_settings: payload.response });
  },

  updateBusinessQueueAllowSuccess(
    { business, myBusinessList }: BusinessState,
    { payload: { businessId, isAllow } }: OfBusiness<{ isAllow: boolean }>,
  ) {
    Object.assign(business[businessId ?? ''] ?? {}, { allow_queue: isAllow });
    changeEntry(myBusinessList, businessId, { allow_queue: isAllow });
  },

  updateBusinessQrSuccess({ business }: BusinessState, { payload }: OfBusiness<{ dynamicLink: string }>) {
    Object.assign(business[payload.businessId ?? ''] ?? {}, { dynamic_link: payload.dynamicLink });
  },

  updateQueueQrSuccess({ business }: BusinessState, { payload }: OfBusiness<{ queueLink: string }>) {
    Object.assign(business[payload.businessId ?? ''] ?? {}, { queue_link: payload.queueLink });
  },

  adminUpdateVoucherSetting: settingOf('voucher_settings'),
  adminUpdatePaymentSetting: settingOf('payment_setting'),
  adminUpdateAutoKitchenCompleteSetting: settingOf('auto_complete_kitchen_setting'),
  adminUpdateAutoKioskCompleteSetting: settingOf('auto_finish_kiosk_setting'),
};
