import type { Backend } from '../kernel/calls';
import { asJson } from '../kernel/database';
import { personByKey } from './people';

interface DemoCard {
  id: string;
  by: string;
  company_name: string;
  company_industry: 'MANUFACTURING' | 'SERVICE' | 'TRADE' | 'OTHER';
  company_introduction: string;
  avatar: string;
  /** What it sells. */
  products?: string[];
  at: [latitude: number, longitude: number, address: string][];
}

const demoCards: DemoCard[] = [
  { id: 'card-onda', by: 'minji', company_name: '카페 온다', company_industry: 'SERVICE', company_introduction: '직접 볶은 원두와 당근 케이크', avatar: 'shop-cafe.svg', products: ['latte.svg', 'cake.svg', 'cat.svg', 'market.svg'], at: [[37.5608, 126.9238, '서울 마포구 연남동 227-15'], [37.5236, 127.0423, '서울 강남구 청담동 88']] },
  { id: 'card-roaster', by: 'seojun', company_name: '서준 로스터리', company_industry: 'MANUFACTURING', company_introduction: '작은 배치로 볶습니다', avatar: 'latte.svg', at: [[37.5187, 127.0521, '서울 강남구 삼성동 12']] },
  { id: 'card-clarke', by: 'emma', company_name: 'Clarke Physio', company_industry: 'SERVICE', company_introduction: 'Back on the pitch by Thursday', avatar: 'pitch.svg', at: [[-37.7665, 144.9622, '12 Wattle Street, Brunswick']] },
  { id: 'card-okafor', by: 'daniel', company_name: 'Okafor Bakes', company_industry: 'MANUFACTURING', company_introduction: 'Sourdough, Saturdays only', avatar: 'shop-bread.svg', products: ['cake.svg', 'market.svg'], at: [[-37.7702, 144.9581, '3 Lygon Lane, Brunswick'], [-37.7699, 144.9588, 'Lygon Market, stall 9']] },
  { id: 'card-linh', by: 'linh', company_name: 'Homestay Gió Biển', company_industry: 'SERVICE', company_introduction: 'Phòng nhìn ra sông Hàn', avatar: 'shop-house.svg', at: [[16.0631, 108.2243, '41 Bạch Đằng, Đà Nẵng']] },
]; // prettier-ignore

export function plantBusinessCards({ db }: Backend): void {
  for (const { id, by, at, products = [], ...texts } of demoCards) {
    const owner = personByKey(by);
    const card = {
      ...texts,
      phone_numbers: [{ number: owner.phone }],
      email: `${by}@vemochat.example`,
      addresses: at.map(([, , name]) => ({ name })),
      product_images: products.map(url => ({ url })),
    };
    db.put('business_cards', { id, owner_id: owner.id, card: asJson(card) });
    at.forEach(([latitude, longitude, full_address], i) => {
      const address = asJson({ latitude, longitude, full_address, name: full_address });
      db.put('business_card_addresses', { id: `${id}-${i + 1}`, card_id: id, address, latitude, longitude });
    });
  }
}
