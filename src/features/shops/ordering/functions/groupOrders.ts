import type { GroupOrder, OrderRecord } from '@/core/network/answers/orders';
import { BusinessCategoryType } from '@/features/shops/business/constants/businessCategoryType';
import { isBusinessLocked } from '@/features/shops/business/functions/businessState';
import {
  CallingGroupOrderType,
  GroupOrderStatus,
  GroupOrderType,
  OrderStatus,
  OrderType,
} from '../constants/groupOrders';
import { AdminChatLeftMenuType, UserChatLeftMenuType } from '../constants/orderChat';
import { ActionFromType, RequestPaymentMethod } from '../constants/orderRequests';

type Group = Partial<GroupOrder> | null | undefined;

/** What customers order from a business's menu. */
export const CLIENT_ORDER_TYPE_LIST: readonly string[] = [
  GroupOrderType.AT_STORE,
  GroupOrderType.TAKE_AWAY,
  GroupOrderType.SHIPPING,
  GroupOrderType.AT_COUNTER_BENEFIT,
];
export const ORDER_TYPE_LIST: readonly string[] = [...CLIENT_ORDER_TYPE_LIST, GroupOrderType.GOODS_MALL];

export const isActionFromTablet = (actionFrom: unknown) => actionFrom === ActionFromType.TABLET;
export const extendActionFromData = <Data extends object>(data: Data) => ({
  ...data,
  action_from: ActionFromType.TABLET,
});

const isOfType =
  (...types: string[]) =>
  (group: Group): boolean =>
    types.includes(group?.type ?? '');

export const isGroupStay = isOfType(GroupOrderType.STAY);
export const isGroupBooking = isOfType(GroupOrderType.BOOKING);
export const isGroupShipping = isOfType(GroupOrderType.SHIPPING);
export const isGroupGoodsMall = isOfType(GroupOrderType.GOODS_MALL);
export const isGroupBenefit = isOfType(GroupOrderType.BENEFIT, GroupOrderType.AT_COUNTER_BENEFIT);

export const isGroupPayFirst = (group: Group) => group?.request_payment_method === RequestPaymentMethod.PAY_FIRST;
export const isGroupLocked = (group: Group) => isBusinessLocked(group?.business?.status as string | undefined);

/** Whether more can be ordered. A hotel's guests must have come first. */
export function canGroupOrder(group: Group): boolean {
  const isHotel = group?.business?.business_areas?.includes(BusinessCategoryType.HOTEL);
  return group?.status === GroupOrderStatus.IN_PROGRESS && (!isHotel || isGroupStay(group));
}

const isTakenOut = isOfType(GroupOrderType.SHIPPING, GroupOrderType.TAKE_AWAY, GroupOrderType.GOODS_MALL);

export function isGroupOrderComplete(group: Group): boolean {
  const done = isTakenOut(group) ? GroupOrderStatus.DELIVERED : GroupOrderStatus.DONE;
  return [done, GroupOrderStatus.BOOM, GroupOrderStatus.CANCELLED].includes(group?.status as never);
}

/** Whether this person is the one who is being called. */
export const isVibrating = (group: Group): boolean =>
  !!group?.calling && group.calling === CallingGroupOrderType[group.is_staff ? 'STAFF' : 'CUSTOMER'];

export const getGroupDateKeySort = (group: Group) => group?.date_sort ?? group?.updated_at;

export const getGroupTypeByMenuType = (menu: string): readonly string[] => {
  if (menu === AdminChatLeftMenuType.ORDER_MENU) return ORDER_TYPE_LIST;
  if (menu === UserChatLeftMenuType.ORDER_MENU) return CLIENT_ORDER_TYPE_LIST;
  if (menu === UserChatLeftMenuType.STAY) return [GroupOrderType.STAY];
  return [menu === UserChatLeftMenuType.GOODS_MALL ? GroupOrderType.GOODS_MALL : GroupOrderType.BOOKING];
};

export const getMenuTypeByGroupType = (type: string) =>
  type === GroupOrderType.STAY || type === GroupOrderType.BOOKING ? type : AdminChatLeftMenuType.ORDER_MENU;

type Order = Partial<OrderRecord> | null | undefined;

export const isMessageOrderPaid = (order: Order) =>
  order?.status === OrderStatus.PAID || order?.type === OrderType.BILL;

/** An order in the chat has no calls of its own. */
export const isMessageVibrating = () => false;

const KINDS_AT_THE_SHOP = new Set<string>([GroupOrderType.STAY, GroupOrderType.AT_STORE, GroupOrderType.BOOKING]);

/** What an order's message shows, to those who serve or to those who ordered. */
export function getConditionMessageOrder(order: Order, isBusiness: boolean) {
  const is = (status: string) => order?.status === status;
  const isCancelled = is(OrderStatus.CANCELLED);
  const isPendingCancelBill = is(OrderStatus.PENDING_CANCEL);
  const isPaymentCancelling = is(OrderStatus.PAYMENT_CANCELLING);
  const isWaitingPayment = is(OrderStatus.WAITING_PAYMENT);
  return {
    isCanceledMenu: isCancelled,
    isApproveCancel: isCancelled,
    isFromTablet: isActionFromTablet(order?.creator?.action_from),
    isPendingCancelBill,
    isShowBusinessCancelButton: isPendingCancelBill && isBusiness,
    isDepositType: order?.type === OrderType.DEPOSIT,
    isRejectCancelBill: is(OrderStatus.REJECTED_CANCEL),
    isWaitingPayment,
    isBoomStatus: is(OrderStatus.BOOM),
    showCreatorInfo: !isWaitingPayment,
    isPaymentCancelling,
    isShowRecallOrder: (isPaymentCancelling || isPendingCancelBill) && !isBusiness,
    isShowCancelButton: (isHidden: boolean, kind: string) =>
      order?.can_cancel === true && !(isHidden && KINDS_AT_THE_SHOP.has(kind)),
  };
}

interface PaymentSettings {
  group?: Group;
  orderType?: string;
  requestPaymentMethod?: string;
  takeOutRequestPaymentMethod?: string;
  shippingRequestPaymentMethod?: string;
}

/** Whether the customer pays before the order is made. */
export function needGoToPreview({ group, orderType, ...settings }: PaymentSettings): boolean {
  if (group && Object.keys(group).length > 0) return isGroupPayFirst(group);
  let method = settings.requestPaymentMethod;
  if (orderType === GroupOrderType.AT_STORE || orderType === GroupOrderType.TAKE_AWAY) {
    method = settings.takeOutRequestPaymentMethod;
  }
  if (orderType === GroupOrderType.SHIPPING) method = settings.shippingRequestPaymentMethod;
  return method === RequestPaymentMethod.PAY_FIRST;
}

/** What an order adds to the one that it changes; for the whole of it, what is to be paid. */
export function getPriceOrderDisplay(isWhole: boolean, order: Order): number | null | undefined {
  const before = order?.ref_order;
  if (!before || Object.keys(before).length === 0) return order?.total_price;
  return isWhole ? order?.amount : (order?.total_price ?? 0) - (before.total_price ?? 0);
}

export const getDisplayAmount = (method: unknown, amount?: number | null, amountFirst?: number | null): number =>
  (method === RequestPaymentMethod.PAY_FIRST ? amountFirst : amount) ?? 0;

type Line = { selected_options?: readonly object[] | null };

/** Lines whose options are listed in their place. */
export const mapAllCancelToList = (lines?: readonly Line[] | null) =>
  lines?.flatMap((line): object[] => (line.selected_options?.length ? [...line.selected_options] : [line]));

const asCancelled = <Item extends object>(order: Item) => ({ ...order, is_cancel_order: true });

export const getCancelAndOrderList = <Item extends object>(
  orders?: readonly Item[] | null,
  cancelled?: readonly Item[] | null,
) => [...(orders ?? []), ...(cancelled ?? []).map(asCancelled)];
