import { randomUUID } from 'node:crypto';
import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';
import { plantShopOffers } from './shopOffers';

interface DemoShop {
  id: string;
  name: string;
  /** Codes of business categories. */
  areas: string[];
  picture: string;
  stars: number;
  at: [latitude: number, longitude: number];
  address: [whole: string, short: string, detail?: string];
  /** What visitors have posted there, each with its pictures. */
  visits?: [by: string, text: string, pictures: string[]][];
}

const [CAFE, FOOD, BEAUTY, RETAIL] = ['001', '002', '005', '007'];

const demoShops: DemoShop[] = [
  {
    id: 'shop-onda',
    name: '카페 온다',
    areas: [CAFE],
    picture: 'shop-cafe.svg',
    stars: 4.8,
    at: [37.5608, 126.9238],
    address: ['서울 마포구 연남동 227-15', '서울 마포구', '1층, 골목 안쪽 초록 문'],
    visits: [
      ['seojun', '오늘 새로 볶은 원두예요.', ['latte.svg', 'market.svg', 'cake.svg']],
      ['minji', '비 오는 날의 창가 자리.', ['cat.svg', 'latte.svg']],
      ['sunja', '손녀가 내려 준 커피.', ['garden.svg', 'latte.svg', 'cake.svg', 'cat.svg']],
      ['emma', 'Worth the flight from Melbourne.', ['sunset.svg', 'latte.svg', 'cake.svg', 'bridge.svg', 'market.svg']],
      ['linh', 'Quán của Minji đây!', ['cake.svg', 'latte.svg', 'beach.svg']],
      ['minji', '주말 한정 당근 케이크.', ['market.svg', 'cake.svg', 'cat.svg', 'latte.svg', 'garden.svg', 'soup.svg']],
    ],
  },
  {
    id: 'shop-cheongdam-books',
    name: '청담 골목책방',
    areas: [RETAIL],
    picture: 'shop-books.svg',
    stars: 4.6,
    at: [37.5236, 127.0451],
    address: ['서울 강남구 청담동 85-2', '서울 강남구', '지하 1층'],
    visits: [
      ['minji', '쉬는 날엔 여기서 반나절.', ['cat.svg', 'latte.svg']],
      ['seojun', '시집 코너가 넓어졌어요.', ['bridge.svg']],
    ],
  },
  {
    id: 'shop-dosan-flowers',
    name: '도산 꽃집',
    areas: [RETAIL],
    picture: 'shop-flowers.svg',
    stars: 4.9,
    at: [37.5247, 127.0372],
    address: ['서울 강남구 신사동 649-8', '서울 강남구'],
    visits: [['sunja', '봄이 먼저 와 있네.', ['garden.svg']]],
  },
  {
    id: 'shop-apgujeong-noodles',
    name: '압구정 손칼국수',
    areas: [FOOD],
    picture: 'shop-noodles.svg',
    stars: 4.4,
    at: [37.5274, 127.0325],
    address: ['서울 강남구 압구정동 428', '서울 강남구'],
    visits: [['seojun', '줄 서도 먹는 집.', ['soup.svg', 'market.svg']]],
  },
  {
    id: 'shop-bom-hair',
    name: '봄 헤어',
    areas: [BEAUTY],
    picture: 'shop-scissors.svg',
    stars: 4.2,
    at: [37.5188, 127.0519],
    address: ['서울 강남구 삼성동 41-3', '서울 강남구', '3층'],
  },
  {
    id: 'shop-hangang-bikes',
    name: '한강 자전거',
    areas: [RETAIL],
    picture: 'shop-bike.svg',
    stars: 4.7,
    at: [37.5193, 127.0627],
    address: ['서울 강남구 삼성동 1-12', '서울 강남구'],
    visits: [['minji', '퇴근길 한 바퀴.', ['bike.svg', 'sunset.svg']]],
  },
  {
    id: 'shop-okafor-bakery',
    name: 'Okafor’s Bakery',
    areas: [CAFE, FOOD],
    picture: 'shop-bread.svg',
    stars: 4.9,
    at: [-37.7683, 144.9602],
    address: ['214 Sydney Road, Brunswick VIC 3056', 'Brunswick'],
    visits: [
      ['emma', 'The sourdough sells out by nine.', ['cake.svg', 'market.svg']],
      ['daniel', 'New oven, same goalkeeper.', ['cake.svg']],
    ],
  },
  {
    id: 'shop-merri-cycles',
    name: 'Merri Cycles',
    areas: [RETAIL],
    picture: 'shop-bike.svg',
    stars: 4.5,
    at: [-37.7702, 144.9789],
    address: ['37 Nicholson Street, Brunswick East VIC 3057', 'Brunswick East'],
    visits: [['jack', 'Fixed in an hour. Coffee included.', ['bike.svg']]],
  },
  {
    id: 'shop-harbour-noodles',
    name: 'Harbour Noodles',
    areas: [FOOD],
    picture: 'shop-noodles.svg',
    stars: 4.3,
    at: [-33.8706, 151.2069],
    address: ['12 Pitt Street, Sydney NSW 2000', 'Sydney'],
  },
  {
    id: 'shop-ba-mai',
    name: 'Mì Quảng Bà Mai',
    areas: [FOOD],
    picture: 'shop-noodles.svg',
    stars: 4.8,
    at: [16.0614, 108.2262],
    address: ['18 Trần Quốc Toản, Hải Châu, Đà Nẵng', 'Hải Châu, Đà Nẵng'],
    visits: [
      ['tuan', 'Mẹ nấu là nhất.', ['soup.svg']],
      ['linh', 'Sáng nào cũng đông.', ['soup.svg', 'market.svg']],
    ],
  },
  {
    id: 'shop-pho-co-books',
    name: 'Hiệu sách Phố Cổ',
    areas: [RETAIL],
    picture: 'shop-books.svg',
    stars: 4.6,
    at: [21.0339, 105.8502],
    address: ['45 Hàng Gai, Hoàn Kiếm, Hà Nội', 'Hoàn Kiếm, Hà Nội'],
  },
  {
    id: 'shop-hoa-sen',
    name: 'Tiệm bánh Hoa Sen',
    areas: [CAFE],
    picture: 'shop-bread.svg',
    stars: 4.5,
    at: [10.7763, 106.7011],
    address: ['72 Đồng Khởi, Quận 1, TP. Hồ Chí Minh', 'Quận 1, TP. Hồ Chí Minh'],
  },
];

const DAY = 24 * 60 * 60 * 1000;
const EVERYBODY = 100;

/** Somewhere at a few steps from the shop's door, so that a near look tells the posts from one another. */
function besideDoor([latitude, longitude]: readonly [number, number], nth: number) {
  const [steps, turn] = [0.0006 + nth * 0.0001, nth * 2.4];
  return { latitude: latitude + steps * Math.sin(turn), longitude: longitude + steps * Math.cos(turn) };
}

/** The money of the country: the demo shops are in Korea, Vietnam and Australia. */
const currencyAt = (latitude: number) => (latitude > 30 ? 'KRW' : latitude > 0 ? 'VND' : 'AUD');

/** Shops around the demo people and around the place where the map starts. */
export function plantShops({ db }: Backend): void {
  for (const { id, name, areas, picture, stars, at, address, visits = [] } of demoShops) {
    const [latitude, longitude] = at;
    const [full_address, short_address, detail_address = ''] = address;
    const place = { latitude, longitude, full_address, short_address, detail_address };
    db.put('shops', {
      id,
      name,
      avatar: picture,
      areas: asJson(areas),
      address: asJson(place),
      latitude,
      longitude,
      stars,
      fields: asJson({ currency: currencyAt(latitude) }),
    });
    visits.forEach(([by, content, pictures], nth) => {
      const post_id = randomUUID();
      db.put('map_posts', {
        id: post_id,
        creator_id: personByKey(by).id,
        content,
        privacy: asJson([EVERYBODY]),
        extra: asJson({ business_id: id }),
        created_at: Date.now() - (nth + 1) * 3 * DAY,
      });
      pictures.forEach((url, i) => {
        const file = asJson({ url, ratio: 133 });
        db.put('map_images', { id: randomUUID(), post_id, url, file, ...besideDoor(at, nth), place: i });
      });
    });
  }
  plantShopOffers({ db });
}
