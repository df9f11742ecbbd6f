/*
 * Takes an order from the shop's screens to the server and leads the customer on from the answer.
 * checkPayment first has needPreview ask for the prices, and goOn then opens the pre-payment
 * screen, asks for a waiting time or goes straight to createOrder. createOrder passes the card and
 * PIN checks before actionCreateOrder sends the request, whose result goes to followUp or
 * tellFailure. Two module-wide flags drop repeated presses, and a result that latest no longer
 * wants is not acted on.
 */
import { GroupOrder, type OrderCreatedAnswer, type OrderPreview } from '@/core/network/answers/orders';
import { ResponseCode } from '@/core/network/envelope';
import { asFailure, type RequestFailure } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import type { OrderRequest } from '@/core/network/services/order';
import { tryDecode } from '@/core/network/shapes';
import { store } from '@/core/store/store';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { getDate } from '@/core/utils/dates';
import { myEmitter } from '@/core/utils/emitter';
import { hideLoading, holdLoading, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { cloneObject } from '@/core/utils/objects';
import { isPlainRecord } from '@/core/utils/values';
import { openShopScreen } from '@/features/shops/business/data/shopScreens';
import { GroupOrderType } from '../constants/groupOrders';
import { KioskChatTopTab } from '../constants/orderChat';
import { KioskEmitActionConstant, KioskEmitEventConstant } from '../constants/orderEvents';
import { PreviewAction } from '../constants/orderRequests';
import type { OrderRequestLine } from '../functions/menuSelection';
import { getOrderDataByAction, makePreviewOrderRequest, orderDataOf } from '../functions/orderRequest';
import { getTabSelected, isPaymentByTovikPay, isPaymentViaVan, type PaymentMethod } from '../functions/payment';
import { insertOrUpdateGroups, removeOrderedMenus } from './orderSlice';
import { isShowErrorTovikPay, needOpenPinCodeVerify } from './payWithPin';
import { sendOrder } from './sendOrder';

declare module '@/core/utils/emitter' {
  interface EventPayloads {
    ACTION_KIOSK: { groupId?: string; key: string; data?: object };
  }
}

export interface OrderArguments {
  request: OrderRequest;
  /** For the screen that waits for a card terminal. */
  otherRequestData?: object;
  /**
   * Left out, it counts as true. The order sent after the PIN shows the loading cover whatever is
   * given here.
   */
  needShowLoading?: boolean;
  /**
   * Left out, it counts as true. It only silences the message of a failed order: onError is still
   * called, and a failed preview still shows its message.
   */
  needShowError?: boolean;
  isPayAgain?: boolean;
  tabSelected?: KioskChatTopTab;
  /**
   * Called only when the answer carries a group order and leads neither to a payment nor to the
   * success screen.
   */
  onSuccess?: (group: GroupOrder) => void;
  onError?: (error: RequestFailure) => void;
  /** What is to be paid. */
  amount?: number;
}

export const navigateToMessageOrderScreen = (params: { groupId: string; tabSelected?: KioskChatTopTab }) =>
  openShopScreen('MESSAGE_ORDER_SCREEN', { ...params, key: params.groupId });

export function navigateToMessageOrder(group: GroupOrder, tabSelected: KioskChatTopTab): void {
  store.dispatch(insertOrUpdateGroups([group]));
  navigateToMessageOrderScreen({ groupId: group.id, tabSelected });
}

interface TerminalPayment {
  paymentMethod?: PaymentMethod | null;
  orderKey: string;
  amount?: string;
  currency?: string | null;
  otherRequestData?: object;
  callback?: () => void;
}

export function navigateToPaymentScreen(payment: TerminalPayment): void {
  const { paymentMethod, orderKey, amount, currency, otherRequestData, callback } = payment;
  const type = paymentMethod?.type;
  if (type === 'DIRECT' || !isPaymentViaVan(type)) return callback?.();
  // An amount that followUp found missing arrives as an empty string and becomes 0 here, while the
  // string '0' stays as it is. otherRequestData comes last, so its fields win over those of the
  // same name.
  openShopScreen('ADMIN_WAITING_PAYMENT_VIA_VAN_SCREEN', {
    orderKey,
    amount: amount || 0,
    currency,
    paymentMethod,
    ...otherRequestData,
  });
}

const SENT_HOME = new Set<unknown>([GroupOrderType.SHIPPING, GroupOrderType.GOODS_MALL]);
const PAID_BY_BENEFIT = new Set<unknown>([GroupOrderType.AT_COUNTER_BENEFIT, GroupOrderType.BENEFIT]);

/** Leads on from an order that the server has taken. */
function followUp(answer: OrderCreatedAnswer, tab: KioskChatTopTab, args: OrderArguments) {
  const { request, otherRequestData, isPayAgain, onSuccess } = args;
  const { payment_html, order_key, order } = answer;
  // The payment page goes before the order key if the answer has both. In either case the function
  // returns before the cart is touched, so the ordered menus are still in it while the payment is
  // open.
  if (payment_html) {
    const page = { source: payment_html, needGoback: true, tabSelected: tab, isPayAgain };
    openShopScreen('PAYMENT_WITH_WEBVIEW_SCREEN', page, 'push');
    return answer;
  }
  if (order_key) {
    const amount = String(order?.amount ?? '');
    const paymentMethod = order?.payment_method as PaymentMethod | undefined;
    navigateToPaymentScreen({
      paymentMethod,
      orderKey: order_key,
      amount,
      currency: order?.currency,
      otherRequestData,
    });
    return answer;
  }

  const ordered = orderDataOf(request).order_data ?? [];
  store.dispatch(removeOrderedMenus(ordered.map(line => line.menu_item_id)));
  const group = answer.group_order ?? order?.group_order;
  const isShipping = SENT_HOME.has(group?.type);
  // These kinds end at the success screen: the caller gets undefined, onSuccess isn't called and
  // no event is emitted.
  if (isShipping || PAID_BY_BENEFIT.has(group?.type)) {
    openShopScreen('PAYMENT_SUCCESS_SCREEN', { orderId: order?.id, isShipping });
    return undefined;
  }
  if (group) {
    navigateToMessageOrder(group, tab);
    onSuccess?.(group);
  }
  const key = KioskEmitActionConstant.ACTION_KIOSK_ORDER_CREATED;
  myEmitter.emit(KioskEmitEventConstant.ACTION_KIOSK, { groupId: group?.id ?? '', key });
  return answer;
}

/** The shop has taken a part of the order, and decides about the rest. */
const PARTLY = new Set<unknown>([ResponseCode.PARTIAL_CONTENT, ResponseCode.MULTI_STATUS]);

function tellFailure(failure: RequestFailure, { onError, needShowError = true }: OrderArguments): void {
  onError?.(failure);
  if (!PARTLY.has(failure.code)) {
    if (needShowError) showFormError(failure.message);
    return;
  }
  // The failure's data has no known shape, so the group is decoded first. If that yields none,
  // nothing is stored or opened; onError has been called by then.
  const group = isPlainRecord(failure.data) && tryDecode(GroupOrder, failure.data.group_order);
  if (!group) return;
  store.dispatch(insertOrUpdateGroups([group]));
  openShopScreen('KIOSK_REQUEST_STAY_SCREEN', { groupId: group.id });
}

/** A second press must not send a second order. */
let isOrdering = false;

export async function actionCreateOrder(
  args: OrderArguments,
  tab = getTabSelected(args.request, args.tabSelected),
): Promise<OrderCreatedAnswer | undefined> {
  // This check and the next line run before the first await, so no second call can slip in
  // between. The dropped call resolves to undefined without calling onSuccess or onError.
  if (isOrdering) return undefined;
  isOrdering = true;
  // What one person has ordered doesn't concern the next one.
  const isWanted = latest();
  const uncover = (args.needShowLoading ?? true) ? holdLoading() : hideLoading;
  try {
    // The catch covers only the sending: an error thrown in followUp reaches the caller instead of
    // being told as a failed order.
    const answer = await sendOrder(args.request).catch((error: unknown) => {
      if (isWanted()) tellFailure(asFailure(error), args);
    });
    return answer && isWanted() ? followUp(answer, tab, args) : undefined;
  } finally {
    isOrdering = false;
    uncover();
  }
}

/**
 * Makes an order, after the PIN if the app's own card payment is used. Resolves to the answer, or to nothing if the order
 * was not made or waits for the PIN.
 */
export async function createOrder(args: OrderArguments): Promise<OrderCreatedAnswer | undefined> {
  const { request, tabSelected, amount } = args;
  const tab = getTabSelected(request, tabSelected);
  const data = orderDataOf(request);
  const isCardPay = isPaymentByTovikPay(data.parent_payment_method);
  if (isShowErrorTovikPay(isCardPay, data.card_id, amount)) return undefined;

  // Goes to actionCreateOrder and not back to createOrder, which would run the PIN check again.
  // The PIN is put into a copy of the order's data, under the field that belongs to the action, so
  // the caller's request stays unchanged. Nobody awaits this answer; the result shows through
  // onSuccess and onError.
  const payWith = (pincode: string) => {
    const paid = { ...request, [getOrderDataByAction(request.action)]: { ...data, pincode } };
    void actionCreateOrder({ ...args, request: paid, needShowLoading: true }, tab);
  };
  if (needOpenPinCodeVerify(payWith, isCardPay, amount)) return undefined;
  return actionCreateOrder(args, tab);
}

/** Sits down at a table. */
export const createStayOrder = (
  business_id: string,
  table_id: string,
  order_data?: readonly OrderRequestLine[],
  tabSelected?: KioskChatTopTab,
) =>
  createOrder({
    request: makePreviewOrderRequest(PreviewAction.STAY, { business_id, table_id, order_data }),
    needShowLoading: false,
    tabSelected,
  });

/** The guest of a booking has come. */
export const updateBookingToStay = (
  { tableId, bookingId }: { tableId: string; bookingId: string },
  onDone?: (answer: OrderCreatedAnswer) => void,
) =>
  underOverlay(
    () =>
      orderApi.orderCreate(makePreviewOrderRequest(PreviewAction.STAY, { table_id: tableId, booking_id: bookingId })),
    answer => onDone?.(typeof answer === 'string' ? {} : answer),
  );

interface PreviewDecision {
  /** The customer must see what it costs before ordering. */
  isNeed: boolean;
  previewData?: OrderPreview;
  /** It goes into a group order that exists. */
  hasGroup: boolean;
  /** The request's field with the order. */
  requestDynamicKey: string;
}

const WITHOUT_LINES = new Set<string>([PreviewAction.CHECKIN, PreviewAction.BILL]);

/** Has the server work out the prices. Resolves to nothing if that has failed. */
export async function needPreview(request: OrderRequest): Promise<PreviewDecision | undefined> {
  const { group_order_id, order_data } = orderDataOf(request);
  const decision = { hasGroup: Boolean(group_order_id), requestDynamicKey: getOrderDataByAction(request.action) };
  // An order without lines mostly costs no request: STAY with an empty order_data gives isNeed
  // false at once, while BILL still asks the server.
  if (!order_data?.length && !WITHOUT_LINES.has(request.action)) return { isNeed: false, ...decision };
  const isWanted = latest();
  try {
    const { preview_data } = await orderApi.orderPreview(cloneObject(request));
    if (!isWanted()) return undefined;
    return { isNeed: preview_data.need_preview === true, previewData: preview_data, ...decision };
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
    return undefined;
  }
}
export const useNeedPreviewPayment = () => ({ needPreview });

const TAKEN_OUT = new Set<string>([PreviewAction.AT_STORE, PreviewAction.TAKE_AWAY]);

/**
 * For example, TAKE_AWAY without a group and with total_dish 2 opens the pre-payment screen even
 * if isNeed is false; with 0 it goes on to the waiting time. With a group it goes to createOrder
 * at once unless isNeed is true.
 */
async function goOn(args: OrderArguments, decision: PreviewDecision): Promise<void> {
  const { request } = args;
  const { isNeed, previewData, hasGroup, requestDynamicKey } = decision;
  const isTakenOut = !hasGroup && TAKEN_OUT.has(request.action);
  if (isNeed || (isTakenOut && (previewData?.total_dish ?? 0) > 0)) {
    const preview = { previewRequest: request, preOrderDetail: previewData };
    return openShopScreen('KIOSK_PRE_PAYMENT_SCREEN', preview);
  }
  if (!isTakenOut) return void (await createOrder(args));
  const data = orderDataOf(request);
  openShopScreen('CLIENT_KIOSK_WAITING_TIME_SCREEN', {
    businessId: data.business_id,
    // checkPayment doesn't wait for this, so isOrdering rather than isChecking stops a repeated
    // press here. Without a time, estimate_time becomes undefined and replaces one that data may
    // have held.
    callback(_: unknown, time?: string) {
      const estimate_time = time ? getDate(time) : undefined;
      void createOrder({ ...args, request: { ...request, [requestDynamicKey]: { ...data, estimate_time } } });
    },
  });
}

/**
 * Kept apart from isOrdering, because checkPayment still holds it while createOrder runs: with one
 * shared flag, actionCreateOrder would drop the very order that was checked.
 */
let isChecking = false;

/** Previews an order where that is needed, and makes it. An order to take away also asks when the customer comes. */
export async function checkPayment(args: OrderArguments): Promise<void> {
  // A second press during the preview would order everything twice.
  if (isChecking) return;
  isChecking = true;
  if (args.needShowLoading ?? true) showLoading();
  try {
    const decision = await needPreview(args.request);
    // The preview's cover goes before goOn, since actionCreateOrder puts up its own. needPreview
    // turns a failed request into undefined, so this line is reached then too.
    hideLoading();
    if (decision) await goOn(args, decision);
  } finally {
    isChecking = false;
  }
}
export const useCheckPayment = () => ({ checkPayment });
