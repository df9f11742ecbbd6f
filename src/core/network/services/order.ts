/*
 * Binds the endpoints for orders, the kitchen, table groups, bookings, printing and customers to
 * the members of one service. A path from `OrderPath` goes into the inherited `post`; where a
 * request type and `answers` are given, the line also fixes what is sent and which shape comes
 * back, otherwise it ends at the path. A shape can be wrapped in `orMessage` or `ofChange`, or
 * replaced by `anything`. An order is addressed by `order_id` and the group that holds it by
 * `group_order_id`, so the two ids aren't interchangeable.
 */
import { BookingsAnswer, BookingTableTimes } from '../answers/booking';
import { GroupOrder, OrderCreatedAnswer, OrderPreviewAnswer, OrdersAnswer, PrintJob } from '../answers/orders';
import { anything, ofChange, orMessage } from '../shapes';
import type { Fields, Page } from './businessRequests';
import { Service } from './Service';

/**
 * The first segment doesn't always follow from the key: `GROUP_MEMBER_LEAVE` and
 * `GROUP_MEMBER_REMOVE` start with `member/`, the other `GROUP_MEMBER_` paths with
 * `group/member/`, and `ORDER_DELIVERY` is under `group/`. Look for an endpoint by its path, not
 * by its key.
 */
export const OrderPath = {
  FETCH_ORDERS_IN_GROUP: 'order/in-group',
  FETCH_GROUP_FINISH_LIST: 'order/finish',
  ORDER_PREVIEW: 'order/preview',
  ORDER_CREATE: 'order/create',
  FETCH_ORDER_DETAIL: 'order/detail',
  ORDER_CANCEL: 'order/cancel',
  FETCH_ORDER_BILL_LIST: 'order/bill-list',
  FETCH_BUSINESS_STATISTIC: 'order/business-statistic',
  APPROVE_ORDER_CANCEL: 'order/approve-cancel',
  REJECT_ORDER_CANCEL: 'order/reject-cancel',
  RECALL_ORDER_CANCEL: 'order/recall-cancel',
  REWARD_TO_ORDER: 'order/reward-to-order',
  POINT_STATISTIC: 'order/statistic/point',
  REGISTER_REWARD: 'order/register-reward',
  FETCH_ORDERS_REVIEW_LIST: 'order/not-yet-reviewed-list',
  FETCH_ORDER_LIST_BY_CUSTOMER: 'order/order-list-by-customer',
  KITCHEN_CONFIRM_DISH_DONE: 'order/kitchen/confirm-dish-done',
  FETCH_KITCHEN_BADGE: 'order/kitchen/badge',
  FETCH_KITCHEN_LIST: 'order/kitchen/order-list',
  FETCH_GROUP_BADGE: 'group/badge',
  FETCH_GROUP_LIST: 'group/list',
  FETCH_GROUP_STAY_LIST: 'group/stay-list',
  FETCH_GROUP_DETAIL: 'group/detail',
  ORDER_DELIVERY: 'group/delivery',
  FETCH_GROUP_FOR_BENEFIT: 'group/group-for-benefit',
  FINISH_ORDER: 'group/finish',
  CALL_STAFF: 'group/call-staff',
  GROUP_CHANGE_TABLE: 'group/change-table',
  GROUP_MERGE_TABLE: 'group/combine-table',
  GROUP_CLEAN_TABLE: 'group/clear-table',
  SEND_ORDER_SEEN: 'group/member/seen',
  GROUP_MEMBER_JOIN: 'group/member/join',
  GROUP_MEMBER_ADD: 'group/member/add',
  GROUP_MEMBER_LEAVE: 'member/leave',
  GROUP_MEMBER_LIST: 'group/member/list',
  GROUP_MEMBER_REMOVE: 'member/remove',
  FETCH_BOOKING_TABLE_TIMES: 'booking/table-times',
  CANCEL_BOOKING: 'booking/cancel',
  FETCH_BOOKING_DETAIL: 'booking/detail',
  FETCH_BOOKING_LIST: 'booking/list',
  PRINT_KITCHEN_IMAGE: 'print/kitchen-image',
  PRINT_BILL: 'print/bill-image',
  FETCH_AUTO_PRINT_KITCHEN_IMAGE: 'print/auto/kitchen-image',
  FETCH_AUTO_PRINT_BILL_IMAGE: 'print/auto/bill-image',
  FETCH_AUTO_PRINT_KITCHEN_BY_ORDER_IMAGE: 'print/auto/group-order-kitchen-image',
  PRINT_SINGLE_BILL_IMAGE: 'print/single-bill-image',
  FETCH_CUSTOMER_LIST: 'customer-manager/customer/list',
  ADD_CUSTOMER: 'customer-manager/customer/add',
  SEARCH_CUSTOMER: 'customer-manager/customer/search',
  CUSTOMER_EXPORT_EXCEL: 'customer-manager/customer/download',
  FETCH_CUSTOMER_RANK_LIST: 'customer-manager/rank/list',
  UPDATE_CUSTOMER_RANK_DATA: 'customer-manager/rank/update',
  FETCH_BILL_BENEFIT_LIST: 'owner/benefit/statistic/revenue',
} as const;

/** `action`, and beside it what belongs to it under a name of its own. */
export type OrderRequest = { action: string } & { [field: string]: unknown };

/**
 * Shared by the three automatic print calls. Both id lists are optional to the compiler, so a
 * request with neither also type-checks; the caller has to say what to print.
 */
interface TicketRequest {
  business_id: string;
  order_ids?: readonly string[];
  group_order_ids?: readonly string[];
  /** Of the pictures, up to 100. */
  quality: number;
}

export class OrderApiImpl extends Service {
  // --- Orders ---

  fetchOrdersInGroup = this.post<{ group_order_id: string } & Page>(OrderPath.FETCH_ORDERS_IN_GROUP).answers(
    orMessage(OrdersAnswer),
  );
  /**
   * The path is `order/finish`, although the name speaks of a list of groups; `group/finish`
   * belongs to `finishOrderCancel`.
   */
  fetchGroupFinishList = this.post(OrderPath.FETCH_GROUP_FINISH_LIST);
  /**
   * Preview and creation take the same `OrderRequest`, so a previewed request can be passed on
   * unchanged, but their answers have different shapes. Only `action` is checked: a misspelt name
   * beside it compiles, because the index signature takes any field as `unknown`.
   */
  orderPreview = this.post<OrderRequest>(OrderPath.ORDER_PREVIEW).answers(OrderPreviewAnswer);
  orderCreate = this.post<OrderRequest>(OrderPath.ORDER_CREATE).answers(ofChange(OrderCreatedAnswer));
  fetchOrderDetail = this.post(OrderPath.FETCH_ORDER_DETAIL);
  orderCancel = this.post<{ order_id: string; reason?: unknown }>(OrderPath.ORDER_CANCEL).answers(anything);
  fetchOrderBillList = this.post(OrderPath.FETCH_ORDER_BILL_LIST);
  fetchBusinessStatistic = this.post(OrderPath.FETCH_BUSINESS_STATISTIC);
  /**
   * Approving, rejecting and recalling a cancellation are separate endpoints, not one with a flag,
   * so the choice lies in which member is called.
   */
  approveOrderCancel = this.post(OrderPath.APPROVE_ORDER_CANCEL);
  rejectOrderCancel = this.post(OrderPath.REJECT_ORDER_CANCEL);
  recallOrderCancel = this.post(OrderPath.RECALL_ORDER_CANCEL);
  rewardToOrder = this.post(OrderPath.REWARD_TO_ORDER);
  fetchPointStatistic = this.post(OrderPath.POINT_STATISTIC);
  registerReward = this.post(OrderPath.REGISTER_REWARD);
  fetchOrdersReviewList = this.post(OrderPath.FETCH_ORDERS_REVIEW_LIST);
  fetchOrderListByCustomer = this.post(OrderPath.FETCH_ORDER_LIST_BY_CUSTOMER);

  // --- Kitchen ---

  confirmDishDone = this.post(OrderPath.KITCHEN_CONFIRM_DISH_DONE);
  fetchKitchenBadge = this.post(OrderPath.FETCH_KITCHEN_BADGE);
  fetchKitchenList = this.post(OrderPath.FETCH_KITCHEN_LIST);

  // --- Table groups ---

  fetchGroupBadge = this.post(OrderPath.FETCH_GROUP_BADGE);
  fetchGroupList = this.post(OrderPath.FETCH_GROUP_LIST);
  fetchGroupStayList = this.post(OrderPath.FETCH_GROUP_STAY_LIST);
  /**
   * Goes to `group/detail` with the group's id; the detail of a single order is
   * `fetchOrderDetail`, at `order/detail`.
   */
  fetchGroupOrderDetail = this.post<{ group_order_id: string }>(OrderPath.FETCH_GROUP_DETAIL).answers(GroupOrder);
  orderDelivery = this.post(OrderPath.ORDER_DELIVERY);
  fetchGroupForBenefit = this.post(OrderPath.FETCH_GROUP_FOR_BENEFIT);
  /**
   * Despite its name this posts to `group/finish`. Cancelling goes through `orderCancel` and the
   * approve, reject and recall members.
   */
  finishOrderCancel = this.post(OrderPath.FINISH_ORDER);
  callStaff = this.post<{ group_order_id: string }>(OrderPath.CALL_STAFF).answers(anything);
  groupChangeTable = this.post(OrderPath.GROUP_CHANGE_TABLE);
  /**
   * The endpoint says `combine-table` and the next one `clear-table`, where the members say merge
   * and clean.
   */
  groupMergeTable = this.post(OrderPath.GROUP_MERGE_TABLE);
  groupCleanTable = this.post(OrderPath.GROUP_CLEAN_TABLE);

  // --- Group members ---

  sendOrderSeen = this.post(OrderPath.SEND_ORDER_SEEN);
  memberJoin = this.post(OrderPath.GROUP_MEMBER_JOIN);
  memberAdd = this.post(OrderPath.GROUP_MEMBER_ADD);
  memberLeave = this.post(OrderPath.GROUP_MEMBER_LEAVE);
  memberList = this.post(OrderPath.GROUP_MEMBER_LIST);
  memberRemove = this.post(OrderPath.GROUP_MEMBER_REMOVE);

  // --- Bookings ---

  fetchBookingTableTimes = this.post<{
    /**
     * Either id may be a string or a number, and both may be absent as far as the compiler goes;
     * only `arrival_date` is demanded.
     */
    table_id?: string | number;
    business_id?: string | number;
    arrival_date: string;
  }>(OrderPath.FETCH_BOOKING_TABLE_TIMES).answers(BookingTableTimes);
  cancelBooking = this.post(OrderPath.CANCEL_BOOKING);
  fetchBookingDetail = this.post(OrderPath.FETCH_BOOKING_DETAIL);
  fetchBookingList = this.post<Page & Fields>(OrderPath.FETCH_BOOKING_LIST).answers(orMessage(BookingsAnswer));

  // --- Printing ---

  printKitchenImage = this.post(OrderPath.PRINT_KITCHEN_IMAGE);
  printBillImage = this.post(OrderPath.PRINT_BILL);
  /**
   * The automatic print members wrap `PrintJob` in `orMessage`, so a caller has to handle the
   * wrapped result, not a bare job. `printKitchenImage` and `printBillImage` declare no shape.
   */
  fetchAutoPrintKitchenImage = this.post<TicketRequest>(OrderPath.FETCH_AUTO_PRINT_KITCHEN_IMAGE).answers(
    orMessage(PrintJob),
  );
  fetchAutoPrintBillImage = this.post<TicketRequest>(OrderPath.FETCH_AUTO_PRINT_BILL_IMAGE).answers(
    orMessage(PrintJob),
  );
  fetchAutoPrintKitchenByOrderImage = this.post<TicketRequest>(
    OrderPath.FETCH_AUTO_PRINT_KITCHEN_BY_ORDER_IMAGE,
  ).answers(orMessage(PrintJob));
  printSingleBillImage = this.post(OrderPath.PRINT_SINGLE_BILL_IMAGE);

  // --- Customer manager ---

  fetchCustomerList = this.post(OrderPath.FETCH_CUSTOMER_LIST);
  addCustomer = this.post(OrderPath.ADD_CUSTOMER);
  searchCustomer = this.post(OrderPath.SEARCH_CUSTOMER);
  /**
   * The path ends in `download`, and no shape is declared here for what it returns.
   */
  exportExcelCustomer = this.post(OrderPath.CUSTOMER_EXPORT_EXCEL);
  fetchCustomerRankList = this.post(OrderPath.FETCH_CUSTOMER_RANK_LIST);
  updateCustomerRankData = this.post(OrderPath.UPDATE_CUSTOMER_RANK_DATA);
}
