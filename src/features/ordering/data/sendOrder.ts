import type { OrderCreatedAnswer } from '@/core/network/answers/orders';
import { createOnce } from '@/core/network/createOnce';
import { orderApi } from '@/core/network/services/laterRegistry';
import type { OrderRequest } from '@/core/network/services/order';
import { PreviewAction } from '../constants/orderRequests';
import { countDishes, orderDataOf } from '../functions/orderRequest';

async function fetchOrders(group_order_id: string) {
  const answer = await orderApi.fetchOrdersInGroup({ group_order_id, page_count: 9999, page_number: 1 });
  return typeof answer === 'string' ? [] : answer.orders;
}

/**
 * An order has no number of its own to know it by, and a lost answer looks like a failure. So before the same is ordered
 * again in a group, its orders are searched. Only the server can tell whether it has an order that opens a group.
 */
export function sendOrder(request: OrderRequest): Promise<OrderCreatedAnswer | string> {
  const { group_order_id, order_data } = orderDataOf(request);
  if (request.action !== PreviewAction.ORDER || !group_order_id) return orderApi.orderCreate(request);
  const dishes = countDishes(order_data);
  return createOnce<OrderCreatedAnswer | string>({
    what: `order in ${group_order_id}: ${dishes}`,
    readKnown: async () => (await fetchOrders(group_order_id)).map(({ id }) => id),
    create: () => orderApi.orderCreate(request),
    async find(isNew) {
      const order = (await fetchOrders(group_order_id)).find(
        one => isNew(one) && countDishes(one.order_data) === dishes,
      );
      return order && { order, group_order: await orderApi.fetchGroupOrderDetail({ group_order_id }) };
    },
  });
}
