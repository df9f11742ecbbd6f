import { forMembers, forVisitors, type Routes } from '../../kernel/calls';
import type { Feature } from '../../kernel/feature';
import { arbitraryAnswer } from '../../kernel/plain';
import { billRoutes } from './bills';
import { bookingListRoutes, bookingRoutes, bookingTables, customerRoutes } from './bookings';
import { customerShopRoutes, favouriteRoutes, favouriteTables } from './forCustomers';
import { menuRoutes, menuTables } from './menus';
import { mapRoutes } from './onMap';
import { orderRoutes, orderTables } from './orders';
import { ownPointRoutes, pointRoutes, pointTables } from './points';
import { productRoutes } from './products';
import { profileRoutes } from './profiles';
import { reviewRoutes, reviewTables } from './reviews';
import { staffRoutes } from './staff';
import { ownStampRoutes, stampRoutes, stampTables } from './stamps';
import { requireStaff, shopTables } from './store';
import { tabletPinRoutes, tabletPinTables } from './tabletPin';
import { ticketRoutes } from './tickets';
import { tableTimeRoutes, timeRoutes } from './times';
import { savedVoucherRoutes, voucherRoutes, voucherTables } from './vouchers';

const qrRoutes: Routes = {
  'owner/qr/templates': forVisitors(() => ({ templates: [{ id: 'plain', name: 'Plain' }] })),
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
