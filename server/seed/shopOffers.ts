import { ProductType } from '@/features/shops/business/constants/productType';
import { RoleType } from '@/features/shops/business/constants/roles';
import { addRecord } from '../features/shops/store';
import type { Backend } from '../kernel/calls';
import { personByKey } from './people';

type Item = [name: string, price: number, picture: string, description?: string];

interface Offer {
  owner: string;
  staff?: string[];
  currency: string;
  hours: [start: string, end: string, days: number[]];
  tables: string[];
  groups: Record<string, Item[]>;
  /** Choices for each item of the first group. */
  option?: { name: string; items: [name: string, price: number][] };
  voucher: { name: string; code: string; percent: number; from: number; most: number };
  stamp: { name: string; reward: string };
}

const [EVERY_DAY, NOT_ON_MONDAYS] = [
  [0, 1, 2, 3, 4, 5, 6],
  [1, 2, 3, 4, 5, 6],
];

const offers: Record<string, Offer> = {
  'shop-onda': {
    owner: 'minji',
    staff: ['seojun'],
    currency: 'KRW',
    hours: ['10:00', '21:00', NOT_ON_MONDAYS],
    tables: ['창가 1', '창가 2', '큰 테이블'],
    groups: {
      커피: [
        ['온다 라떼', 5500, 'latte.svg', '직접 볶은 원두와 고소한 우유.'],
        ['드립 커피', 6000, 'latte.svg'],
      ],
      디저트: [
        ['당근 케이크', 7000, 'cake.svg', '주말에만 구워요.'],
        ['제철 과일 타르트', 8500, 'cake.svg'],
      ],
    },
    option: {
      name: '온도',
      items: [
        ['따뜻하게', 0],
        ['차갑게', 500],
      ],
    },
    voucher: { name: '첫 방문 손님', code: 'ONDA10', percent: 10, from: 10_000, most: 3000 },
    stamp: { name: '열 잔째는 온다가', reward: '커피 한 잔' },
  },
  'shop-okafor-bakery': {
    owner: 'daniel',
    currency: 'AUD',
    hours: ['07:00', '15:00', EVERY_DAY],
    tables: ['Bench by the window', 'Courtyard'],
    groups: {
      Bread: [
        ['Sourdough', 9, 'shop-bread.svg', 'Sells out by nine.'],
        ['Rye loaf', 8, 'shop-bread.svg'],
      ],
      Drinks: [['Flat white', 5, 'latte.svg']],
    },
    voucher: { name: 'Neighbours’ Monday', code: 'BRUNSWICK', percent: 15, from: 20, most: 10 },
    stamp: { name: 'Ten loaves', reward: 'A loaf of your choice' },
  },
  'shop-ba-mai': {
    owner: 'mai',
    currency: 'VND',
    hours: ['06:00', '14:00', EVERY_DAY],
    tables: ['Bàn 1', 'Bàn 2', 'Bàn 3', 'Bàn 4'],
    groups: {
      Mì: [
        ['Mì Quảng gà', 45_000, 'soup.svg'],
        ['Mì Quảng tôm thịt', 50_000, 'soup.svg', 'Bánh tráng nướng kèm theo.'],
      ],
      'Đồ uống': [['Trà đá', 5000, 'market.svg']],
    },
    voucher: { name: 'Khách quen', code: 'BAMAI', percent: 10, from: 90_000, most: 30_000 },
    stamp: { name: 'Mười tô', reward: 'Một tô mì' },
  },
};

/** What the demo people's shops sell, when they are open and who works there. */
export function plantShopOffers({ db }: Pick<Backend, 'db'>): void {
  for (const [shopId, offer] of Object.entries(offers)) {
    const add = (kind: Parameters<typeof addRecord>[1], fields: Parameters<typeof addRecord>[3]) =>
      addRecord(db, kind, shopId, fields).id;
    const hire = (key: string, role: RoleType) =>
      db.put('shop_staff', { shop_id: shopId, person_id: personByKey(key).id, role }, 'shop_id, person_id');
    hire(offer.owner, RoleType.OWNER);
    for (const key of offer.staff ?? []) hire(key, RoleType.STAFF);

    const { currency } = offer;
    db.update('shops', { fields: JSON.stringify({ currency, allow_queue: true }) }, 'id = ?', shopId);
    const [start_time, end_time, days_of_week] = offer.hours;
    add('working_time', { start_time, end_time, days_of_week, is_active: true });
    for (const name of offer.tables)
      add('product', { name, type: ProductType.ALLOW_BOOKING, capacity: 4, is_active: true });

    const option = offer.option && {
      name: offer.option.name,
      is_required: true,
      total_options: 1,
      items: offer.option.items.map(([name, price], index) => ({ id: `${shopId}-choice-${index}`, name, price })),
    };
    const options = option ? [add('menu_option', option)] : [];
    Object.entries(offer.groups).forEach(([name, items], nth) => {
      const group_id = add('menu_group', { name, is_active: true });
      items.forEach(([item, price, avatar, description = ''], position) => {
        const fields = { name: item, price, currency, avatar, description, options: nth === 0 ? options : [] };
        db.put('menu_places', { item_id: add('menu_item', fields), group_id, position });
      });
    });

    const { voucher, stamp } = offer;
    const discount = {
      discount_type: 'by_percent',
      discount_percent: voucher.percent,
      minimum_order_value: voucher.from,
      maximum_discount_amount: voucher.most,
      currency,
    };
    add('voucher', { name: voucher.name, discount_code: voucher.code, voucher_type: 'business_voucher', ...discount });
    const reward = { id: `${shopId}-reward`, tick_index: 10, reward_name: stamp.reward, reward_type: 'gift' };
    add('stamp', { name: stamp.name, max_tick: 10, theme_type: 'RESTAURANT_1', rewards: [reward] });
  }
}
