import { createHash, randomUUID } from 'node:crypto';
import type {
  GroupOrder,
  OrderCreatedAnswer,
  OrderLine,
  OrderPreviewAnswer,
  OrderRecord,
  OrdersAnswer,
} from '@/core/network/answers/orders';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import { asJson, fromJson } from '../../kernel/database';
import { isRecord, optionalText, page, text, type Body } from '../../kernel/reading';
import { badRequest, forbidden, notFound } from '../../kernel/refusal';
import { requirePin } from '../pin';
import { book, type BookingRow } from './bookings';
import { countOf, readLines, sumOf } from './orderLines';
import { shopInPast } from './profiles';
import { findRecord, requireOpenShop, requireShop, requireStaff, roleIn, staffOf } from './store';

interface GroupRow {
  id: string;
  shop_id: string;
  type: string;
  status: string;
  table_id: string | null;
  calling: string;
  person_id: string;
  created_at: number;
  updated_at: number;
}

export interface OrderRow {
  id: string;
  group_id: string;
  shop_id: string;
  person_id: string;
  type: string;
  status: string;
  amount: number;
  payment_method: string;
  lines: string;
  note: string;
  created_at: number;
}

const PAID = 'PAID';

/** The field of a request that holds the order, by its action. */
const dataFields: Record<string, string> = {
  TAKE_AWAY: 'take_away_data',
  SHIPPING: 'shipping_data',
  AT_STORE: 'at_store_data',
  BOOKING: 'booking_data',
  STAY: 'stay_data',
  ORDER: 'group_order_data',
  BILL: 'bill_data',
  CHECKIN: 'checkin_data',
  AT_COUNTER_BENEFIT: 'at_counter_benefit_data',
  BENEFIT: 'benefit_data',
  GOODS_MALL: 'goods_mall_data',
};

function readRequest(body: Body): { action: string; data: Body } {
  const action = text(body.action);
  const data = Object.hasOwn(dataFields, action) ? body[dataFields[action]!] : undefined;
  if (!isRecord(data)) throw badRequest();
  return { action, data };
}

const peopleIn = ({ db }: Call, groupId: string) =>
  db
    .all<{ person_id: string }>('SELECT person_id FROM group_order_people WHERE group_id = ?', groupId)
    .map(row => row.person_id);

function groupRecord({ db }: Call, row: GroupRow, isStaff: boolean): GroupOrder {
  const shop = shopInPast(db, row.shop_id);
  const table = row.table_id ? findRecord(db, 'product', row.table_id) : undefined;
  return {
    id: row.id,
    type: row.type,
    status: row.status,
    is_staff: isStaff,
    last_seen: 0,
    calling: row.calling,
    request_payment_method: 'pay_later',
    date_sort: serverTime(row.created_at),
    updated_at: serverTime(row.updated_at),
    currency: shop.currency,
    business: shop,
    table_data: table ? { id: table.id, name: String(table.fields.name ?? '') } : null,
  };
}

const requireGroupRow = (call: Call, id: unknown): GroupRow => {
  const row = call.db.one<GroupRow>('SELECT * FROM group_orders WHERE id = ?', text(id));
  if (!row) throw notFound();
  return row;
};

/** For its guests and for those who serve them. */
function requireGroup(call: Call, id: unknown): { row: GroupRow; isStaff: boolean } {
  const row = requireGroupRow(call, id);
  const isStaff = roleIn(call, row.shop_id) !== undefined;
  if (!isStaff && !peopleIn(call, row.id).includes(call.me)) throw forbidden();
  return { row, isStaff };
}

function orderRecord(call: Call, row: OrderRow): OrderRecord {
  const lines = fromJson<OrderLine[]>(row.lines, []);
  const shop = shopInPast(call.db, row.shop_id);
  return {
    id: row.id,
    group_order_id: row.group_id,
    type: row.type,
    status: row.status,
    created_at: serverTime(row.created_at),
    amount: row.amount,
    total_price: sumOf(lines),
    currency: shop.currency,
    can_cancel: ['WAITING_PAYMENT', 'NO_NEED_PAYMENT', PAID].includes(row.status),
    order_data: lines,
    payment_method: { type: row.payment_method },
    business: shop,
    creator: { id: row.person_id, action_from: 'app' },
    note: row.note,
  };
}

/** Everybody at the table hears of it, and the shop's staff. */
export function tellGroup(call: Call, groupId: string, action: string): void {
  const row = requireGroupRow(call, groupId);
  const staff = staffOf(call.db, row.shop_id);
  const guests = peopleIn(call, row.id).filter(id => !staff.includes(id));
  call.live.tell(staff, 'KioskGroupOrder', { group_order: groupRecord(call, row, true), action });
  call.live.tell(guests, 'KioskGroupOrder', { group_order: groupRecord(call, row, false), action });
}

function tellOrder(call: Call, row: OrderRow, action: string): void {
  const everybody = [...new Set([...staffOf(call.db, row.shop_id), ...peopleIn(call, row.group_id)])];
  call.live.tell(everybody, 'KioskOrderInGroup', { order: orderRecord(call, row), action });
}

function openGroup(call: Call, shopId: string, type: string, tableId?: string): GroupRow {
  const table_id = tableId ? (findRecord(call.db, 'product', tableId)?.id ?? null) : null;
  const running = table_id
    ? call.db.one<GroupRow>("SELECT * FROM group_orders WHERE table_id = ? AND status = 'IN_PROGRESS'", table_id)
    : undefined;
  const now = Date.now();
  const row: GroupRow = running ?? {
    id: randomUUID(),
    shop_id: shopId,
    type,
    status: 'IN_PROGRESS',
    table_id,
    calling: '',
    person_id: call.me,
    created_at: now,
    updated_at: now,
  };
  if (!running) call.db.put('group_orders', { ...row });
  // Whoever scans the code of a taken table sits down with the others.
  call.db.run('INSERT OR IGNORE INTO group_order_people (group_id, person_id) VALUES (?, ?)', row.id, call.me);
  return row;
}

/** The card payment of the app needs the person's PIN. */
function checkPayment(call: Call, data: Body, amount: number): string {
  const method = optionalText(data.payment_method) || optionalText(data.parent_payment_method) || 'AT_COUNTER';
  if ((optionalText(data.parent_payment_method) ?? method) === 'TOVIK_PAY' && amount > 0)
    requirePin(call, data.pincode);
  return method;
}

function addOrder(call: Call, group: GroupRow, data: Body, type = 'ORDER'): OrderRow | undefined {
  const lines = readLines(call.db, group.shop_id, data.order_data);
  if (lines.length === 0) return undefined;
  const amount = sumOf(lines);
  const payment_method = checkPayment(call, data, amount);
  const status = amount === 0 ? 'NO_NEED_PAYMENT' : payment_method === 'TOVIK_PAY' ? PAID : 'WAITING_PAYMENT';
  const row: OrderRow = {
    id: randomUUID(),
    group_id: group.id,
    shop_id: group.shop_id,
    person_id: call.me,
    type,
    status,
    amount,
    payment_method,
    lines: asJson(lines),
    note: optionalText(data.note, 2000) ?? '',
    created_at: Date.now(),
  };
  call.db.put('orders', { ...row });
  call.db.update('group_orders', { updated_at: row.created_at }, 'id = ?', group.id);
  tellOrder(call, row, 'NEW_ORDER');
  call.live.tell(staffOf(call.db, group.shop_id), 'HandleAutoPrintKitchen', {
    business_id: group.shop_id,
    order_ids: [row.id],
    group_order_ids: [],
  });
  return row;
}

/** Pays a whole visit, or one of its orders. */
function payBill(call: Call, data: Body): OrderCreatedAnswer {
  const one = data.order_id ? requireOrder(call, data.order_id) : undefined;
  const { row: group } = requireGroup(call, one?.group_id ?? data.group_order_id);
  const open = call.db
    .all<OrderRow>("SELECT * FROM orders WHERE group_id = ? AND status = 'WAITING_PAYMENT' ORDER BY rowid", group.id)
    .filter(({ id }) => !one || id === one.id);
  const payment_method = checkPayment(
    call,
    data,
    open.reduce((sum, { amount }) => sum + amount, 0),
  );
  for (const row of open) {
    call.db.update('orders', { status: PAID, payment_method }, 'id = ?', row.id);
    tellOrder(call, { ...row, status: PAID, payment_method }, 'UPDATE_ORDER');
  }
  const isSettled = !call.db.one("SELECT 1 FROM orders WHERE group_id = ? AND status = 'WAITING_PAYMENT'", group.id);
  const status = isSettled && !one ? 'DONE' : group.status;
  call.db.update('group_orders', { status, updated_at: Date.now() }, 'id = ?', group.id);
  tellGroup(call, group.id, 'UPDATE_GROUP');
  const paid = open[0] && { ...open[0], status: PAID, payment_method };
  return answerFor(call, group.id, paid);
}

const answerFor = (call: Call, groupId: string, order?: OrderRow): OrderCreatedAnswer => {
  const { row, isStaff } = requireGroup(call, groupId);
  return { group_order: groupRecord(call, row, isStaff), ...(order && { order: orderRecord(call, order) }) };
};

/** Which shop an order is for: its own, or that of the table or the booking. */
function shopOf(call: Call, data: Body): string {
  const table = data.table_id ? findRecord(call.db, 'product', text(data.table_id)) : undefined;
  return requireShop(call.db, table?.shop_id ?? data.business_id).id;
}

function place({ action, data }: { action: string; data: Body }, call: Call): OrderCreatedAnswer {
  if (action === 'BILL') return payBill(call, data);
  if (action === 'ORDER' || action === 'CHECKIN') {
    const { row } = requireGroup(call, data.group_order_id);
    if (row.status !== 'IN_PROGRESS') throw badRequest('order_closed');
    if (action === 'CHECKIN') call.db.update('group_orders', { type: 'STAY' }, 'id = ?', row.id);
    const order = addOrder(call, row, data);
    tellGroup(call, row.id, 'UPDATE_GROUP');
    return answerFor(call, row.id, order);
  }
  const shopId = shopOf(call, data);
  requireOpenShop(call, shopId);
  if (action === 'BOOKING') book(call, data);
  const booking = data.booking_id
    ? call.db.one<BookingRow>('SELECT * FROM bookings WHERE id = ? AND person_id = ?', text(data.booking_id), call.me)
    : undefined;
  if (booking) call.db.update('bookings', { state: 'completed' }, 'id = ?', booking.id);
  const group = openGroup(call, shopId, action, optionalText(data.table_id) ?? booking?.product_id);
  const order = addOrder(call, group, data);
  tellGroup(call, group.id, 'NEW_GROUP');
  return answerFor(call, group.id, order);
}

/** For this long, an equal order is taken for the same one, sent again because its answer was lost. */
const SAME_ORDER = 5000;

function create(body: Body, call: Call): OrderCreatedAnswer {
  const request = readRequest(body);
  const digest = createHash('sha256')
    .update(JSON.stringify([call.me, body]))
    .digest('hex');
  const known = call.db.one<{ answer: string; at: number }>('SELECT * FROM order_requests WHERE digest = ?', digest);
  if (known && Date.now() - known.at < SAME_ORDER) return fromJson<OrderCreatedAnswer>(known.answer, {});
  const answer = place(request, call);
  call.db.run('DELETE FROM order_requests WHERE at < ?', Date.now() - SAME_ORDER);
  call.db.put('order_requests', { digest, answer: asJson(answer), at: Date.now() }, 'digest');
  return answer;
}

function preview(body: Body, call: Call): OrderPreviewAnswer {
  const { action, data } = readRequest(body);
  const isBill = action === 'BILL' || action === 'CHECKIN' || action === 'ORDER';
  const shopId =
    isBill && data.group_order_id ? requireGroup(call, data.group_order_id).row.shop_id : shopOf(call, data);
  const lines = readLines(call.db, shopId, data.order_data);
  return {
    preview_data: {
      need_preview: false,
      total_dish: countOf(lines),
      total_price_for_benefit: sumOf(lines),
      order_data: lines,
    },
  };
}

export function requireOrder(call: Call, id: unknown): OrderRow {
  const row = call.db.one<OrderRow>('SELECT * FROM orders WHERE id = ?', text(id));
  if (!row) throw notFound();
  requireGroup(call, row.group_id);
  return row;
}

export function setOrder(call: Call, row: OrderRow, status: string, action: string): OrderRecord {
  call.db.update('orders', { status }, 'id = ?', row.id);
  tellOrder(call, { ...row, status }, action);
  return orderRecord(call, { ...row, status });
}

/** What has been paid for is given back only if the shop agrees. */
function cancel(body: Body, call: Call): OrderRecord {
  const row = requireOrder(call, body.order_id);
  optionalText(body.reason, 2000);
  if (row.status === PAID) return setOrder(call, row, 'PENDING_CANCEL', 'REQUEST_CANCEL');
  if (row.status !== 'WAITING_PAYMENT' && row.status !== 'NO_NEED_PAYMENT') throw badRequest('order_closed');
  return setOrder(call, row, 'CANCELLED', 'CANCELLED');
}

function callStaff(body: Body, call: Call): GroupOrder {
  const { row, isStaff } = requireGroup(call, body.group_order_id);
  const calling = isStaff ? 'CUSTOMER' : 'STAFF';
  call.db.update('group_orders', { calling, updated_at: Date.now() }, 'id = ?', row.id);
  tellGroup(call, row.id, 'UPDATE_GROUP');
  return groupRecord(call, { ...row, calling }, isStaff);
}

export const orderRoutes: Routes = {
  'order/preview': forMembers(preview),
  'order/create': forMembers(create),
  'order/cancel': forMembers(cancel),
  'group/call-staff': forMembers(callStaff),
  'group/detail': forMembers((body, call) => {
    const { row, isStaff } = requireGroup(call, body.group_order_id);
    return groupRecord(call, row, isStaff);
  }),
  'order/in-group': forMembers((body, call): OrdersAnswer => {
    const { limit, offset } = page(body);
    const rows = call.db.all<OrderRow>(
      'SELECT * FROM orders WHERE group_id = ? ORDER BY created_at DESC, rowid DESC LIMIT ? OFFSET ?',
      requireGroup(call, body.group_order_id).row.id,
      limit,
      offset,
    );
    return { orders: rows.map(row => orderRecord(call, row)) };
  }),
};

/** Every order of a shop, for its staff, newest first. */
export function ordersOfShop(body: Body, call: Call): OrderRecord[] {
  const { limit, offset } = page(body);
  return call.db
    .all<OrderRow>(
      'SELECT * FROM orders WHERE shop_id = ? ORDER BY created_at DESC, rowid DESC LIMIT ? OFFSET ?',
      requireStaff(call, body.business_id).id,
      limit,
      offset,
    )
    .map(row => orderRecord(call, row));
}

export const orderTables = `
CREATE TABLE IF NOT EXISTS group_orders (
  id TEXT PRIMARY KEY,
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  type TEXT NOT NULL,
  status TEXT NOT NULL,
  table_id TEXT,
  calling TEXT NOT NULL DEFAULT '',
  -- Who began it.
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  created_at INTEGER NOT NULL,
  updated_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS group_orders_by_shop ON group_orders (shop_id, created_at);

CREATE TABLE IF NOT EXISTS group_order_people (
  group_id TEXT NOT NULL REFERENCES group_orders (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  PRIMARY KEY (group_id, person_id)
);

CREATE TABLE IF NOT EXISTS orders (
  id TEXT PRIMARY KEY,
  group_id TEXT NOT NULL REFERENCES group_orders (id) ON DELETE CASCADE,
  shop_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  type TEXT NOT NULL,
  status TEXT NOT NULL,
  amount REAL NOT NULL,
  payment_method TEXT NOT NULL,
  lines TEXT NOT NULL,
  note TEXT NOT NULL DEFAULT '',
  created_at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS orders_by_group ON orders (group_id, created_at);
CREATE INDEX IF NOT EXISTS orders_by_shop ON orders (shop_id, created_at);

CREATE TABLE IF NOT EXISTS order_requests (
  digest TEXT PRIMARY KEY,
  answer TEXT NOT NULL,
  at INTEGER NOT NULL
);
`;
