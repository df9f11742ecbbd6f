import type { CompanyIndustry } from '@/features/businessCards/constants/cardTypes';
import { emptyCard, storeCard } from '../features/businessCards';
import type { Backend } from '../kernel/calls';
import { personByKey } from './people';

const DAY = 24 * 60 * 60 * 1000;

interface DemoCard {
  id: string;
  by: string;
  company_name: string;
  company_industry: CompanyIndustry;
  company_introduction: string;
  contact_person_position?: string;
  store_link?: string;
  avatar: string;
  /** Photos of the printed card. */
  photos?: string[];
  /** What it sells. */
  products?: string[];
  at: [latitude: number, longitude: number, address: string, title?: string][];
  /** Days until the paid period ends. One's first card is free. */
  endsIn?: number;
}

const demoCards: DemoCard[] = [
  { id: 'card-onda', by: 'minji', company_name: '카페 온다', company_industry: 'SERVICE', company_introduction: '직접 볶은 원두와 당근 케이크', contact_person_position: '대표', store_link: 'https://onda.example', avatar: 'shop-cafe.svg', photos: ['card-onda-front.svg', 'card-onda-back.svg'], products: ['latte.svg', 'cake.svg', 'cat.svg', 'market.svg'], at: [[37.5608, 126.9238, '서울 마포구 연남동 227-15', '본점'], [37.5236, 127.0423, '서울 강남구 청담동 88', '청담점']] },
  { id: 'card-onda-class', by: 'minji', company_name: '온다 커피 클래스', company_industry: 'OTHER', company_introduction: '토요일 아침, 손으로 내리는 커피', avatar: 'latte.svg', at: [[37.5608, 126.9238, '서울 마포구 연남동 227-15', '2층']], endsIn: -3 },
  { id: 'card-roaster', by: 'seojun', company_name: '서준 로스터리', company_industry: 'MANUFACTURING', company_introduction: '작은 배치로 볶습니다', avatar: 'latte.svg', at: [[37.5187, 127.0521, '서울 강남구 삼성동 12']] },
  { id: 'card-clarke', by: 'emma', company_name: 'Clarke Physio', company_industry: 'SERVICE', company_introduction: 'Back on the pitch by Thursday', contact_person_position: 'Physiotherapist', store_link: 'https://clarkephysio.example', avatar: 'pitch.svg', at: [[-37.7665, 144.9622, '12 Wattle Street, Brunswick', 'Practice']] },
  { id: 'card-rovers', by: 'emma', company_name: 'Rovers Kit Room', company_industry: 'TRADE', company_introduction: 'Shirts, balls and half-time oranges', avatar: 'group-rovers.svg', at: [[-37.7672, 144.9601, 'Brunswick Park, Victoria Street', 'Club house']], endsIn: 6 },
  { id: 'card-okafor', by: 'daniel', company_name: 'Okafor Bakes', company_industry: 'MANUFACTURING', company_introduction: 'Sourdough, Saturdays only', avatar: 'shop-bread.svg', products: ['cake.svg', 'market.svg'], at: [[-37.7702, 144.9581, '3 Lygon Lane, Brunswick'], [-37.7699, 144.9588, 'Lygon Market, stall 9']] },
  { id: 'card-linh', by: 'linh', company_name: 'Homestay Gió Biển', company_industry: 'SERVICE', company_introduction: 'Phòng nhìn ra sông Hàn', avatar: 'shop-house.svg', at: [[16.0631, 108.2243, '41 Bạch Đằng, Đà Nẵng']] },
]; // prettier-ignore

export function plantBusinessCards({ db }: Backend): void {
  for (const { id, by, at, photos = [], products = [], endsIn, ...texts } of demoCards) {
    const owner = personByKey(by);
    const card = {
      ...emptyCard,
      ...texts,
      is_public_on_map: true,
      is_public_on_profile: true,
      contact_person_name: owner.name,
      phone_numbers: [`+${owner.phone}`],
      email: `${by}@vemochat.example`,
      addresses: at.map(([latitude, longitude, name, detail_address]) => ({
        latitude,
        longitude,
        name,
        detail_address,
      })),
      card_images: photos.map(url => ({ url })),
      product_images: products.map(url => ({ url })),
    };
    const expired_at = endsIn === undefined ? null : Date.now() + endsIn * DAY;
    storeCard({ db }, { id, owner_id: owner.id, card, expired_at });
  }
}
