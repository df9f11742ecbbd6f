import type { StickerCategoryRecord, StickerRecord, StickerTab } from '@/core/network/answers/map';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import type { Feature } from '../kernel/feature';

type Names = readonly [en: string, ko: string, vi: string];

interface Kind {
  key: string;
  name: Names;
  stickers: Record<string, Names>;
  categories: Record<string, Names>;
}

const SELL: Names = ['Sell', '판매', 'Bán'];
const RENT: Names = ['Rent', '대여', 'Cho thuê'];

/** What a post can be tagged with. */
const kinds: readonly Kind[] = [
  {
    key: 'OLD_STUFF',
    name: ['Used goods', '중고 물품', 'Đồ cũ'],
    stickers: { SELL_OLD_STUFF: SELL, RENT_OLD_STUFF: RENT },
    categories: {
      FURNITURE: ['Furniture', '가구', 'Nội thất'],
      ELECTRONICS: ['Electronics', '전자제품', 'Đồ điện tử'],
      VEHICLE: ['Vehicles', '차량', 'Xe cộ'],
      CLOTHING: ['Clothing', '의류', 'Quần áo'],
      JEWELRY: ['Jewellery', '액세서리', 'Trang sức'],
      KIDS_CLOTHES: ['Children’s clothes', '아동복', 'Quần áo trẻ em'],
      MOM_AND_BABY: ['Mother and baby', '출산·육아', 'Mẹ và bé'],
      COSMETICS: ['Cosmetics', '화장품', 'Mỹ phẩm'],
      OTHER: ['Other', '기타', 'Khác'],
    },
  },
  {
    key: 'REAL_ESTATE',
    name: ['Real estate', '부동산', 'Bất động sản'],
    stickers: { SELL_REAL_ESTATE: ['Sell', '매매', 'Bán'], RENT_REAL_ESTATE: ['Rent', '임대', 'Cho thuê'] },
    categories: {
      APARTMENT: ['Apartment', '아파트', 'Căn hộ'],
      STUDIO: ['Studio', '원룸', 'Phòng trọ'],
      HOME: ['House', '주택', 'Nhà riêng'],
      OTHER: ['Other', '기타', 'Khác'],
    },
  },
  {
    key: 'RECRUITMENT',
    name: ['Recruitment', '구인', 'Tuyển dụng'],
    stickers: { RECRUITMENT: ['Recruitment', '구인', 'Tuyển dụng'] },
    categories: {
      FULL_TIME: ['Full time', '정규직', 'Toàn thời gian'],
      PART_TIME: ['Part time', '아르바이트', 'Bán thời gian'],
      REMOTE: ['Remote', '재택근무', 'Làm từ xa'],
      OTHER: ['Other', '기타', 'Khác'],
    },
  },
];

const nameIn = (language: string, [en, ko, vi]: Names) => ({ ko, vi })[language] ?? en;

const categoryId = (kind: string, category: string) => `${kind}-${category}`;

function tabs(language: string): (StickerTab & { stickers: StickerRecord[]; categories: StickerCategoryRecord[] })[] {
  return kinds.map(({ key, name, stickers, categories }) => ({
    sticker_type: { id: key, key, name: nameIn(language, name) },
    stickers: Object.entries(stickers).map(([id, names]) => ({
      id,
      sticker_key: id,
      name: nameIn(language, names),
    })),
    categories: Object.entries(categories).map(([category, names]) => ({
      id: categoryId(key, category),
      key: category,
      name: nameIn(language, names),
    })),
  }));
}

/** The tags of these ids, as a post carries them. */
export const stickersById = (ids: readonly string[], language: string): StickerRecord[] =>
  tabs(language).flatMap(({ stickers }) => stickers.filter(({ id }) => ids.includes(String(id))));

export const stickerCategoryById = (id: string, language: string): StickerCategoryRecord | undefined =>
  tabs(language)
    .flatMap(({ categories }) => categories)
    .find(category => category.id === id);

/** Tags are bought in a shop that the demo has no need of: everybody owns a few of each. */
const OWNED = 10;

const ownTabs = ({ language }: Call): StickerTab[] =>
  tabs(language).map(({ sticker_type, stickers, categories }) => ({
    sticker_type,
    stickers,
    categories,
    user_stickers: stickers.map(sticker => ({ id: `own-${sticker.id}`, quantity: OWNED, sticker })),
  }));

const stickerRoutes: Routes = {
  'sticker/filter-sticker/list': forVisitors((_, call) => tabs(call.language)),
  'sticker/user-sticker/list': forMembers((_, call) => ({ items: ownTabs(call) })),
};

export const stickersFeature: Feature = { routes: { social: stickerRoutes } };
