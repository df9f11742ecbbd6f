import { RoleType } from '@/features/shops/business/constants/roles';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

const DAY = 24 * 60 * 60 * 1000;

type Item = [name: string, picture: string, quantity: number, price: number];
type Shop = [name: string, picture: string];
type Order = [daysAgo: number, status: 'DONE' | 'WAITING_PAYMENT' | 'CANCELLED', shop: Shop, ...items: Item[]];

const onda: Shop = ['카페 온다', 'shop-cafe.svg'];
const books: Shop = ['청담 골목책방', 'shop-books.svg'];
const flowers: Shop = ['도산 꽃집', 'shop-flowers.svg'];
const bikes: Shop = ['한강 자전거', 'shop-bike.svg'];
const noodles: Shop = ['압구정 손칼국수', 'shop-noodles.svg'];

/** Orders have no currency: everything in the Tovik shop is sold in won, so its shops are in Korea. */
const orders: Record<string, Order[]> = {
  emma: [
    [0, 'WAITING_PAYMENT', onda, ['Birthday cake, lemon and poppy seed', 'cake.svg', 1, 42_000]],
    [9, 'DONE', bikes, ['Bell, brass', 'bike.svg', 2, 18_000]],
    [16, 'DONE', onda, ['House blend, 250 g', 'latte.svg', 3, 14_000], ['Filter papers', 'market.svg', 1, 5000]],
    [24, 'CANCELLED', books, ['A year of small gardens', 'memo-book.svg', 1, 21_000]],
    [45, 'DONE', flowers, ['Pressed-flower cards', 'garden.svg', 8, 3500]],
  ],
  minji: [
    [0, 'DONE', books, ['동네 카페의 사계', 'memo-book.svg', 1, 16_800]],
    [12, 'CANCELLED', flowers, ['프리지아 한 단', 'garden.svg', 2, 9000]],
    [30, 'DONE', books, ['손글씨 메뉴판 만들기', 'memo-note.svg', 1, 14_500]],
  ],
  linh: [
    [0, 'WAITING_PAYMENT', onda, ['Cà phê rang mộc 250 g', 'latte.svg', 1, 14_000]],
    [20, 'DONE', noodles, ['Mì kalguksu khô, hộp 10 gói', 'soup.svg', 2, 12_000]],
  ],
};

/** Emma's businesses, one of which still waits for its approval; Minji's, which she shows; and what people have bought. */
export function plantShoppingMall({ db }: Backend): void {
  const emma = personByKey('emma').id;
  db.put('shops', {
    id: 'shop-emma',
    name: 'Wattle Street Stall',
    avatar: 'market.svg',
    state: 'is_waiting_validate',
    fields: asJson({ currency: 'AUD' }),
  });
  for (const shop_id of ['shop-merri-cycles', 'shop-emma']) {
    db.put('shop_staff', { shop_id, person_id: emma, role: RoleType.OWNER });
  }
  db.put('shopping_malls', { owner_id: personByKey('minji').id, is_visible: 1, business_id: 'shop-onda' });
  for (const [by, list] of Object.entries(orders)) {
    list.forEach(([daysAgo, status, [name, avatar], ...items], i) => {
      const order_data = items.map(([item, picture, quantity, price]) => ({
        name: item,
        avatar: picture,
        quantity,
        price,
      }));
      const amount = items.reduce((sum, [, , quantity, price]) => sum + quantity * price, 0);
      db.put('tovik_orders', {
        id: `order-${by}-${i + 1}`,
        person_id: personByKey(by).id,
        status,
        created_at: Date.now() - daysAgo * DAY,
        content: asJson({ business: { name, avatar }, order_data, amount }),
      });
    });
  }
}
