/*
 * Serves a shop's products, events and announcements, all of which are records of some kind with a
 * loose set of fields. Request bodies pass through a table of readers before they are stored, and
 * a record builder shapes them on the way out. Products and events hold only the ids of what they
 * refer to; these are looked up on each read, so a deleted record drops out of the answers without
 * a clean-up. Owner routes check the caller's role at the shop, while client routes are open to
 * visitors.
 */
import type { BusinessEventModel, EventsAnswer, ProductModel, ProductsAnswer } from '@/core/network/answers/products';
import { includeText } from '@/core/utils/text';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import type { Database } from '../../kernel/database';
import { flag, listOf, optionalNumber, optionalText, page, text, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import { publicShop } from './profiles';
import {
  addRecord,
  amount,
  changeRecord,
  findRecord,
  readFields,
  recordsOf,
  removeRecord,
  requireOwnRecord,
  requireRecord,
  requireShop,
  requireStaff,
  webLinks,
  type Readers,
  type RecordKind,
  type ShopRecord,
} from './store';

/**
 * The arrow passes the id alone, so that no further argument could land in the second parameter of
 * `text`, which holds a limit.
 */
const idList = (value: unknown) => listOf(value, id => text(id));

/**
 * Create and update read with this same table, so a limit changed here holds for both. The name is
 * the exception: the create route repeats its 120, and the two must stay equal.
 */
const productReaders: Readers = {
  name: value => text(value, 120),
  description: value => optionalText(value, 2000) ?? '',
  is_active: flag,
  capacity: amount,
  standard_num_of_person: amount,
  added_fee_per_person: amount,
  category_ids: idList,
  utilities: idList,
  price_adjustments: idList,
  dynamic_links: webLinks,
};

/** The records that a list of ids names; what has been deleted is left out. */
const named = (db: Database, kind: RecordKind, value: unknown) =>
  listOf(value, id => findRecord(db, kind, String(id)) ?? []).flat();

/**
 * The id comes last, so that a stored field called `id` can't replace the record's own.
 */
const plainRecord = ({ id, fields }: ShopRecord) => ({ ...fields, id });

/**
 * Turns the stored ids into whole records at read time, so a renamed category shows its new name
 * on each product that lists it. `is_active` stands before the spread: a product without the field
 * counts as active, while a stored false still wins.
 */
export function productRecord({ db }: Call, record: ShopRecord): ProductModel {
  // The three id lists are taken out of the rest. Otherwise `category_ids` would go out raw beside
  // the `categories` built from it.
  const { category_ids, utilities, price_adjustments, ...fields } = record.fields;
  // The shop is cut down to three fields, as it is repeated in each product of a list.
  const { id, name, business_areas } = publicShop(requireShop(db, record.shop_id));
  return {
    is_active: true,
    ...fields,
    id: record.id,
    categories: named(db, 'product_category', category_ids).map(plainRecord),
    utilities: named(db, 'utility', utilities).map(plainRecord),
    price_adjustments: named(db, 'price_adjustment', price_adjustments).map(plainRecord),
    business: { id, name, business_areas },
  };
}

const productsOf = (call: Call, shopId: string) =>
  recordsOf(call.db, 'product', shopId).map(record => productRecord(call, record));

function list(body: Body, call: Call): ProductsAnswer {
  const keyword = optionalText(body.keyword);
  const { limit, offset } = page(body);
  // Each product of the shop is built in full before the filter and the page cut, so the cost
  // grows with the shop's products and not with the page size.
  const products = productsOf(call, requireStaff(call, body.business_id).id);
  const found = products.filter(({ name }) => includeText(optionalText(name), keyword));
  return { products: found.slice(offset, offset + limit) };
}

/** The lowest number that no product of the shop is called by. */
function generateCode(body: Body, call: Call): string {
  const shopId = requireStaff(call, body.business_id, RoleType.ADMIN).id;
  // Names and codes both block a number. With the names "1" and "2" and the code "4", the answer
  // is "3". The comparison is between exact strings, so a product called "01" doesn't take "1".
  const taken = new Set(recordsOf(call.db, 'product', shopId).flatMap(({ fields }) => [fields.name, fields.code]));
  let next = 1;
  while (taken.has(String(next))) next += 1;
  return String(next);
}

/**
 * The number of copies is cut to a whole number and held between 1 and 100: a missing quantity
 * gives 1, 0 gives 1, 2.9 gives 2 and 500 gives 100.
 */
function duplicate(body: Body, call: Call): ProductModel[] {
  const { shop_id, fields } = requireOwnRecord(call, 'product', body.product_id);
  const copies = Math.min(Math.max(Math.trunc(optionalNumber(body.quantity) ?? 1), 1), 100);
  // The printed codes lead to the first one.
  const { dynamic_links: _links, ...copied } = fields;
  return Array.from({ length: copies }, () => {
    // Asked anew for each copy, after the one before has been stored, because the search reads the
    // stored products. If "1" and "3" are taken, two copies become "2" and "4". Picking the names
    // up front would give both the same one. Each call also repeats the ADMIN check for the shop.
    const name = generateCode({ business_id: shop_id }, call);
    return productRecord(call, addRecord(call.db, 'product', shop_id, { ...copied, name }));
  });
}

const ownProductRoutes: Routes = {
  'owner/product/list': forMembers(list),
  'owner/product/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    // Called only for its refusal; the result is dropped. `readFields` also serves updates, where
    // the name may be absent, so a new product's name has to be demanded here.
    text(body.name, 120);
    return productRecord(call, addRecord(call.db, 'product', shop.id, readFields(body, productReaders)));
  }),
  'owner/product/update': forMembers((body, call) => {
    // `product_id` says which record to change and is no field of it, hence the extra argument.
    const fields = readFields(body, productReaders, 'product_id');
    return productRecord(call, changeRecord(call.db, requireOwnRecord(call, 'product', body.product_id), fields));
  }),
  'owner/product/duplicate': forMembers(duplicate),
  'owner/product/delete': forMembers((body, call) => {
    // Events that list the product aren't touched. They keep its id, and `named` skips it when
    // they are next read.
    const record = requireOwnRecord(call, 'product', body.product_id);
    removeRecord(call.db, record);
    return { id: record.id };
  }),
  'owner/product/generate-code': forMembers(generateCode),
  'owner/product/category/list': forMembers((body, call) => ({
    product_categories: recordsOf(call.db, 'product_category', requireStaff(call, body.business_id).id).map(
      plainRecord,
    ),
  })),
  'owner/product/price-adjustment/list': forMembers((body, call) => ({
    price_adjustment_rules: recordsOf(call.db, 'price_adjustment', requireStaff(call, body.business_id).id).map(
      plainRecord,
    ),
  })),
  'owner/utility/list': forMembers((body, call) => ({
    utilities: recordsOf(call.db, 'utility', requireStaff(call, body.business_id).id).map(plainRecord),
  })),
  'owner/utility/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    // Put together by hand instead of through readers, so anything else in the body is ignored and
    // a caller can't mark a utility as a default one.
    const fields = { name: text(body.name, 100), type: text(body.type), is_default: false };
    return plainRecord(addRecord(call.db, 'utility', shop.id, fields));
  }),
};

const eventReaders: Readers = {
  name: value => text(value, 254),
  product_ids: idList,
};

const eventRecord = ({ id, fields }: ShopRecord): BusinessEventModel => ({ ...fields, id });

/**
 * Finds the event and then its products, without any check of the caller's role. Owner routes must
 * therefore call `requireOwnRecord` first, as both of them do.
 */
const eventProducts = (call: Call, id: unknown) =>
  named(call.db, 'product', requireRecord(call.db, 'event', id).fields.product_ids);

const eventRoutes: Routes = {
  'owner/event/list': forMembers((body, call): EventsAnswer => {
    const { limit, offset } = page(body);
    // Reversed before the cut, so the first page holds the end of what `recordsOf` returns.
    // `toReversed` makes a new array and leaves the old one as it is.
    const events = recordsOf(call.db, 'event', requireStaff(call, body.business_id).id).toReversed();
    return { events: events.slice(offset, offset + limit).map(eventRecord) };
  }),
  'owner/event/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    // As with products, this only demands a name for a new event; the value that is stored comes
    // from `readFields`.
    text(body.name, 254);
    return eventRecord(addRecord(call.db, 'event', shop.id, readFields(body, eventReaders)));
  }),
  'owner/event/update': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'event', body.event_id);
    return eventRecord(changeRecord(call.db, record, readFields(body, eventReaders, 'event_id')));
  }),
  'owner/event/detail': forMembers((body, call) => {
    // Looking at an event is open to STAFF, so the role is named here; update and delete leave it
    // to the default of `requireOwnRecord`.
    const record = requireOwnRecord(call, 'event', body.event_id, RoleType.STAFF);
    return {
      ...eventRecord(record),
      products: eventProducts(call, record.id).map(entry => productRecord(call, entry)),
    };
  }),
  'owner/event/delete': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'event', body.event_id);
    removeRecord(call.db, record);
    return { id: record.id };
  }),
  'owner/product/event-product-ids': forMembers((body, call) => {
    const { limit, offset } = page(body);
    const record = requireOwnRecord(call, 'event', body.event_id, RoleType.STAFF);
    const products = eventProducts(call, record.id).slice(offset, offset + limit);
    return { product_ids: products.map(({ id }) => id) };
  }),
  'client/event/detail': forVisitors((body, call) => eventRecord(requireRecord(call.db, 'event', body.event_id))),
  'client/product/event-product-list': forVisitors((body, call): ProductsAnswer => {
    const { limit, offset } = page(body);
    // Inactive products are removed before the page is cut, so they leave no gaps: of five
    // products with one inactive, a limit of 4 still returns four. A product without the field
    // counts as active, as in `productRecord`.
    const products = eventProducts(call, body.event_id).filter(({ fields }) => fields.is_active !== false);
    return { products: products.slice(offset, offset + limit).map(record => productRecord(call, record)) };
  }),
};

const announcementReaders: Readers = { title: value => text(value, 254) };

const announcementRoutes: Routes = {
  'owner/announcement/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    const record = addRecord(call.db, 'announcement', shop.id, readFields(body, announcementReaders));
    // The creation time belongs to the record and not to its fields, so `plainRecord` leaves it
    // out and it is added here.
    return { ...plainRecord(record), created_at: serverTime(record.created_at) };
  }),
  'owner/announcement/update': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'announcement', body.announcement_id);
    return plainRecord(changeRecord(call.db, record, readFields(body, announcementReaders, 'announcement_id')));
  }),
  'client/announcement/detail': forVisitors((body, call) =>
    plainRecord(requireRecord(call.db, 'announcement', body.announcement_id)),
  ),
};

/** Places in which a shop can be advertised, and what it would advertise there. This back-end has none. */
const advertisingRoutes: Routes = {
  'owner/advertise/category/list': forMembers(() => ({ categories: [] })),
  'owner/advertise/product/list': forMembers(() => ({ products: [] })),
};

/**
 * The paths in the four tables are all different. Should two ever match, the later spread would
 * silently replace the earlier route.
 */
export const productRoutes: Routes = {
  ...ownProductRoutes,
  ...eventRoutes,
  ...announcementRoutes,
  ...advertisingRoutes,
};

/**
 * For code that needs a product on offer: one that is switched off is refused as a bad request,
 * even though its record exists. Only a stored false counts as off; a missing field passes.
 */
export const requireProduct = (db: Database, id: unknown): ShopRecord => {
  const product = requireRecord(db, 'product', id);
  if (product.fields.is_active === false) throw badRequest();
  return product;
};
