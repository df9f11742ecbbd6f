/*
 * Creates shops, changes them and builds two views of them: a public one, and a fuller one for
 * those who work there. A shop is split between columns of `shops` and a JSON object in `fields`.
 * `changeShop` writes both in one update and returns the merged row, from which answers are built
 * without reading it again. Routes that change an existing shop check the caller's role first.
 * Deletion only sets a state, so whatever refers to the shop can still show it.
 */
import { randomUUID } from 'node:crypto';
import type { BusinessModel, BusinessSettings, MyBusinessesAnswer } from '@/core/network/answers/business';
import { BusinessStatus } from '@/features/shops/business/constants/businessStatus';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { asJson, fromJson, type Database } from '../../kernel/database';
import { flag, listOf, optionalText, page, place, recordOr, text, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import {
  amount,
  readFields,
  recordsOf,
  requireStaff,
  roleIn,
  webLink,
  type Readers,
  type RecordKind,
  type ShopRow,
} from './store';

/** What the owner enters and this back-end works with. All else is stored as it comes. */
const readers: Readers = {
  number_of_products: amount,
  dynamic_link: webLink,
  queue_link: webLink,
  benefit_link: webLink,
};

/** These lie in columns, or are the server's to say. */
const APART = [
  'name',
  'avatar',
  'business_areas',
  'address',
  'state',
  'is_active',
  'role',
  'remaining_duration',
  'expired_at',
  'qr_remaining_duration',
  'qr_expired_date',
];

/**
 * `changeSettings` returns these whenever the shop has them, even if the request named only one.
 * Other stored fields come back only when the request named them.
 */
const SETTINGS = new Set([
  'allow_queue',
  'last_order_time',
  'require_anonymous_user_info',
  'auto_complete_kitchen_setting',
  'auto_finish_kiosk_setting',
  'notification_settings',
  'payment_setting',
]);

/** The days that a new shop stands in the listing. */
const LISTED_FOR = 30;

/**
 * A record without `is_active` counts as active. `ownShop` uses this to say whether working times
 * or products still have to be entered.
 */
const hasActive = (call: Call, kind: RecordKind, shopId: string) =>
  recordsOf(call.db, kind, shopId).some(({ fields }) => fields.is_active !== false);

/** What everybody may see of a shop. */
export const publicShop = ({ id, name, avatar, areas, address, state, is_active, fields }: ShopRow): BusinessModel => {
  // Only these five are taken out of the JSON, by name. Whatever else is stored there, such as the
  // voucher settings, stays out of the public view unless it is added here.
  const { phone, images, dynamic_link, currency, franchise_brand_setting } = fromJson<BusinessModel>(fields, { id });
  return {
    id,
    name,
    avatar,
    state,
    is_active: is_active === 1,
    business_areas: fromJson<string[]>(areas, []),
    address: fromJson(address, {}),
    phone,
    images,
    dynamic_link,
    currency: currency ?? 'KRW',
    franchise_brand_setting: franchise_brand_setting ?? {},
  };
};

/** For bookings, orders and reviews: they outlive their shop, and then say that it is deleted. */
export const shopInPast = (db: Database, id: string): BusinessModel =>
  publicShop(db.one<ShopRow>('SELECT * FROM shops WHERE id = ?', id)!);

/** What those who work there see. */
export const ownShop = (call: Call, row: ShopRow): BusinessModel => ({
  allow_queue: false,
  remaining_duration: LISTED_FOR,
  qr_remaining_duration: LISTED_FOR,
  ...fromJson<Body>(row.fields, {}),
  ...publicShop(row),
  role: roleIn(call, row.id),
  need_create_working_time: !hasActive(call, 'working_time', row.id),
  need_create_product: !hasActive(call, 'product', row.id),
});

/** The columns that a request changes; whatever it doesn't name stays. */
function readColumns(body: Body): Partial<ShopRow> {
  // Starts empty, so the update touches only columns that the body names. The tests are for
  // undefined: a null counts as named and goes on to the reader.
  const change: Partial<ShopRow> = {};
  if (body.name !== undefined) change.name = text(body.name, 254);
  if (body.avatar !== undefined) change.avatar = optionalText(body.avatar, 2000) ?? '';
  if (body.business_areas !== undefined) change.areas = asJson(listOf(body.business_areas, area => text(area)));
  if (body.address !== undefined) {
    const address = recordOr(body.address, {}, 10_000);
    // The address and its coordinates change together. If the new address has no usable position,
    // both columns become null, so the shop can't keep the position of its old address.
    const at = place(address.latitude, address.longitude);
    Object.assign(change, {
      address: asJson(address),
      latitude: at?.latitude ?? null,
      longitude: at?.longitude ?? null,
    });
  }
  // Kept as 1 or 0, and `publicShop` compares with 1 to get a boolean back.
  if (body.is_active !== undefined) change.is_active = flag(body.is_active) ? 1 : 0;
  return change;
}

/**
 * Lays the new fields over the stored ones, one level deep: a field that the body leaves out
 * stays, and one that it names is replaced whole, even if it is an object. The names in APART are
 * kept out of the JSON, so a value such as the name has one home, its column.
 */
export function changeShop(call: Call, row: ShopRow, body: Body): ShopRow {
  const fields = { ...fromJson<Body>(row.fields, {}), ...readFields(body, readers, ...APART) };
  const change = { ...readColumns(body), fields: asJson(fields) };
  call.db.update('shops', change, 'id = ?', row.id);
  return { ...row, ...change };
}

/**
 * `text` refuses a bad name while the row is being built, before anything is written. The row has
 * to exist before `changeShop` runs, since that only updates; it then adds the rest of the body.
 */
function create(body: Body, call: Call): BusinessModel {
  const row: ShopRow = {
    id: randomUUID(),
    name: text(body.name, 254),
    avatar: '',
    areas: '[]',
    address: '{}',
    latitude: null,
    longitude: null,
    stars: 0,
    state: BusinessStatus.DRAFT,
    is_active: 1,
    fields: '{}',
  };
  call.db.put('shops', { ...row });
  // Has to come before `ownShop`, which looks up the caller's role, and without it the new owner
  // would fail later role checks.
  call.db.put('shop_staff', { shop_id: row.id, person_id: call.me, role: RoleType.OWNER });
  return ownShop(call, changeShop(call, row, body));
}

function listOwn(body: Body, call: Call): MyBusinessesAnswer {
  const { limit, offset } = page(body);
  // A deleted shop keeps its staff rows, so the test of the state is what hides it from this list.
  const rows = call.db.all<ShopRow>(
    `SELECT shops.* FROM shop_staff JOIN shops ON shops.id = shop_id
      WHERE person_id = ? AND state <> 'deleted' ORDER BY shops.rowid LIMIT ? OFFSET ?`,
    call.me,
    limit,
    offset,
  );
  return { businesses: rows.map(row => ownShop(call, row)) };
}

/**
 * The way to change a state after creation, as `changeShop` takes none from a body. Deleting goes
 * through here too, and the row stays in the table.
 */
function setState(call: Call, row: ShopRow, state: BusinessStatus): ShopRow {
  call.db.update('shops', { state }, 'id = ?', row.id);
  return { ...row, state };
}

/** The settings as they now stand, since the app lays them over what it holds. */
function changeSettings(body: Body, call: Call): BusinessSettings {
  const row = changeShop(call, requireStaff(call, body.business_id, RoleType.ADMIN), body);
  const fields = fromJson<Body>(row.fields, {});
  // With `currency`, `allow_queue` and `last_order_time` stored, a request that changes `currency`
  // gets all three back, and one that changes `last_order_time` gets only the last two.
  const kept = Object.entries(fields).filter(([name]) => SETTINGS.has(name) || name in body);
  return { allow_queue: false, ...Object.fromEntries(kept) };
}

/**
 * Wraps a change in a role check and hands it the row that the check returned. ADMIN is the lowest
 * role unless another is given; deletion asks for OWNER.
 */
const forAdmins =
  (change: (call: Call, row: ShopRow, body: Body) => unknown, lowest = RoleType.ADMIN) =>
  (body: Body, call: Call) =>
    change(call, requireStaff(call, body.business_id, lowest), body);

export const profileRoutes: Routes = {
  'owner/profile/create': forMembers(create),
  'owner/profile/list': forMembers(listOwn),
  'owner/profile/detail': forMembers((body, call) => ownShop(call, requireStaff(call, body.business_id))),
  'owner/profile/update': forMembers(forAdmins((call, row, body) => ownShop(call, changeShop(call, row, body)))),
  // Nobody inspects shops here: whoever asks is listed at once.
  'owner/profile/request-validate': forMembers(
    forAdmins((call, row) => ownShop(call, setState(call, row, BusinessStatus.VALIDATED))),
  ),
  'owner/profile/refuse-reasons': forMembers(forAdmins(() => ({ reasons: [] }))),
  'owner/profile/delete': forMembers(
    forAdmins((call, row) => ({ id: setState(call, row, BusinessStatus.DELETED).id }), RoleType.OWNER),
  ),
  'owner/profile/send-delete-feedback': forMembers(body => {
    // The reason is only checked for its form and then dropped, and the id goes back as it was
    // sent.
    optionalText(body.delete_reason, 2000);
    return { id: text(body.business_id) };
  }),

  'owner/setting/update-settings': forMembers(changeSettings),
  'owner/setting/update-voucher-settings': forMembers(
    forAdmins((call, row, body) => {
      const { voucher_settings: before } = fromJson<{ voucher_settings?: object }>(row.fields, {});
      // Merged here because `changeShop` would replace the whole object. With `{ a: 1, b: 2 }`
      // stored, a request for `{ b: 3 }` keeps `a`.
      const voucher_settings = { ...before, ...readFields(body) };
      changeShop(call, row, { voucher_settings });
      return voucher_settings;
    }),
  ),
  'owner/benefit/settings': forMembers(
    forAdmins((call, row, body) => ownShop(call, changeShop(call, row, { benefit_link: body.benefit_link ?? null }))),
  ),

  'owner/qr/link-business': forMembers(
    forAdmins((call, row, body) => {
      // Takes the first link that isn't null or undefined: the dynamic one, the QR one, or else an
      // address built from the server's own. What `webLink` turns into nothing is refused before
      // the shop is changed.
      const dynamic_link = webLink(body.dynamic_link ?? body.qr_link ?? `${call.url}/business/${row.id}`);
      if (!dynamic_link) throw badRequest();
      changeShop(call, row, { dynamic_link });
      return { dynamic_link };
    }),
  ),
};
