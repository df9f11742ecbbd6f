import i18n from '@/core/i18n/i18n';
import type { TextKey } from '@/core/i18n/tables';

/** With this one, the person writes the reason. */
export const OTHER_REASON = 'other';

const listOf = (titles: Record<string, TextKey>) => () =>
  Object.entries(titles).map(([reason, title]) => ({ reason, title: i18n.t(title) }));

/** Why a shop cancels a bill. */
export const getReasonCancelBillList = listOf({
  business_out_of_dish: 'title_reason_cancel_bill_business_out_of_dish',
  client_booking_wrong_dish: 'title_reason_cancel_bill_client_booking_wrong_dish',
  wrong_item_statistics: 'title_reason_cancel_bill_wrong_item_statistics',
  [OTHER_REASON]: 'title_reason_cancel_bill_other',
});

/** Why a customer does. */
export const getClientReasonCancelBillList = listOf({
  ordered_wrongly: 'title_client_reason_cancel_bill_ordered_wrongly',
  dont_want_order: 'title_client_reason_cancel_bill_dont_want_order',
  [OTHER_REASON]: 'title_client_reason_cancel_bill_other',
});
