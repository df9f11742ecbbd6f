/*
 * Decides what a filled cart turns into, by the purpose it was opened for. `orderCart` tries the
 * purposes in a fixed order: an open group order, a choice of how to get the order, a plain
 * selection, a booking, and last an order at a table. Orders become a request that `checkPayment`
 * takes further, and bookings go to the booking form with the entries themselves. The choice of a
 * way first fetches today's opening times, then asks in a popup or goes straight on.
 */
import i18n from '@/core/i18n/i18n';
import type { WorkingDay } from '@/core/network/answers/booking';
import { businessApis } from '@/core/network/services/laterRegistry';
import { store } from '@/core/store/store';
import { actionLogin } from '@/core/store/useAuth';
import { MyAlertIconType, MyAlertType } from '@/core/ui/modals/alertOptions';
import { ModalName } from '@/core/ui/modals/modalNames';
import { closeModal, openModal } from '@/core/ui/modals/modalRegistry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { formatDateDefaultServer } from '@/core/utils/dates';
import { showAlertDialog, showMyAlert } from '@/core/utils/feedback';
import { formatPrice } from '@/core/utils/number';
import { isEmpty } from '@/core/utils/values';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { getWorkingTimeContent } from '@/features/shops/business/functions/openingTimes';
import { clientBusinessDetailSelector } from '@/features/shops/commerce/data/clientSlice';
import { KioskBookingType, KioskOrderType } from '../constants/kioskOrderTypes';
import { KioskChatTopTab } from '../constants/orderChat';
import { PreviewAction } from '../constants/orderRequests';
import { chosenItems, getIsPrePayment, totalPrice } from '../functions/cart';
import { isSalon, kioskOrderData } from '../functions/kioskOrders';
import { mapMenuSizeToOrderMenuListRequest, type MenuSelection } from '../functions/menuSelection';
import { makePreviewOrderRequest, type OrderChoices } from '../functions/orderRequest';
import { getProductViewSource, navigateToCreateBooking, type BookedProduct } from './createBooking';
import { checkPayment } from './createOrder';
import { groupOrderSelector } from './orderSlice';

/** What a cart is filled for. It decides what its main button does. */
export interface CartPurpose {
  businessId?: string;
  /** The group order that the cart goes into. */
  groupId?: string;
  /**
   * Used to write the least amount in the deposit warning.
   */
  currency?: string;
  /** The table, room or other product that the cart is for. */
  tableData?: BookedProduct | null;
  /** Books the table instead of ordering at it. */
  isBookingNow?: boolean;
  bookingType?: KioskBookingType;
  /** The least that a booking has to cost. */
  minimumDeposit?: number;
  /** Asks how the customer wants to get the order. */
  needShowModalAction?: boolean;
  isShipping?: boolean;
  /**
   * Left out, it counts as closed where the shop has a single way to order.
   */
  isInWorkingTime?: boolean;
  /** A `RequestPaymentMethod`. */
  request_payment_method?: string;
  /** Gets what is chosen if the cart is for none of these. */
  onMenuSelected?: (chosen: MenuSelection[]) => void;
}

type Entries = readonly MenuSelection[];

/**
 * `choices` is spread last, so a field given there would replace the business or the lines set
 * before it.
 */
const order = (action: PreviewAction, entries: Entries, { businessId }: CartPurpose, choices: OrderChoices = {}) =>
  makePreviewOrderRequest(action, {
    business_id: businessId,
    order_data: mapMenuSizeToOrderMenuListRequest(entries),
    ...choices,
  });

function bookNow(entries: Entries, purpose: CartPurpose): void {
  const { businessId, groupId, tableData, minimumDeposit = 0, currency } = purpose;
  const price = totalPrice(entries);
  // The default of 0 switches the check off. With a least amount of 10000, a cart of 9999 is
  // refused and one of exactly 10000 goes on.
  if (minimumDeposit > 0 && price < minimumDeposit) {
    const least = formatPrice(minimumDeposit, currency);
    const description = i18n.t('title_popup_noti_deposit_warning_min_value').format(least);
    return openModal(ModalName.DEPOSIT_WARNING_MODAL, { description });
  }
  // Serves both ways in: called without an argument when the table is known, or by the selection
  // screen with what was picked. The price is fixed before the login, while the way of payment is
  // read from the store after it.
  const book = (picked?: BookedProduct) =>
    actionLogin(() =>
      navigateToCreateBooking({
        productId: tableData?.id ?? picked?.id,
        product: isEmpty(tableData) ? picked : tableData,
        order_data: chosenItems(entries),
        totalPrice: price,
        is_pre_payment: getIsPrePayment(groupOrderSelector(groupId)(store.getState()), purpose.request_payment_method),
        source: getProductViewSource(tableData),
        businessId,
      }),
    );
  // `orderCart` comes here only with `tableData` set, so the selection screen is left for one that
  // `isEmpty` counts as empty.
  if (purpose.bookingType === KioskBookingType.NONE || !isEmpty(tableData)) return book();
  openShopScreen('PRODUCT_SELECT_BOOKING_SCREEN', { businessId, didSelectedItem: book });
}

function orderAs(kind: KioskOrderType, entries: Entries, purpose: CartPurpose): void {
  // Closed before anything else, so that the alert or the payment doesn't open under the popup.
  // Coming here without a popup is fine too, as the direct way does.
  closeModal(ModalName.KIOSK_ORDER);
  if (kind === KioskOrderType.SHIPPING && chosenItems(entries).length === 0) {
    return showAlertDialog({ message: i18n.t('msg_client_menu_shipping_empty') });
  }
  // Other kinds end here with nothing but the closed popup. The check also narrows the type:
  // `RESERVATION` is no `PreviewAction`, so the call wouldn't compile without it.
  if (kind === KioskOrderType.AT_STORE || kind === KioskOrderType.TAKE_AWAY || kind === KioskOrderType.SHIPPING) {
    void checkPayment({ request: order(kind, entries, purpose) });
  }
}

/** Orders in the one way that there is, or asks for one. */
async function chooseOrderKind(entries: Entries, purpose: CartPurpose): Promise<void> {
  const { businessId = '', tableData, isShipping = false, isInWorkingTime } = purpose;
  const areas = clientBusinessDetailSelector(businessId)(store.getState())?.business_areas;
  const kinds = kioskOrderData(areas);
  const today = { business_id: businessId, date: formatDateDefaultServer(new Date()) ?? '' };
  let workingTime: WorkingDay | undefined;
  // The second callback fills `workingTime`, so it can be read only after this await.
  const isKnown = await underOverlay(
    () => businessApis.getTodayWorkingTime(today),
    day => (workingTime = day),
  );
  // Without the opening times neither the popup nor an order follows.
  if (!isKnown) return;

  const [only, ...others] = kinds;
  // The popup also opens with an empty list, when the shop offers no way at all. From here on
  // `only` is known to be set. A salon is asked about even a single way.
  if (!only || others.length > 0 || isSalon(areas)) {
    return openModal(ModalName.KIOSK_ORDER, {
      data: kinds,
      product: tableData,
      isShipping,
      isInWorkingTime,
      workingTime,
      notTakeAway: chosenItems(entries).some(({ originMenu }) => originMenu.can_take_away === false),
      businessId,
      // An empty choice does nothing.
      onPress: kind => kind && orderAs(kind, entries, purpose),
    });
  }
  // Reached with exactly one way. An open shop orders at once, and a closed one tells its hours,
  // such as 10:00~21:00.
  if (isInWorkingTime) return orderAs(only.type, entries, purpose);
  showMyAlert({
    iconType: MyAlertIconType.WARNING,
    title: i18n.t('title_warning_modal_business_working_time'),
    message: i18n.t('title_warning_modal_business_working_time_desc').format(getWorkingTimeContent(workingTime)),
    buttons: [{ text: i18n.t('btn_warning_modal_business_working_time'), style: MyAlertType.DEFAULT }],
  });
}

/** What the cart's main button does. */
export function orderCart(entries: Entries, purpose: CartPurpose): void {
  const { groupId, tableData } = purpose;
  // Goes before everything else: a cart with both a group order and a table adds to the group
  // order and starts no new stay.
  if (groupId) {
    if (entries.length === 0) return;
    const request = order(PreviewAction.ORDER, entries, purpose, { group_order_id: groupId });
    return void checkPayment({ request, tabSelected: KioskChatTopTab.CHAT });
  }
  // Comes before the table check, so a cart with a table can be asked about as well. The table
  // then goes into the popup as its product.
  if (purpose.needShowModalAction) return actionLogin(() => chooseOrderKind(entries, purpose));
  // Without a table there is nothing left to order or book, so the chosen entries go back to the
  // caller, if it wants them.
  if (!tableData) return purpose.onMenuSelected?.(chosenItems(entries));
  if (purpose.isBookingNow) return bookNow(entries, purpose);
  void checkPayment({ request: order(PreviewAction.STAY, entries, purpose, { table_id: tableData.id }) });
}
