/*
 * Serves a shop's discount vouchers from both sides: staff create, change and delete them, while
 * customers look them up, save them and list what they saved. A voucher is a shop record of the
 * kind 'voucher', and voucherRecord turns it into an answer, working out its status from the clock
 * at each read. forCustomer adds the shop and whether the caller saved it. Saving writes a row to
 * saved_vouchers; the saved lists start from those rows and look the vouchers up again, so a
 * shop's later edits show in them.
 */
import type { VoucherModel, VouchersAnswer } from '@/core/network/answers/vouchers';
import { RoleType } from '@/features/shops/business/constants/roles';
import { StatusVoucher, VoucherEnumField } from '@/features/shops/business/constants/vouchers';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import { listOf, optionalText, page, text, type Body } from '../../kernel/reading';
import { badRequest, notFound } from '../../kernel/refusal';
import { takeShopPoints } from './points';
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
  type Readers,
  type ShopRecord,
} from './store';

const readers: Readers = {
  name: value => text(value, 254),
  // Stored in capitals because requireFreeCode and byCode put what they are given in capitals and
  // then compare exactly. Without this, a voucher entered as "summer" would not be found by
  // "SUMMER".
  discount_code: value => text(value, 40).toUpperCase(),
  discount_amount: amount,
  discount_percent: amount,
  maximum_discount_amount: amount,
  minimum_order_value: amount,
  /** What saving it costs the customer, in points of the shop. */
  point: amount,
};

/**
 * Anything but a string that parses as a date gives `otherwise`. Callers pass 0 for a missing
 * start and Infinity for a missing end, so a voucher without dates counts as active.
 */
const momentOf = (value: unknown, otherwise: number) => {
  const at = typeof value === 'string' && value ? Date.parse(value) : NaN;
  return Number.isNaN(at) ? otherwise : at;
};

/**
 * The start belongs to the voucher's time and the end doesn't: with 10:00 to 12:00 it is pending
 * at 9:59, active at 10:00 and expired at 12:00. The start is tested first, so a voucher that
 * hasn't begun is pending whatever its end.
 */
function statusOf({ start_time, end_time }: Body): StatusVoucher {
  const now = Date.now();
  if (momentOf(start_time, 0) > now) return StatusVoucher.pending;
  return momentOf(end_time, Infinity) > now ? StatusVoucher.active : StatusVoucher.expired;
}

/**
 * The order of the keys matters: used_percent and currency are defaults that the stored fields may
 * replace, while id, products, the count and the status come after the fields and win over them.
 */
function voucherRecord({ db }: Call, { id, shop_id, fields }: ShopRecord): VoucherModel {
  // An entry may be an object with an id or the bare id: { id: 'p1' } and 'p1' both lead to
  // product p1. Products that aren't found drop out, so number_of_product counts just those in the
  // answer.
  const products = listOf(fields.products ?? fields.product_ids, entry =>
    findRecord(db, 'product', String((entry as Body | null)?.id ?? entry)),
  ).flatMap(product => (product ? [{ ...product.fields, id: product.id }] : []));
  const isPercentage = fields.discount_type === VoucherEnumField.DISCOUNT_TYPE_PRESENT;
  return {
    used_percent: 0,
    currency: publicShop(requireShop(db, shop_id)).currency,
    ...fields,
    id,
    products,
    number_of_product: products.length,
    status: statusOf(fields),
    // The app shows an amount, where there is one, before the percentage.
    ...(isPercentage && { discount_amount: 0 }),
  };
}

const isSaved = ({ db, me }: Call, id: string) =>
  Boolean(db.one('SELECT 1 FROM saved_vouchers WHERE voucher_id = ? AND person_id = ?', id, me));

const forCustomer = (call: Call, record: ShopRecord): VoucherModel => ({
  ...voucherRecord(call, record),
  is_saved: isSaved(call, record.id),
  business: publicShop(requireShop(call.db, record.shop_id)),
});

/**
 * The status is computed and not a column, so the filter runs in memory and the page is cut
 * afterwards. Cutting first would give short or empty pages.
 */
function list(body: Body, call: Call): VouchersAnswer {
  const { limit, offset } = page(body);
  const status = text(body.status);
  const vouchers = recordsOf(call.db, 'voucher', requireStaff(call, body.business_id).id)
    .toReversed()
    .map(record => voucherRecord(call, record))
    .filter(voucher => voucher.status === status);
  return { vouchers: vouchers.slice(offset, offset + limit) };
}

/** A code leads to one voucher of the shop. */
function requireFreeCode({ db }: Call, shopId: string, value: unknown, ownId?: string): void {
  const code = text(value, 40).toUpperCase();
  // On an update `ownId` leaves the voucher itself out, so that it can keep its code. On creation
  // it is undefined and all vouchers of the shop are compared.
  const taken = recordsOf(db, 'voucher', shopId).some(
    ({ id, fields }) => id !== ownId && fields.discount_code === code,
  );
  if (taken) throw badRequest();
}

/**
 * I, O, 0 and 1 are left out because they are easily mixed up when read or typed. That leaves 24
 * letters and 8 digits, 32 characters.
 */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

/**
 * Just a proposal: nothing is stored or compared here, and requireFreeCode tests the code once a
 * voucher is created or updated with it. Eight places of 32 characters give about 1.1 trillion
 * codes.
 */
const newCode = () => Array.from({ length: 8 }, () => LETTERS[Math.floor(Math.random() * LETTERS.length)]).join('');

/** A voucher may cost points, which are taken once. */
function save(body: Body, call: Call) {
  const { id, shop_id, fields } = requireRecord(call.db, 'voucher', body.voucher_id);
  // Saving again changes nothing and costs nothing, even when the voucher has expired since; the
  // answer is the same as the first time.
  if (!isSaved(call, id)) {
    // A pending voucher can be saved before it starts; just an expired one is refused.
    if (statusOf(fields) === StatusVoucher.expired) throw badRequest();
    // The points are taken before the row is written, so if taking them throws, the voucher isn't
    // saved. A voucher without `point` gives NaN, which isn't above 0, and is free.
    if (Number(fields.point) > 0) takeShopPoints(call.db, shop_id, call.me, Number(fields.point), 'SAVE_VOUCHER');
    call.db.put('saved_vouchers', { voucher_id: id, person_id: call.me, saved_at: Date.now() });
  }
  return { voucher_id: id };
}

/**
 * Most recently saved first. The table has no foreign key on voucher_id, so a row can outlast its
 * voucher; such rows are skipped.
 */
const savedBy = (call: Call): VoucherModel[] =>
  call.db
    .all<{ voucher_id: string }>(
      'SELECT voucher_id FROM saved_vouchers WHERE person_id = ? ORDER BY saved_at DESC',
      call.me,
    )
    .flatMap(({ voucher_id }) => findRecord(call.db, 'voucher', voucher_id) ?? [])
    .map(record => forCustomer(call, record));

const SOON = 24 * 3_600_000;

/** Those that run out within a day are counted apart. */
function listSaved(body: Body, call: Call) {
  const { limit, offset } = page(body);
  // Just a literal true turns the filter on. A voucher without an end counts as Infinity and never
  // passes it. `total` is taken after the filter but before the page is cut.
  const vouchers = savedBy(call).filter(
    ({ end_time }) => body.under_expired !== true || momentOf(end_time, Infinity) < Date.now() + SOON,
  );
  return { vouchers: vouchers.slice(offset, offset + limit), total: vouchers.length };
}

function byCode(body: Body, call: Call): VoucherModel {
  const product = body.product_id ? requireRecord(call.db, 'product', body.product_id) : undefined;
  // The shop of the product decides, and business_id is read just when no product is given.
  const shop = product?.shop_id ?? requireShop(call.db, body.business_id).id;
  const code = text(body.code, 40).toUpperCase();
  const found = recordsOf(call.db, 'voucher', shop).find(({ fields }) => fields.discount_code === code);
  // An unknown code, a pending voucher and an expired one get the same answer, so the caller can't
  // tell them apart.
  if (!found || statusOf(found.fields) !== StatusVoucher.active) throw notFound();
  return forCustomer(call, found);
}

/** Those that customers can have now. */
export const vouchersOn = (call: Call, shopId: string): VoucherModel[] =>
  recordsOf(call.db, 'voucher', shopId)
    .map(record => forCustomer(call, record))
    .filter(({ status }) => status === StatusVoucher.active);

export const voucherRoutes: Routes = {
  'owner/voucher/list': forMembers(list),
  'owner/voucher/create': forMembers((body, call) => {
    const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
    requireFreeCode(call, shop.id, body.discount_code);
    return voucherRecord(call, addRecord(call.db, 'voucher', shop.id, readFields(body, readers, 'status')));
  }),
  'owner/voucher/update': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'voucher', body.voucher_id);
    // The code is tested just when the body brings one; an update of other fields leaves it alone.
    if (body.discount_code !== undefined) requireFreeCode(call, record.shop_id, body.discount_code, record.id);
    return voucherRecord(call, changeRecord(call.db, record, readFields(body, readers, 'voucher_id', 'status')));
  }),
  'owner/voucher/detail': forMembers((body, call) =>
    voucherRecord(call, requireOwnRecord(call, 'voucher', body.voucher_id, RoleType.STAFF)),
  ),
  'owner/voucher/delete': forMembers((body, call) => {
    const record = requireOwnRecord(call, 'voucher', body.voucher_id);
    removeRecord(call.db, record);
    return { id: record.id };
  }),
  'owner/voucher/generate-code': forMembers(newCode),

  'client/voucher/detail': forVisitors((body, call) =>
    forCustomer(call, requireRecord(call.db, 'voucher', body.voucher_id)),
  ),
  'client/voucher/get-by-code': forVisitors(byCode),
  'client/voucher/list': forMembers((body, call): VouchersAnswer => {
    const { limit, offset } = page(body);
    // Without a shop the saved vouchers of all shops are listed, whatever their status, unlike the
    // list for an order below.
    const wanted = optionalText(body.business_id);
    const vouchers = savedBy(call).filter(({ business }) => !wanted || business?.id === wanted);
    return { vouchers: vouchers.slice(offset, offset + limit) };
  }),
  'client/voucher/order-voucher-list': forMembers((body, call): VouchersAnswer => {
    const { limit, offset } = page(body);
    const shop = requireShop(call.db, body.business_id);
    const vouchers = savedBy(call).filter(
      ({ business, status }) => business?.id === shop.id && status === StatusVoucher.active,
    );
    return { vouchers: vouchers.slice(offset, offset + limit) };
  }),
};

/** Under the profile service. */
export const savedVoucherRoutes: Routes = {
  'favorite/voucher/save': forMembers(save),
  'favorite/saved-voucher/list': forMembers(listSaved),
};

/**
 * The primary key allows one row for a person and a voucher, which is why save looks with isSaved
 * before it writes.
 */
export const voucherTables = `
CREATE TABLE IF NOT EXISTS saved_vouchers (
  voucher_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  saved_at INTEGER NOT NULL,
  PRIMARY KEY (voucher_id, person_id)
);
`;
