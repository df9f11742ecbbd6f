/*
 * Answers what customers ask about shops and products: lists, search, details, and the favourites
 * they keep. Most lists take the same path: shops that are validated and active, best rated first,
 * then their active products, and last a cut to the wanted page. Follows of shops and favourite
 * products share one table, told apart by `kind`, and its marks are put on the records as they are
 * built. Following and blocking people is not done here but borrowed from the friends feature.
 */
import type { BusinessModel, FollowedBusinessesAnswer } from '@/core/network/answers/business';
import type { ProductModel, ProductsAnswer } from '@/core/network/answers/products';
import { includeText } from '@/core/utils/text';
import { forGuests, forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import { fromJson, type Database } from '../../kernel/database';
import { listOf, optionalText, page, text, type Body } from '../../kernel/reading';
import { forbidden } from '../../kernel/refusal';
import { friendsFeature } from '../friends';
import { requirePerson } from '../people';
import { productRecord } from './products';
import { publicShop } from './profiles';
import { findRecord, recordsOf, requireRecord, requireShop, wantedAreas, type ShopRow } from './store';
import { workingDay } from './times';
import { vouchersOn } from './vouchers';

/**
 * Stored in the `kind` column; it tells whether `target_id` is the id of a shop or of a product
 * record.
 */
type FavouriteKind = 'shop' | 'product';

/**
 * The ids only, the most recently marked first. They may name things that are gone or no longer
 * listed, so callers match them against existing records.
 */
const favouritesOf = ({ db, me }: Call, kind: FavouriteKind): string[] =>
  db
    .all<{ target_id: string }>(
      'SELECT target_id FROM favourites WHERE person_id = ? AND kind = ? ORDER BY at DESC, rowid DESC',
      me,
      kind,
    )
    .map(({ target_id }) => target_id);

function mark({ db, me }: Call, kind: FavouriteKind, target_id: string, isFavourite: boolean): void {
  // `at` is what `favouritesOf` sorts by. Removing a mark that does not exist deletes no row and
  // is no error.
  const entry = { person_id: me, kind, target_id, at: Date.now() };
  if (isFavourite) db.put('favourites', entry, 'person_id, kind, target_id');
  else db.run('DELETE FROM favourites WHERE person_id = ? AND kind = ? AND target_id = ?', me, kind, target_id);
}

/** As the caller's clock shows it. */
const localTime = ({ timeZone }: Call) => new Date(Date.now() + timeZone * 3_600_000).toISOString();

/**
 * Callers that build many shops pass `followed`, because the default runs a query for each call.
 */
export function shopForCustomer(call: Call, row: ShopRow, followed = favouritesOf(call, 'shop')): BusinessModel {
  // The clock is shifted by the caller's offset in hours and then read as if it were UTC. With an
  // offset of 7, 20:30 UTC on 1 May reads as 03:30 on 2 May, so both the day and the time below
  // are local.
  const now = localTime(call);
  const { is_close_date, working_times } = workingDay(call.db, row.id, now.slice(0, 10));
  // "HH:mm", which compares correctly as text with the working times. The start belongs to a span
  // and the end does not: with 09:00 to 17:00 the shop is closed at 17:00. A span without an end
  // never matches, as nothing sorts before the empty text.
  const time = now.slice(11, 16);
  return {
    ...publicShop(row),
    is_following: followed.includes(row.id),
    is_day_off: is_close_date,
    is_in_working_time: (working_times ?? []).some(
      ({ start_time, end_time }) => (start_time ?? '') <= time && time < (end_time ?? ''),
    ),
    reviews: { avg_star: row.stars },
  };
}

const listedShops = (db: Database): ShopRow[] =>
  db.all<ShopRow>("SELECT * FROM shops WHERE state = 'validated' AND is_active = 1 ORDER BY stars DESC, rowid");

/** The listed shops of the areas that are asked for, or all of them. */
function shopsFor(body: Body, { db }: Call): ShopRow[] {
  // Without any area every listed shop passes; otherwise one shared area is enough.
  const wanted = wantedAreas(body);
  return listedShops(db).filter(
    ({ areas }) => !wanted.length || fromJson<string[]>(areas, []).some(area => wanted.includes(area)),
  );
}

function productsFor(call: Call, shops: ShopRow[]): ProductModel[] {
  // Loaded once for all the shops. A product counts as active unless its field says false, so
  // records without the field are shown too.
  const favourites = favouritesOf(call, 'product');
  return shops.flatMap(({ id }) =>
    recordsOf(call.db, 'product', id)
      .filter(({ fields }) => fields.is_active !== false)
      .map(record => Object.assign(productRecord(call, record), { is_favorite: favourites.includes(record.id) })),
  );
}

function offered(body: Body, call: Call): ProductsAnswer {
  // The page is cut from the joined list of all products, so it can end in the middle of one
  // shop's products and the next page goes on from there.
  const { limit, offset } = page(body);
  return { products: productsFor(call, shopsFor(body, call)).slice(offset, offset + limit) };
}

const ofShop = (body: Body, call: Call): ProductsAnswer => {
  const { limit, offset } = page(body);
  return { products: productsFor(call, [requireShop(call.db, body.business_id)]).slice(offset, offset + limit) };
};

function shopList(body: Body, call: Call): FollowedBusinessesAnswer {
  const { limit, offset } = page(body);
  const followed = favouritesOf(call, 'shop');
  // Cut before the records are built, so opening times are worked out for the shops of this page
  // only.
  const rows = listedShops(call.db).slice(offset, offset + limit);
  return { businesses: rows.map(row => shopForCustomer(call, row, followed)) };
}

function search(body: Body, call: Call) {
  // One page applies to both lists separately: with a limit of 10 the answer can hold 10 shops and
  // 10 products. Products are matched by their own name, over all shops of the areas and not just
  // those whose name fits.
  const { limit, offset } = page(body);
  const words = optionalText(body.search_text);
  const shops = shopsFor(body, call);
  return {
    businesses: shops
      .filter(({ name }) => includeText(name, words))
      .slice(offset, offset + limit)
      .map(row => shopForCustomer(call, row)),
    products: productsFor(call, shops)
      .filter(({ name }) => includeText(optionalText(name), words))
      .slice(offset, offset + limit),
  };
}

/** The same shop's other products stand beside it. */
function productDetail(body: Body, call: Call) {
  const record = requireRecord(call.db, 'product', body.product_id);
  const all = productsFor(call, [requireShop(call.db, record.shop_id)]);
  // A switched-off product is missing from `all`; its own record is then used, so that a link to
  // it still opens.
  const product = all.find(({ id }) => id === record.id) ?? productRecord(call, record);
  return { product, related_products: all.filter(({ id }) => id !== record.id).slice(0, 10) };
}

function voucherProducts(body: Body, call: Call): ProductsAnswer {
  const { limit, offset } = page(body);
  const { shop_id, fields } = requireRecord(call.db, 'voucher', body.voucher_id);
  // Entries may be objects with an id or bare ids; `[{ id: 'a' }, 'b']` becomes `['a', 'b']`. A
  // voucher that names no products is valid for all of the shop's active ones.
  const wanted = listOf(fields.products ?? fields.product_ids, entry => String((entry as Body | null)?.id ?? entry));
  const products = productsFor(call, [requireShop(call.db, shop_id)]).filter(
    ({ id }) => !wanted.length || wanted.includes(id),
  );
  return { products: products.slice(offset, offset + limit) };
}

/** Shops with colours of their own stand for the brands that everybody follows. */
function franchises(_: Body, call: Call) {
  const followed = favouritesOf(call, 'shop');
  const brands = listedShops(call.db)
    .map(row => Object.assign(shopForCustomer(call, row, followed), { is_tovik: true }))
    .filter(({ franchise_brand_setting }) => franchise_brand_setting?.theme_data);
  // The best rated brand is the default, followed or not, and the others appear only if followed.
  // With brands A, B and C in that order and A and C followed, A is the default and C the only one
  // in the second list.
  return {
    default_businesses: brands.slice(0, 1),
    following_businesses: brands.slice(1).filter(({ id }) => followed.includes(id)),
  };
}

const PAYMENT_METHODS = ['AT_COUNTER', 'CASH', 'TOVIK_PAY'].map(type => ({ type }));

export const customerShopRoutes: Routes = {
  'client/home/data': forVisitors((body, call) => {
    // `page_count` comes after the spread, so it replaces whatever the caller has sent.
    const { products } = offered({ ...body, page_count: 10 }, call);
    return { categories: [], suggestion_products: products, discounting_products: [] };
  }),
  'client/product/home-list': forVisitors(offered),
  'client/product/suggestion-list': forVisitors(offered),
  'client/product/outstanding-list': forVisitors(offered),
  'client/product/discounting-list': forVisitors((): ProductsAnswer => ({ products: [] })),
  'client/product/list': forVisitors(ofShop),
  'client/product/voucher-product-list': forVisitors(voucherProducts),
  'client/product/detail': forVisitors(productDetail),
  'client/product/booking-product': forVisitors((body, call) => productDetail(body, call).product),
  'client/product/view': forVisitors((body, call) => ({ id: requireRecord(call.db, 'product', body.product_id).id })),
  'client/profile/detail': forVisitors((body, call): BusinessModel => {
    const shop = requireShop(call.db, body.business_id);
    // Only the detail of a single shop carries its vouchers; the lists leave them out.
    return { ...shopForCustomer(call, shop), vouchers: vouchersOn(call, shop.id) };
  }),
  'client/profile/home-list': forVisitors(shopList),
  'client/profile/discounting-list': forVisitors((): FollowedBusinessesAnswer => ({ businesses: [] })),
  'client/advertise/outstanding': forVisitors(shopList),
  'client/advertise/banner': forVisitors(() => ({ banners: [] })),
  'client/advance-search': forVisitors(search),
  'client/search/suggestion': forVisitors((body, call) => {
    const words = text(body.keyword);
    // Only listed shops are suggested, the best rated first, and no more than ten.
    const names = listedShops(call.db).map(({ name }) => name);
    return { suggestions: names.filter(name => includeText(name, words)).slice(0, 10) };
  }),
  'client/report/create/v2': forMembers(body => ({ is_reported: Boolean(text(body.report_id ?? body.review_id)) })),
  'client/exchangeable-rewards': forMembers(() => ({ rewards: [] })),
  'client/payment/method/list': forMembers(() => ({ payment_methods: PAYMENT_METHODS })),
  'client/franchise-brand/following-franchise-business-list': forVisitors(franchises),
};

/**
 * Makes both routes, following and unfollowing, which differ only in the flag. The shop is looked
 * up in both cases before the mark is changed.
 */
const followShop = (isFollowed: boolean) =>
  forMembers((body, call) => {
    const { id } = requireShop(call.db, body.business_id);
    mark(call, 'shop', id, isFollowed);
    return { business_id: id, is_following: isFollowed };
  });

const favourProduct = (isFavourite: boolean) =>
  forMembers((body, call) => {
    const { id } = requireRecord(call.db, 'product', body.product_id);
    mark(call, 'product', id, isFavourite);
    return { product_id: id, is_favorite: isFavourite };
  });

function followedShops(call: Call): BusinessModel[] {
  const followed = favouritesOf(call, 'shop');
  // Filtering the listed shops means that a followed shop which is no longer active drops out
  // without losing its mark. The order is by stars, not by when it was followed.
  const rows = listedShops(call.db).filter(({ id }) => followed.includes(id));
  return rows.map(row => shopForCustomer(call, row, followed));
}

/**
 * In the order of marking, the latest first. Removed products are skipped, while switched-off ones
 * stay, unlike in `productsFor`.
 */
const favouriteProducts = (call: Call): ProductModel[] =>
  favouritesOf(call, 'product')
    .flatMap(id => findRecord(call.db, 'product', id) ?? [])
    .map(record => Object.assign(productRecord(call, record), { is_favorite: true }));

/**
 * Read while the module loads, so the friends feature must be complete by then. The exclamation
 * marks below silence the compiler: a route renamed there would become undefined here without a
 * type error.
 */
const friendRoutes = friendsFeature.routes!.social!;

/** Under the profile service. Follows and blocks are the same as among friends. */
export const favouriteRoutes: Routes = {
  'favorite/business/follow': followShop(true),
  'favorite/business/unfollow': followShop(false),
  'favorite/business/following-list': forMembers((body, call) => {
    const { limit, offset } = page(body);
    return { following_business: followedShops(call).slice(offset, offset + limit) };
  }),
  'favorite/product/favorite': favourProduct(true),
  'favorite/product/unfavorite': favourProduct(false),
  'favorite/product/list': forMembers((body, call): ProductsAnswer => {
    const { limit, offset } = page(body);
    return { products: favouriteProducts(call).slice(offset, offset + limit) };
  }),
  'account/more': forMembers((_, call) => ({
    favorite_products: { products: favouriteProducts(call) },
    following_business: { businesses: followedShops(call) },
  })),

  'follow-user/follow': friendRoutes['friend/follow']!,
  'follow-user/unfollow': friendRoutes['friend/unfollow']!,
  'follow-user/followers': friendRoutes['friend/list/follower']!,
  'follow-user/followings': friendRoutes['friend/list/following']!,
  'account/block': friendRoutes['friend/block']!,
  'account/unblock': friendRoutes['friend/unblock']!,
  'account/block-list': friendRoutes['friend/list/blocking']!,
  'account/search-by-phone': friendRoutes['friend/search/phone']!,
  'account/refer-info': forMembers((_, { db, me }) => {
    const { refer_code, referred_by } = requirePerson(db, me);
    return { refer_code, is_referred: referred_by !== null };
  }),
  'account/profile/anonymous-update': forGuests((body, { db, me }) => {
    // This route is open to guests, so the account type is checked here: only an anonymous account
    // may be renamed this way.
    if (requirePerson(db, me).acc_type !== 'anonymous') throw forbidden();
    const name = text(body.name, 254);
    db.update('people', { name }, 'id = ?', me);
    return { user: { id: me, name } };
  }),
};

/**
 * The key allows one mark for each person, kind and target. `target_id` cannot be a reference, as
 * it points to different tables, so marks may outlast what they point to.
 */
export const favouriteTables = `
CREATE TABLE IF NOT EXISTS favourites (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  target_id TEXT NOT NULL,
  at INTEGER NOT NULL,
  PRIMARY KEY (person_id, kind, target_id)
);
`;
