/*
 * Turns a scanned code into what it stands for. handleGetQrDetail fetches the details, and follow
 * picks by type whether to sit down at a table, open a shop's screen or order a benefit. A scan
 * that is no longer the wanted one is dropped, whether it was answered or failed. Tables are
 * awaited within the same try as the fetch, while a benefit runs on by itself.
 */
import type { ShopCode } from '@/core/network/answers/shopCodes';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure } from '@/core/network/failure';
import { businessApis } from '@/core/network/services/laterRegistry';
import { ModalName } from '@/core/ui/modals/modalNames';
import { openModal } from '@/core/ui/modals/modalRegistry';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { DynamicLinkChildType } from '@/core/utils/appLinks/dynamicLinkType';
import { showDevelopingAlert } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { isEmpty } from '@/core/utils/values';
import { hasShopScreens, openShopScreen } from '@/features/shops/business/data/shopScreens';
import { isHotelBusiness } from '@/features/shops/business/functions/categories';
import { KioskChatTopTab } from '../constants/orderChat';
import { PreviewAction } from '../constants/orderRequests';
import { mapMenuSizeToOrderMenuListRequest, type ChosenOption } from '../functions/menuSelection';
import { makePreviewOrderRequest } from '../functions/orderRequest';
import {
  createOrder,
  createStayOrder,
  navigateToMessageOrderScreen,
  needPreview,
  updateBookingToStay,
} from './createOrder';

const { MENU } = KioskChatTopTab;

/** The guest of a booking has scanned the code of their table. */
export async function handleUpdateBookingToStay({ data }: ShopCode, bookingId: string) {
  await updateBookingToStay({ tableId: data?.id ?? '', bookingId }, ({ group_order, order }) => {
    // The group may come directly or inside the order. Without an id in either, no screen opens.
    const group = group_order ?? order?.group_order;
    if (group?.id) navigateToMessageOrderScreen({ groupId: group.id, tabSelected: MENU });
  });
}

/** Sits down at the table. A hotel's rooms can't be taken like this. */
export async function handleQrCreateKiosk({ data }: ShopCode) {
  if (!data) return;
  if (isHotelBusiness(data.business)) return showDevelopingAlert();
  // The shop is taken from the table's own business_id; the nested business only serves the hotel
  // check above.
  await createStayOrder(data.business_id ?? '', data.id ?? '', undefined, MENU);
}

/** Orders one of what the code stands for, as a benefit of the person's. Some businesses want it to be looked at first. */
export async function handleBenefitMenuQr({ type, data }: ShopCode) {
  const menu = data?.menu_item;
  if (!menu) return;
  // Built anew for each use, as the action and the options differ. An empty list of options is
  // passed on as undefined, the same as no options.
  const makeRequest = (action: PreviewAction, selected_options?: readonly ChosenOption[]) =>
    makePreviewOrderRequest(action, {
      business_id: data.business?.id,
      order_data: mapMenuSizeToOrderMenuListRequest([
        { originMenu: menu, quantity: 1, selected_options: selected_options?.length ? selected_options : undefined },
      ]),
      use_benefit: true,
    });
  const preview = (options?: readonly ChosenOption[]) => {
    const { MENU_ITEM } = DynamicLinkChildType;
    // A MENU_ITEM code is previewed as AT_COUNTER_BENEFIT, but the request further down, which is
    // checked and perhaps ordered directly, uses BENEFIT for both types.
    const action = type === MENU_ITEM ? PreviewAction.AT_COUNTER_BENEFIT : PreviewAction.BENEFIT;
    openShopScreen('KIOSK_PRE_PAYMENT_SCREEN', { previewRequest: makeRequest(action, options) }, 'push');
  };

  // Nothing is ordered in this branch. An item with options goes through the modal, whose callback
  // opens the payment screen; one without options goes there at once.
  if (data.user_benefit_setting?.preview_for_use_benefit_at_the_counter) {
    if (!menu.options?.length) return preview();
    return openModal(ModalName.CLIENT_CHOOSE_MENU_OPTION_MODAL, { menu, callback: preview });
  }
  const request = makeRequest(PreviewAction.BENEFIT);
  const decision = await needPreview(request);
  // Without a decision nothing happens, neither a screen nor an order. Otherwise the very request
  // that was asked about is ordered, unless it needs a preview.
  if (decision?.isNeed) preview();
  else if (decision) await createOrder({ request });
}

function follow(code: ShopCode, bookingId?: string) {
  // This is the shop's id just for BUSINESS and QUEUE codes. In a TABLE code the same field is the
  // table's id, which the table handlers read for themselves.
  const businessId = code.data?.id;
  switch (code.type) {
    case DynamicLinkChildType.TABLE:
      return bookingId ? handleUpdateBookingToStay(code, bookingId) : handleQrCreateKiosk(code);
    case DynamicLinkChildType.BUSINESS:
      return openShopScreen('BUSINESS_CLIENT_DETAIL_SCREEN', { businessId }, 'push');
    case DynamicLinkChildType.QUEUE:
      return openShopScreen('CLIENT_BUSINESS_QUEUE_REGISTER_SCREEN', { businessId }, 'push');
    case DynamicLinkChildType.BENEFIT:
    case DynamicLinkChildType.MENU_ITEM:
      // Not awaited, so handleGetQrDetail can return before the order is made.
      return void handleBenefitMenuQr(code);
  }
}

/** Does what a shop's printed code stands for. With a booking, its guest sits down at the table. */
export async function handleGetQrDetail({ id }: { id: string }, bookingId?: string): Promise<void> {
  // Taken before the request, so that a scan begun while this one is waiting can outdate it.
  const isWanted = latest('shop code');
  try {
    const code = await businessApis.fetchQrcodeDetail({ qr_id: id });
    // A bare message or an empty answer leads nowhere.
    if (isWanted() && typeof code !== 'string' && !isEmpty(code)) await follow(code, bookingId);
  } catch (error) {
    if (!isWanted()) return;
    const failure = asFailure(error);
    // The locked screen can only be opened once the shop screens are registered. Until then the
    // same failure is shown as a message.
    if (failure.code === ResponseCode.QR_LOCKED && hasShopScreens()) openShopScreen('QR_LOCKED_SCREEN');
    else showFormError(failure.message);
  }
}
