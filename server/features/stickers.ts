/*
 * Offers a fixed set of translated tags for posts and shows how many of each a person holds. tabs
 * builds them from `kinds` in the caller's language, and the lookups by tag or category go through
 * it. A person earns a tag in two calls: prepareReceipt opens a code bound to the person and the
 * tag, and receive checks that code and a hash made from it before it calls earnSticker. The
 * history list and the receipt share transactionOf and heldOf, so both describe entries and
 * holdings alike.
 */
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
import { say, type TextKey } from '../kernel/texts';
import { earnSticker, heldQuantity, stickerTables, type StickerRow } from './ownStickers';

/**
 * The keys of both maps go out to the app as ids or parts of ids, and the values name the texts
 * that `say` translates. Renaming a key therefore breaks what refers to it, while a changed text
 * is harmless to lookups.
 */
interface Kind {
  key: string;
  name: TextKey;
  /**
   * These ids must differ across all kinds, because requireTag and stickersById search the tags of
   * every kind together. An id that history rows still use must stay, or transactionOf finds no
   * tag for them.
   */
  stickers: Record<string, TextKey>;
  categories: Record<string, TextKey>;
}

/** What a post can be tagged with. */
const kinds: readonly Kind[] = [
  {
    key: 'OLD_STUFF',
    name: 'tag_used_goods',
    stickers: { SELL_OLD_STUFF: 'tag_sell', RENT_OLD_STUFF: 'tag_rent' },
    categories: {
      FURNITURE: 'goods_furniture',
      ELECTRONICS: 'goods_electronics',
      VEHICLE: 'goods_vehicles',
      CLOTHING: 'goods_clothing',
      JEWELRY: 'goods_jewellery',
      KIDS_CLOTHES: 'goods_kids_clothes',
      MOM_AND_BABY: 'goods_baby',
      COSMETICS: 'goods_cosmetics',
      OTHER: 'kind_other',
    },
  },
  {
    key: 'REAL_ESTATE',
    name: 'tag_real_estate',
    stickers: { SELL_REAL_ESTATE: 'tag_sell_home', RENT_REAL_ESTATE: 'tag_rent_home' },
    categories: { APARTMENT: 'home_apartment', STUDIO: 'home_studio', HOME: 'home_house', OTHER: 'kind_other' },
  },
  {
    key: 'RECRUITMENT',
    name: 'tag_recruitment',
    stickers: { RECRUITMENT: 'tag_recruitment' },
    categories: {
      FULL_TIME: 'job_full_time',
      PART_TIME: 'job_part_time',
      REMOTE: 'job_remote',
      OTHER: 'kind_other',
    },
  },
];

/**
 * The kind goes in front because categories repeat between kinds: OTHER is in all three, and
 * becomes OLD_STUFF-OTHER, REAL_ESTATE-OTHER and RECRUITMENT-OTHER.
 */
const categoryId = (kind: string, category: string) => `${kind}-${category}`;

function tabs(language: string): (StickerTab & { stickers: StickerRecord[]; categories: StickerCategoryRecord[] })[] {
  return kinds.map(({ key, name, stickers, categories }) => ({
    sticker_type: { id: key, key, name: say(name, language) },
    stickers: Object.entries(stickers).map(([id, name]) => ({
      id,
      sticker_key: id,
      name: say(name, language),
    })),
    categories: Object.entries(categories).map(([category, name]) => ({
      id: categoryId(key, category),
      key: category,
      name: say(name, language),
    })),
  }));
}

/** The tags of these ids, as a post carries them. */
export const stickersById = (ids: readonly string[], language: string): StickerRecord[] =>
  tabs(language).flatMap(({ stickers }) => stickers.filter(({ id }) => ids.includes(String(id))));

/**
 * Expects the joined id, such as REAL_ESTATE-STUDIO; a bare STUDIO finds nothing and gives
 * undefined.
 */
export const stickerCategoryById = (id: string, language: string): StickerCategoryRecord | undefined =>
  tabs(language)
    .flatMap(({ categories }) => categories)
    .find(category => category.id === id);

/**
 * Gives the holding an id that differs from the tag's: the tag RECRUITMENT is held under
 * own-RECRUITMENT.
 */
const ownIdOf = (stickerId: string) => `own-${stickerId}`;

/**
 * Extends the public tabs with the caller's holdings, one for each tag, including those with a
 * quantity of zero.
 */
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

/**
 * Lets through just the ids listed in `kinds`, so a code is never opened, nor a tag earned, for an
 * id made up by the caller.
 */
function requireTag(body: Body, { language }: Call): StickerRecord {
  const id = text(body.sticker_id);
  const found = everyTag(language).find(sticker => sticker.id === id);
  if (!found) throw notFound();
  return found;
}

/**
 * The quantity goes out without its sign, so a stored -1 becomes 1 and `action` has to tell what
 * happened. The images are those of the post the entry belongs to; without any, `data` is an empty
 * object and has no `post`.
 */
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
  // Entries of the same millisecond are ordered by rowid, the later one first, so pages don't
  // shift between calls.
  const rows = call.db.all<StickerRow>(
    'SELECT * FROM sticker_history WHERE owner_id = ? ORDER BY created_at DESC, rowid DESC',
    call.me,
  );
  // page_count alone decides whether the answer is paged. All rows are read either way, since
  // `total` is their full count.
  const { limit, offset } = body.page_count === undefined ? { limit: rows.length, offset: 0 } : page(body);
  return {
    // None left, too: an ad earns one of the tags in this list.
    user_stickers: everyTag(call.language).map(sticker => heldOf(call.db, call.me, sticker)),
    items: rows.slice(offset, offset + limit).map(row => transactionOf(call, row)),
    total: rows.length,
  };
}

/**
 * What is kept with the code between the two calls, so that receive can compare it with who is
 * asking and for which tag.
 */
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
  // The label must be the one that prepareReceipt opened the code with.
  const { uid, stickerId } = call.codes.resume<WatchedAd>('watched ad', code);
  // A code opened by somebody else or for another tag is refused, even when its hash is right.
  const isMeant = uid === call.me && stickerId === sticker.id;
  // The app sends the hash of person, tag and code joined by colons: for person u1, the tag
  // RECRUITMENT and the code abc, that of "u1:RECRUITMENT:abc". The order and the separator are
  // part of the agreement with the app.
  if (!isMeant || text(body.verify_value) !== sha256([uid, stickerId, code].join(':'))) throw badRequest();
  const row = earnSticker(call.db, call.me, stickerId, sha256(code));
  // The holding is read after earnSticker has run, so the quantity sent back is the one after the
  // reward.
  return { history: transactionOf(call, row), user_sticker: heldOf(call.db, call.me, sticker) };
}

/**
 * The plain list of tags is open to visitors because it depends on nothing but the language; the
 * other routes read or change what belongs to `call.me`.
 */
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
