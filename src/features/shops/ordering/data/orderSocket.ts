/*
 * Turns what the server pushes about orders and waiting queues into changes of the store, events
 * for open screens and printed tickets. Fetched answers go into the same store. Each push notes
 * the ids it changed in `answers`, and each fetch remembers when it asked, so that a late answer
 * can't overwrite what a push brought in the meantime. Print pushes carry only ids: the tickets
 * are fetched first and then handed to `printMultiplePOS`.
 */
import i18n from '@/core/i18n/i18n';
import type { ShopRecord } from '@/core/network/answers/business';
import {
  orderPushes,
  QueuePush,
  type GroupOrder,
  type OrderPushes,
  type OrderRecord,
  type OrdersAnswer,
  type PrintJob,
} from '@/core/network/answers/orders';
import { isRefusal, reasonOf } from '@/core/network/failure';
import { mayPass } from '@/core/network/keepTrying';
import { orderApi } from '@/core/network/services/laterRegistry';
import { offSocket, onShapedSocket } from '@/core/network/socket/connection';
import { printers } from '@/core/platform/printers';
import { personal } from '@/core/storage/personal';
import { store } from '@/core/store/store';
import { updateBusinessCurrency } from '@/core/store/walletSlice';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { myEmitter } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { withRetry } from '@/core/utils/timing';
import { clampScale } from '@/core/utils/values';
import { NotiKeys } from '@/features/notifications/constants/notiKeys';
import { getMyBusiness } from '@/features/shops/business/data/businessActions';
import { addOrUpdateQueue, cancelQueueSuccess, updateKitchenBadge } from '@/features/shops/business/data/businessSlice';
import { clientAddOrUpdateQueue, clientRemoveQueue } from '@/features/shops/commerce/data/clientSlice';
import {
  ACTION_GET_ORDER_DETAIL,
  getQueueTopic,
  KioskEmitActionConstant,
  KioskEmitEventConstant,
  KioskGroupOrderAction,
  KioskOrderAction,
  KioskOrderKeys,
  BusinessKey,
  QueueTopic,
} from '../constants/orderEvents';
import { MAX_NUMBER_OF_COPY_PRINTER, MIN_NUMBER_OF_COPY_PRINTER } from '../constants/printers';
import { getPrinterQuality } from '../functions/printers';
import {
  groupOrderSelector,
  insertOrUpdateGroups,
  insertOrUpdateMessageOrders,
  removeMessageOrder,
} from './orderSlice';
import { printMultiplePOS } from './printing';

/**
 * Merged into the emitter's own interface, so the payloads of these three events are checked by
 * type wherever they are emitted or heard.
 */
declare module '@/core/utils/emitter' {
  interface EventPayloads {
    ACTION_GROUP_ORDER: OrderPushes['KioskGroupOrder'];
    ACTION_KIOSK_GROUP_UPDATE: { data: OrderPushes['KioskGroupOrder'] };
    ACTION_GET_ORDER_DETAIL: { orderId: string };
  }
}

/** The badges of the order chats come with other answers. */
export const fetchKioskBadge = async (_businessIds?: readonly string[]) => {};

/** Group orders and the orders in them. A push is newer than an answer that was on its way meanwhile. */
const answers = personal(new AnswerOrder());

/** What a push has brought is newer, but it doesn't know what this person has seen, nor whether they serve the group. */
const complete = (pushed: GroupOrder, answer: GroupOrder): GroupOrder => ({
  ...answer,
  ...pushed,
  is_staff: answer.is_staff ?? pushed.is_staff,
  last_seen: answer.last_seen ?? pushed.last_seen,
});

/** Calls `onRefused` if the server says that there is no such group. Being offline doesn't mean that. */
export async function fetchGroupOrderDetail(
  group_order_id: string,
  onRefused?: () => void,
): Promise<GroupOrder | undefined> {
  // Taken before the request and asked again after it: an answer that is no longer wanted is
  // dropped before it touches the store.
  const isWanted = latest();
  // Must be taken before the request starts. Taken afterwards, a push that arrived during the
  // request would count as older than the answer.
  const askedAt = answers.ask();
  try {
    const answer = await orderApi.fetchGroupOrderDetail({ group_order_id });
    if (!isWanted()) return undefined;
    // If a push has overtaken this answer, the stored group leads and the answer only fills gaps.
    // If the store doesn't hold the group, the answer is used as it is.
    const newer = answers.accept(answer.id, askedAt) ? undefined : groupOrderSelector(answer.id)(store.getState());
    const group = newer ? complete(newer, answer) : answer;
    store.dispatch(insertOrUpdateGroups([group]));
    const { business, currency } = group;
    if (business && currency) store.dispatch(updateBusinessCurrency({ businessId: business.id, currency }));
    return group;
  } catch (error) {
    console.debug('CheckOrders: a group order was not fetched', reasonOf(error));
    // Callers get `undefined` for a refusal, for a lost connection and for an unwanted answer
    // alike. Only `onRefused` tells the first from the others.
    if (isRefusal(error)) onRefused?.();
    return undefined;
  }
}

/** All of them, in place of those that are stored. */
export async function fetchMessageOrders(group_order_id: string): Promise<OrdersAnswer | undefined> {
  const isWanted = latest();
  const askedAt = answers.ask();
  const isNewer = ({ id }: OrderRecord) => answers.isOutdated(id, askedAt);
  try {
    const answer = await orderApi.fetchOrdersInGroup({ group_order_id, page_count: 9999, page_number: 1 });
    if (typeof answer === 'string' || !isWanted()) return undefined;
    // Read after the answer has arrived, so that orders pushed during the request are among them.
    const pushed = store.getState().order.orders[group_order_id]?.filter(isNewer) ?? [];
    // For example, A and B are stored, B was pushed during the request, and the answer holds A, an
    // older B and C. The result is the stored B, then A and C from the answer. An order that a
    // push removed meanwhile is in neither part, so the answer doesn't bring it back.
    const newMessages = [...pushed, ...answer.orders.filter(order => !isNewer(order))];
    store.dispatch(insertOrUpdateMessageOrders({ newMessages, isOverriding: true }));
    return answer;
  } catch (error) {
    console.debug('CheckOrders: the orders were not fetched', reasonOf(error));
    return undefined;
  }
}

/**
 * Asks for one page large enough to hold the whole list. The result is found in the store; callers
 * have nothing to await.
 */
export const fetchMyBusinessList = () => void store.dispatch(getMyBusiness({ pageNumber: 1, pageCount: 999_999 }));

/** Whether the person serves the group, and what they have seen of it, are known better here. */
function hearGroupOrder(push: OrderPushes['KioskGroupOrder']): void {
  const { group_order, remove_order_id, action } = push;
  // A removal is noted as a change too, or an answer already on its way would put the order back.
  if (remove_order_id) answers.noteChange(remove_order_id);
  if (group_order) {
    answers.noteChange(group_order.id);
    // Read before the dispatch below replaces the group. With a stored `last_seen` of 7 and a
    // pushed one of 0, 7 stays; a group not stored yet starts at 0, whatever the push says.
    const known = groupOrderSelector(group_order.id)(store.getState());
    const is_staff = known?.is_staff ?? group_order.is_staff ?? false;
    store.dispatch(insertOrUpdateGroups([{ ...group_order, is_staff, last_seen: known?.last_seen ?? 0 }]));
    myEmitter.emit(KioskEmitEventConstant.ACTION_GROUP_ORDER, push);
    // The order is stored under its group, so it can be removed only if the push names the group
    // as well.
    if (remove_order_id) store.dispatch(removeMessageOrder({ orderId: remove_order_id, groupId: group_order.id }));
  }
  // Stands outside the check for a group, so these two actions are passed on even if the push
  // carries none. The payload is wrapped in `data` here, unlike that of `ACTION_GROUP_ORDER`.
  if (action === KioskGroupOrderAction.CHANGED_TABLE || action === KioskGroupOrderAction.COMBINE_GROUP) {
    myEmitter.emit(KioskEmitEventConstant.ACTION_KIOSK_GROUP_UPDATE, { data: push });
  }
}

/**
 * Actions after which an order is stored again and its detail asked for. `NEW_ORDER` is handled
 * apart and must stay out, or a new order would be kept twice.
 */
const CHANGES = new Set<unknown>([
  KioskOrderAction.DEPOSIT,
  KioskOrderAction.REQUEST_CANCEL,
  KioskOrderAction.CANCELLED,
  KioskOrderAction.REJECTED_CANCEL,
  KioskOrderAction.RECALL_CANCEL,
  KioskOrderAction.BUSINESS_CANCEL,
  KioskOrderAction.APPROVED_CANCEL,
  KioskOrderAction.UPDATE_ORDER,
]);

function hearOrder({ order, action }: OrderPushes['KioskOrderInGroup']): void {
  if (!order) return;
  if (order.business?.id) void fetchKioskBadge([order.business.id]);
  const tell = (key: string) => {
    const data = { groupId: order.group_order_id, message: order };
    myEmitter.emit(KioskEmitEventConstant.ACTION_KIOSK, { key, data });
  };
  // Noting the change and storing it belong together: without the note, an answer asked for
  // earlier would replace the pushed order.
  const keep = (newMessages: OrderRecord[]) => {
    answers.noteChange(order.id);
    store.dispatch(insertOrUpdateMessageOrders({ newMessages }));
  };
  if (action === KioskOrderAction.NEW_ORDER) {
    tell(KioskEmitActionConstant.ACTION_CREATE_NEW_MESSAGE);
    // The order that the new one refers to is stored along with it, and before it.
    keep(order.ref_order ? [order.ref_order, order] : [order]);
  }
  if (!CHANGES.has(action)) return;
  if (action === KioskOrderAction.UPDATE_ORDER) tell(KioskEmitActionConstant.ACTION_UPDATE_KITCHEN_ORDER);
  keep([order]);
  // Carries only the id, so a listener has to get the order itself. It is emitted after `keep`,
  // when the pushed order has already been dispatched to the store.
  myEmitter.emit(ACTION_GET_ORDER_DETAIL, { orderId: order.id });
}

const TRIES = 5;
const PAUSE_BETWEEN_TRIES = 5000;

/**
 * Nothing asks for these tickets a second time, and the kitchen knows of an order only by them. So a short gap in the
 * network is bridged, and a longer one told of. The copies of the first printer hold for all of them.
 */
async function print(ask: () => Promise<PrintJob | string>): Promise<void> {
  // In a browser, every ticket would fail.
  if (!printers.available) return;
  const isWanted = latest();
  // A thrown error makes `withRetry` go on; a returned string ends the tries. So a refusal, or a
  // job no longer wanted, stops at once and is left quietly by the `typeof` check below.
  const askUnlessRefused = () =>
    ask().catch((error: unknown) => {
      if (isWanted() && mayPass(error)) throw error;
      return '';
    });
  try {
    const job = await withRetry(askUnlessRefused, TRIES, PAUSE_BETWEEN_TRIES);
    if (typeof job === 'string' || !isWanted()) return;
    // `||` rather than `??`: a count of 0 becomes 1 as well, so a missing and a zero setting both
    // print one copy.
    const copies = job.printers?.[0]?.auto_print_number_of_copy || 1;
    // Not awaited, as printing reports its own failures. The `catch` below is for tickets that
    // could not be fetched. The last argument marks an automatic run, which shows no loading
    // overlay.
    void printMultiplePOS(job, clampScale(copies, MIN_NUMBER_OF_COPY_PRINTER, MAX_NUMBER_OF_COPY_PRINTER), true);
  } catch {
    showError(i18n.t('error_print_error'));
  }
}

/**
 * Shared by the customer's own queue and that of a business: in both, these actions take the entry
 * out.
 */
const ENDED = new Set<unknown>([
  NotiKeys.CUSTOMER_CANCEL_QUEUE,
  NotiKeys.BUSINESS_CONFIRM_QUEUE_DONE,
  NotiKeys.BUSINESS_CANCEL_QUEUE,
]);
const CALLED = new Set<unknown>([NotiKeys.CUSTOMER_CREATE_QUEUE, NotiKeys.BUSINESS_CALL_QUEUE_CUSTOMER]);

/**
 * A delay updates the customer's entry here, while `listenerQueueBusiness` leaves the store alone
 * and only calls `onDelay`. Other actions are ignored.
 */
function hearOwnQueue({ action, data }: OrderPushes['CustomerQueue']): void {
  if (!data) return;
  if (ENDED.has(action)) store.dispatch(clientRemoveQueue({ response: data as never }));
  else if (CALLED.has(action) || action === NotiKeys.CUSTOMER_DELAY_QUEUE) {
    store.dispatch(clientAddOrUpdateQueue({ response: data as never, queueAction: action }));
  }
}

/**
 * Looks up the shape by the same key that gives the handler its type, so the two can't drift
 * apart. `as never` switches off the compiler's check of the shape argument.
 */
const hear = <Event extends keyof OrderPushes>(event: Event, handler: (push: OrderPushes[Event]) => unknown) =>
  onShapedSocket<OrderPushes[Event]>(event, orderPushes[event] as never, handler);

/**
 * For devices that serve a business: its orders are shown and printed. Call it once after each registration of the
 * socket, which loses its listeners at sign-out.
 */
export function registerOrderSocket(): void {
  // Read once and used by all three print requests below, until the next registration.
  const quality = getPrinterQuality();
  hear(KioskOrderKeys.KIOSK_GROUP_ORDER, hearGroupOrder);
  hear(KioskOrderKeys.ORDER_IN_GROUP, hearOrder);
  // Shares its key with an updated order in `hearOrder`, but brings `businessId` instead of a
  // group and a message. Listeners have to cope with both.
  hear(KioskOrderKeys.AUTO_COMPLETE_KITCHEN_ORDER, ({ business_id }) =>
    myEmitter.emit(KioskEmitEventConstant.ACTION_KIOSK, {
      key: KioskEmitActionConstant.ACTION_UPDATE_KITCHEN_ORDER,
      data: { businessId: business_id },
    }),
  );
  hear(BusinessKey.UPDATE_BUSINESS_BADGE, ({ data }) =>
    store.dispatch(updateKitchenBadge({ businessId: data.business_id, badge: data.kitchen_badge ?? {} })),
  );
  // Passed as a function, because `print` may have to make the request several times.
  hear(KioskOrderKeys.HANDLE_AUTO_PRINT_KITCHEN, ({ business_id, order_ids }) =>
    print(() => orderApi.fetchAutoPrintKitchenImage({ business_id, order_ids: order_ids ?? [], quality })),
  );
  hear(KioskOrderKeys.HANDLE_AUTO_PRINT_KITCHEN_AT_START_WORKING_TIME, ({ business_id, group_order_ids }) =>
    print(() =>
      orderApi.fetchAutoPrintKitchenByOrderImage({ business_id, group_order_ids: group_order_ids ?? [], quality }),
    ),
  );
  hear(KioskOrderKeys.HANDLE_AUTO_PRINT_BILL, ({ business_id, order_ids }) =>
    print(() => orderApi.fetchAutoPrintBillImage({ business_id, order_ids: order_ids ?? [], quality })),
  );
  hear(QueueTopic.CUSTOMER_QUEUE, hearOwnQueue);
}

/** The waiting queue of one business. */
export function listenerQueueBusiness(businessId: string, onDelay?: () => void): void {
  onShapedSocket(getQueueTopic(businessId), QueuePush, ({ action, data }) => {
    const response = data as ShopRecord;
    if (action === NotiKeys.CUSTOMER_DELAY_QUEUE) onDelay?.();
    else if (ENDED.has(action)) store.dispatch(cancelQueueSuccess({ businessId, response }));
    else if (CALLED.has(action)) store.dispatch(addOrUpdateQueue({ response }));
  });
}
/**
 * Needs the same id as `listenerQueueBusiness`, since the topic is built from it.
 */
export const removeQueueBusiness = (businessId: string) => offSocket(getQueueTopic(businessId));
