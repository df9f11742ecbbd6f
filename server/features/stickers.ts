import type { StickerCategoryRecord, StickerRecord, StickerTab } from '@/core/network/answers/map';
import type {
  StickerHistoryAnswer,
  StickerReceipt,
  StickerReceiptCode,
  StickerTransaction,
} from '@/core/network/answers/wallet';
import { sha256 } from '../kernel/accounts';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import type { Database } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull } from '../kernel/plain';
import { page, text, type Body } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';
import { earnSticker, heldQuantity, stickerTables, type StickerRow } from './ownStickers';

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

const ownIdOf = (stickerId: string) => `own-${stickerId}`;

const ownTabs = ({ language, db, me }: Call): StickerTab[] =>
  tabs(language).map(({ sticker_type, stickers, categories }) => ({
    sticker_type,
    stickers,
    categories,
    user_stickers: stickers.map(sticker => heldOf(db, me, sticker)),
  }));

function heldOf(db: Database, uid: string, sticker: StickerRecord) {
  const stickerId = String(sticker.id);
  return { id: ownIdOf(stickerId), quantity: heldQuantity(db, uid, stickerId), sticker };
}

const everyTag = (language: string) => tabs(language).flatMap(({ stickers }) => stickers);

function requireTag(body: Body, { language }: Call): StickerRecord {
  const id = text(body.sticker_id);
  const found = everyTag(language).find(sticker => sticker.id === id);
  if (!found) throw notFound();
  return found;
}

function transactionOf({ db, language }: Call, row: StickerRow): StickerTransaction {
  const images = db.all<{ url: string }>('SELECT url FROM map_images WHERE post_id = ? ORDER BY place', row.post_id);
  return {
    id: row.id,
    created_at: new Date(row.created_at).toISOString(),
    action: row.action,
    quantity: Math.abs(row.quantity),
    sticker: stickersById([row.sticker_id], language)[0],
    data: images.length > 0 ? { post: { images } } : {},
  };
}

/** Without a body it answers with everything: the app refreshes so, and would otherwise lose its older entries. */
function history(body: Body, call: Call): StickerHistoryAnswer {
  const rows = call.db.all<StickerRow>(
    'SELECT * FROM sticker_history WHERE owner_id = ? ORDER BY created_at DESC, rowid DESC',
    call.me,
  );
  const { limit, offset } = body.page_count === undefined ? { limit: rows.length, offset: 0 } : page(body);
  return {
    // None left, too: an ad earns one of the tags in this list.
    user_stickers: everyTag(call.language).map(sticker => heldOf(call.db, call.me, sticker)),
    items: rows.slice(offset, offset + limit).map(row => transactionOf(call, row)),
    total: rows.length,
  };
}

interface WatchedAd {
  uid: string;
  stickerId: string;
}

/**
 * The code of an ad that the person is about to be rewarded for. It is good for half an hour, for this person and tag.
 * It can't prove that an ad was watched: that takes a confirmation by the ad service itself.
 */
function prepareReceipt(body: Body, call: Call): StickerReceiptCode {
  const watched: WatchedAd = { uid: call.me, stickerId: String(requireTag(body, call).id) };
  return { verify_code: call.codes.open('watched ad', watched) };
}

function receive(body: Body, call: Call): StickerReceipt {
  const sticker = requireTag(body, call);
  const code = text(body.verify_code);
  const { uid, stickerId } = call.codes.resume<WatchedAd>('watched ad', code);
  const isMeant = uid === call.me && stickerId === sticker.id;
  if (!isMeant || text(body.verify_value) !== sha256([uid, stickerId, code].join(':'))) throw badRequest();
  const row = earnSticker(call.db, call.me, stickerId, sha256(code));
  return { history: transactionOf(call, row), user_sticker: heldOf(call.db, call.me, sticker) };
}

const stickerRoutes: Routes = {
  'sticker/history/list': forMembers(history),
  'sticker/pre-receive': forMembers(prepareReceipt),
  'sticker/receive': forMembers(receive),
  'sticker/filter-sticker/list': forVisitors((_, call) => tabs(call.language)),
  'sticker/user-sticker/list': forMembers((_, call) => ({ items: ownTabs(call) })),
};

export const stickersFeature: Feature = {
  tables: stickerTables,
  routes: { social: stickerRoutes },
  plain: { calls: { 'sticker/history/list': { answer: emptyListsAsNull } } },
};
