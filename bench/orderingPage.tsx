import { createRoot } from 'react-dom/client';
import { ScrollView, View } from 'react-native';
import { Provider } from 'react-redux';
import { createAppStore } from '@/app/store';
import { globalStyles } from '@/core/ui/globalStyles';
import { CartComponent } from '@/features/shops/ordering/components/cart/CartComponent';
import { ClientMenuItem } from '@/features/shops/ordering/components/menu/ClientMenuItem';
import { insertOrUpdateMessageOrders, orderReducer } from '@/features/shops/ordering/data/orderSlice';
import { percentile, timed } from './databaseMessages';

const businessId = 'shop';

/** A shop's menu over the whole page, with all its rows mounted at once. */
export async function showLongMenu(count: number) {
  const { store } = createAppStore();
  const place = document.body.appendChild(document.createElement('div'));
  Object.assign(place.style, { position: 'fixed', inset: '0', display: 'flex', background: 'white' });
  const menu = Array.from({ length: count }, (_, i) => ({
    id: `${i}`,
    name: `Dish ${i}`,
    price: 1000 + i,
    status: 'AVAILABLE',
    remaining_quantity: 9,
  }));
  createRoot(place).render(
    <Provider store={store}>
      <View style={globalStyles.fill}>
        <ScrollView>
          {menu.map(item => (
            <View key={item.id} testID="ordering">
              <ClientMenuItem canOrder menu={item} businessId={businessId} />
            </View>
          ))}
        </ScrollView>
        <View testID="ordering">
          <CartComponent businessId={businessId} />
        </View>
      </View>
    </Provider>,
  );
  while (place.querySelectorAll('[data-testid="ordering"]').length <= count) {
    await new Promise(requestAnimationFrame);
  }
}

/** The middle time of merging so many orders into as many that are stored. */
export async function timeMergingOrders(count: number) {
  const ordersOf = (amount: number) =>
    Array.from({ length: count }, (_, i) => ({
      id: `order ${i}`,
      group_order_id: 'table',
      created_at: new Date(Date.UTC(2026, 0) + ((i * 7919) % count) * 1000).toISOString(),
      amount,
    }));
  const stored = orderReducer(undefined, insertOrUpdateMessageOrders({ newMessages: ordersOf(0) }));
  const times: number[] = [];
  for (let round = 0; round < 15; round += 1) {
    const newMessages = ordersOf(round);
    times.push(await timed(async () => void orderReducer(stored, insertOrUpdateMessageOrders({ newMessages }))));
  }
  return percentile(times, 0.5);
}
