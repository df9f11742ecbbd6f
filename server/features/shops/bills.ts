/*
 * Lets a shop's staff refund, reward and count its orders; a bill here is an order row under
 * another name. Routes that act on a single order load it first and then check the caller's role
 * in the shop named by that row, so the shop is never taken from the request. A refund starts from
 * PAID or PENDING_CANCEL and goes to PAYMENT_CANCELLING, and recalling it leads back to PAID.
 */
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { optionalNumber, type Body } from '../../kernel/reading';
import { badRequest } from '../../kernel/refusal';
import { ordersOfShop, requireOrder, setOrder, type OrderRow } from './orders';
import { giveShopPoints } from './points';
import { tick } from './stamps';
import { requireStaff } from './store';

/** An order, as the shop accounts for it. */
function requireBill(call: Call, body: Body, lowest = RoleType.STAFF): OrderRow {
  const row = requireOrder(call, body.bill_id ?? body.order_id);
  requireStaff(call, row.shop_id, lowest);
  return row;
}

/** The share of a bill that comes back as points. */
const POINTS_SHARE = 0.01;

function statistic(body: Body, call: Call) {
  const bills = ordersOfShop(body, call);
  // `total` counts every bill, `total_amount` only the paid ones, with a missing amount as 0. Paid
  // 100, paid without an amount and unpaid 50 give a total of 3 and an amount of 100.
  const paid = bills.filter(({ status }) => status === 'PAID');
  return { bills, total: bills.length, total_amount: paid.reduce((sum, { amount }) => sum + (amount ?? 0), 0) };
}

export const billRoutes: Routes = {
  'bill/refund': forMembers((body, call) => {
    const row = requireBill(call, body, RoleType.ADMIN);
    if (row.status !== 'PAID' && row.status !== 'PENDING_CANCEL') throw badRequest('order_closed');
    return setOrder(call, row, 'PAYMENT_CANCELLING', 'BUSINESS_CANCEL');
  }),
  'bill/cancel-refund': forMembers((body, call) => {
    const row = requireBill(call, body, RoleType.ADMIN);
    if (row.status !== 'PAYMENT_CANCELLING') throw badRequest('order_closed');
    return setOrder(call, row, 'PAID', 'RECALL_CANCEL');
  }),
  // Points and a stamp for the customer, once for each bill.
  'bill/reward': forMembers((body, call) => {
    const row = requireBill(call, body);
    // Points that are sent win, even 0; otherwise it is the share of the amount, cut to a whole
    // number: 12550 gives 125.5 and so 125.
    const points = Math.trunc(optionalNumber(body.points) ?? row.amount * POINTS_SHARE);
    if (points < 0) throw badRequest();
    giveShopPoints(call.db, row.shop_id, row.person_id, points, `bill ${row.id}`);
    tick(call, row.shop_id, row.person_id);
    return { bill_id: row.id, points };
  }),
  'bill/statistic/by-time': forMembers(statistic),
  'order/statistic/point': forMembers(statistic),
  'order/get-list': forMembers((body, call) => ({ orders: ordersOfShop(body, call) })),
  'owner/order/statistic/reward': forMembers(statistic),
  'owner/order/statistic/by-product': forMembers(statistic),
  'owner/order/product/list': forMembers((body, call) => ({ orders: ordersOfShop(body, call) })),
};
