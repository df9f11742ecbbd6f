import type { OrderCreatedAnswer, OrderRecord } from '@/core/network/answers/orders';
import { createOnce } from '@/core/network/createOnce';
import { isRefusal } from '@/core/network/failure';
import { orderApi } from '@/core/network/services/laterRegistry';
import type { OrderRequest } from '@/core/network/services/order';
import { getUid } from '@/core/storage/signInKeys';
import { PreviewAction } from '../constants/orderRequests';
import { countDishes, orderDataOf } from '../functions/orderRequest';

async function fetchOrders(group_order_id: string): Promise<OrderRecord[]> {
  try {
    const answer = await orderApi.fetchOrdersInGroup({ group_order_id, page_count: 9999, page_number: 1 });
    return typeof answer === 'string' ? [] : answer.orders;
  } catch (error) {
    // Whoever may order but not see the orders is not kept from ordering.
    if (isRefusal(error)) return [];
    throw error;
  }
}

/** Somebody else at the table may order the same at the same time. */
const isOwn = ({ creator }: OrderRecord) => !creator?.id || creator.id === getUid();

/** The server may answer with nothing but a message. The order is made all the same. */
async function create(request: OrderRequest): Promise<OrderCreatedAnswer> {
  const answer = await orderApi.orderCreate(request);
  return typeof answer === 'string' ? {} : answer;
}

/**
 * An order has no number of its own to know it by, and a lost answer looks like a failure. So before the same is ordered
 * again in a group, its orders are searched. Only the server can tell whether it has an order that opens a group.
 */
export async function sendOrder(request: OrderRequest): Promise<OrderCreatedAnswer> {
  const { group_order_id, order_data } = orderDataOf(request);
  if (request.action !== PreviewAction.ORDER || !group_order_id) return create(request);
  const dishes = countDishes(order_data);
  const answer = await createOnce({
    // With its options: the same dish in another size is another order.
    what: `order in ${group_order_id}: ${JSON.stringify(order_data)}`,
    readKnown: async () => (await fetchOrders(group_order_id)).map(({ id }) => id),
    create: () => create(request),
    async find(isNew) {
      const order = (await fetchOrders(group_order_id)).find(
        one => isNew(one) && isOwn(one) && countDishes(one.order_data) === dishes,
      );
      return order && { order, group_order: await orderApi.fetchGroupOrderDetail({ group_order_id }) };
    },
  });
  return answer ?? {};
}
