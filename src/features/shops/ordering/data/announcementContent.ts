/*
 * Builds the text of a call to a customer from the business in the store and, for a call from the
 * kitchen, from the order's dishes. Both texts are translated patterns whose places are filled by
 * position.
 */
import { formatText } from '@/core/i18n/format';
import i18n from '@/core/i18n/i18n';
import { store } from '@/core/store/store';
import { formatDateHHmm } from '@/core/utils/dates';
import { formatPrice } from '@/core/utils/number';
import { formatPhone } from '@/core/utils/phone';
import { myBusinessSelector } from '@/features/shops/business/data/selectors';
import { CallCustomerType } from '../constants/groupOrders';

interface CalledOrder {
  date?: string | null;
  order_data?: readonly { name?: string | null; quantity?: number | null; price?: number | null }[] | null;
}

/** What a customer reads when one of the person's businesses calls. The kitchen names the dishes. */
export function getAnnouncementContent(type: CallCustomerType, businessId: string, order?: CalledOrder): string {
  // Read once, at the moment of the call. A business that isn't found leaves the name empty.
  const business = myBusinessSelector(businessId)(store.getState());
  const [name, phone] = [business?.name ?? '', formatPhone(business?.phone)];
  if (type !== CallCustomerType.KITCHEN) return formatText(i18n.t('msg_call_kiosk_customer_content'), name, phone);
  const lines = order?.order_data ?? [];
  // The arguments have to keep the order of the places in the translated pattern. A dish without a
  // quantity counts as one: two soups and a bare tea read 'soup x2, tea x1'.
  return formatText(
    i18n.t('msg_call_kitchen_customer_content'),
    name,
    phone,
    order?.date ? formatDateHHmm(order.date) : '',
    lines.map(line => `${line.name ?? ''} x${line.quantity ?? 1}`).join(', '),
    formatPrice(
      lines.reduce((sum, { price }) => sum + (price ?? 0), 0),
      business?.currency,
    ),
  );
}
