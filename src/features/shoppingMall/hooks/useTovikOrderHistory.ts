import { socialApi } from '@/core/network/services/registry';
import type { TovikOrderFilter } from '@/core/network/services/shoppingMallRequests';
import { usePagedList } from '@/core/utils/hooks/usePagedList';

/** What the person has bought in the Tovik shop. Another filter starts a new list. */
export function useTovikOrderHistory(filter: TovikOrderFilter) {
  const { items: histories, ...list } = usePagedList({
    load: async (page_number, page_count) => {
      const { orders } = await socialApi.fetchTovikOrder({ ...filter, page_count, page_number });
      return orders;
    },
    // An order without an id is like no other.
    getId: order => order.id ?? order,
    watched: [JSON.stringify(filter)],
  });
  return { histories, ...list };
}
