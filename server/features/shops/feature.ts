/*
 * Joins the parts of the shop feature into one: the SQL of all its tables, and its routes grouped
 * under the services that the app calls. Within a service the route maps are spread into one
 * object, so if two of them held the same name, the later one would silently win. The part under
 * `plain` treats some calls specially, for instance by giving each order a random `sent_as`, which
 * makes two equal orders differ. The only logic of its own is reading scanned codes.
 */
import type { ShopCode } from '@/core/network/answers/shopCodes';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import type { Feature } from '../../kernel/feature';
import { arbitraryAnswer } from '../../kernel/plain';
import { text, type Body } from '../../kernel/reading';
import { billRoutes } from './bills';
import { bookingListRoutes, bookingRoutes, bookingTables, customerRoutes } from './bookings';
import { customerShopRoutes, favouriteRoutes, favouriteTables } from './forCustomers';
import { menuItemRecord, menuRoutes, menuTables } from './menus';
import { mapRoutes } from './onMap';
import { orderRoutes, orderTables } from './orders';
import { ownPointRoutes, pointRoutes, pointTables } from './points';
import { productRoutes } from './products';
import { profileRoutes, publicShop } from './profiles';
import { reviewRoutes, reviewTables } from './reviews';
import { staffRoutes } from './staff';
import { ownStampRoutes, stampRoutes, stampTables } from './stamps';
import { findRecord, requireShop, requireStaff, shopTables } from './store';
import { tabletPinRoutes, tabletPinTables } from './tabletPin';
import { ticketRoutes } from './tickets';
import { tableTimeRoutes, timeRoutes } from './times';
import { savedVoucherRoutes, voucherRoutes, voucherTables } from './vouchers';

/** The code of a table, a menu item or a shop carries its id. */
function readShopCode(body: Body, { db }: Call): ShopCode {
  // The id does not say what it belongs to, so it is tried in turn as a product, as a menu item
  // and at last as a shop.
  const id = text(body.qr_id);
  const table = findRecord(db, 'product', id);
  if (table) {
    // A table's answer needs its shop as well, which is found through the record and not through
    // the code.
    const business = publicShop(requireShop(db, table.shop_id));
    return { type: 'TABLE', data: { id, business_id: table.shop_id, business } };
  }
  const item = findRecord(db, 'menu_item', id);
  // What is neither a product nor a menu item must be a shop, so an id that fits nothing ends in
  // `requireShop`.
  if (!item) return { type: 'BUSINESS', data: publicShop(requireShop(db, id)) };
  const business = publicShop(requireShop(db, item.shop_id));
  return { type: 'MENU_ITEM', data: { business, menu_item: menuItemRecord(db, item) } };
}

/**
 * The export produces no picture here: it checks that the caller works at the shop and confirms
 * that.
 */
const qrRoutes: Routes = {
  'owner/qr/templates': forVisitors(() => ({ templates: [{ id: 'plain', name: 'Plain' }] })),
  'owner/qr/detail': forMembers(readShopCode),
  'owner/qr/export': forMembers((body, call) => ({ is_exported: Boolean(requireStaff(call, body.business_id)) })),
};

/** Shops, what they sell, and those who buy there. */
export const shopsFeature: Feature = {
  tables: [
    shopTables,
    menuTables,
    voucherTables,
    stampTables,
    pointTables,
    bookingTables,
    reviewTables,
    orderTables,
    favouriteTables,
    tabletPinTables,
  ].join('\n'),
  routes: {
    social: mapRoutes,
    business: {
      ...profileRoutes,
      ...tabletPinRoutes,
      ...timeRoutes,
      ...staffRoutes,
      ...productRoutes,
      ...voucherRoutes,
      ...stampRoutes,
      ...menuRoutes,
      ...bookingRoutes,
      ...customerRoutes,
      ...reviewRoutes,
      ...pointRoutes,
      ...billRoutes,
      ...customerShopRoutes,
      ...qrRoutes,
    },
    order: { ...orderRoutes, ...bookingListRoutes, ...tableTimeRoutes, ...ticketRoutes },
    profile: { ...favouriteRoutes, ...savedVoucherRoutes, ...ownPointRoutes, ...ownStampRoutes },
  },
  plain: {
    calls: {
      'owner/setting/working-time/active': arbitraryAnswer,
      'owner/setting/break-time/active': arbitraryAnswer,
      'owner/product/delete': arbitraryAnswer,
      'owner/voucher/delete': arbitraryAnswer,
      'owner/stamp/delete': arbitraryAnswer,
      'owner/menu/item/delete': arbitraryAnswer,
      'owner/menu/category/delete': arbitraryAnswer,
      'owner/menu/option/delete': arbitraryAnswer,
      // A repeated order is a new one.
      'order/create': { request: body => ({ ...body, sent_as: crypto.randomUUID() }) },
    },
  },
};
