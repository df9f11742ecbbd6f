/*
 * Takes bookings for a shop's products, moves them through their states and derives the shop's
 * customers from them. A booking is stored as a row whose columns serve the queries, while the
 * details that are only shown lie as JSON in `fields`. Routes load a row through a check of who
 * may see it, change it through one function that holds the rules for states, and answer with the
 * full record. The customer lists have no table of visitors: they are worked out from bookings and
 * group orders each time, and only the type an owner has set is stored.
 */
import { randomUUID } from 'node:crypto';
import type { CustomerModel, CustomersAnswer } from '@/core/network/answers/shopPeople';
import { MyCustomerType } from '@/features/shops/business/constants/customers';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import { asJson, fromJson, type Database } from '../../kernel/database';
import { number, optionalNumber, optionalText, page, text, type Body } from '../../kernel/reading';
import { badRequest, forbidden, notFound } from '../../kernel/refusal';
import { findPerson, peopleById, requirePerson, userRecord } from '../people';
import { giveShopPoints } from './points';
import { productRecord, requireProduct } from './products';
import { shopInPast } from './profiles';
import { amount, clockTime, day, findRecord, requireOpenShop, requireStaff, roleIn } from './store';

/** For how long a booking occupies a table. */
export const MINUTES_OF_A_BOOKING = 120;

/** As the app names the states. An accepted booking is a completed one. */
export const State = { WAITING: 'is_waiting_confirm', ACCEPTED: 'completed', CANCELED: 'canceled', BOOMED: 'boomed' };

export interface BookingRow {
  id: string;
  shop_id: string;
  product_id: string;
  person_id: string;
  /**
   * One of the values of `State`. It starts as waiting, and `setState` decides which changes are
   * allowed.
   */
  state: string;
  date: string;
  time: string;
  /** When it leaves the table free: "HH:mm", or a later day's date for a stay over night. */
  until: string;
  created_at: number;
  /**
   * JSON with the details of the request, such as guests and note, and later the reason for a
   * cancellation.
   */
  fields: string;
}

/**
 * Stops at the end of the day, so the result still sorts as text after the start: "18:30" and 120
 * minutes give "20:30", while "23:00" gives 1500 minutes, which are cut to 1440 and become
 * "24:00".
 */
function later(time: string, minutes: number): string {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  const at = Math.min(hour * 60 + minute + minutes, 24 * 60);
  return [Math.floor(at / 60), at % 60].map(part => String(part).padStart(2, '0')).join(':');
}

/** The times of a day at which a product is taken. */
export const bookedTimes = (db: Database, productId: string, date: string) =>
  db
    .all<BookingRow>(
      `SELECT * FROM bookings WHERE product_id = ? AND state IN ('${State.WAITING}', '${State.ACCEPTED}')
        AND (date = ? OR (date < ? AND until > ?))`,
      productId,
      date,
      date,
      date,
    )
    .map(row => ({
      start_time: row.date === date ? row.time : '00:00',
      end_time: row.until.length > 5 ? '24:00' : row.until,
    }));

function bookingRecord(call: Call, row: BookingRow) {
  // The stored details are spread first in the answer, so that the row's own columns win over a
  // detail of the same name.
  const fields = fromJson<Body>(row.fields, {});
  // Either can be missing: a product may have been removed since, as the booking holds no
  // reference to it. The answer then has null in its place.
  const [product, person] = [findRecord(call.db, 'product', row.product_id), findPerson(call.db, row.person_id)];
  // Together with the state and the caller this decides `can_review`: only the person who booked,
  // only after acceptance and only while no review names this booking.
  const isReviewed = Boolean(call.db.one('SELECT 1 FROM shop_reviews WHERE booking_id = ?', row.id));
  return {
    ...fields,
    id: row.id,
    state: row.state,
    arrival_date: row.date,
    arrival_time: row.time,
    booking_at: `${row.date} ${row.time}`,
    created_at: serverTime(row.created_at),
    business: shopInPast(call.db, row.shop_id),
    table_data: product ? productRecord(call, product) : null,
    user: person ? userRecord(person) : null,
    can_review: row.person_id === call.me && row.state === State.ACCEPTED && !isReviewed,
  };
}

/** Books a table for a time that nobody else has taken. */
export function book(call: Call, body: Body): BookingRow {
  const product = requireProduct(call.db, body.product_id ?? body.table_id);
  requireOpenShop(call, product.shop_id);
  const [date, time] = [day(body.arrival_date), clockTime(body.arrival_time)];
  const leaving = optionalText(body.leaving_date);
  // A leaving date counts only if it is after the day of arrival; then the date itself is stored.
  // Otherwise the booking ends after the fixed time on the same day: arrival at 18:00 without a
  // leaving date gives "20:00".
  const until = leaving && day(leaving) > date ? leaving : later(time, MINUTES_OF_A_BOOKING);
  // Two spans collide when each starts before the other ends. With 18:00 to 20:00 taken, 19:00 is
  // refused but 20:00 is free, since an end is not part of its span. An `until` longer than five
  // characters is a date, so the new booking then fills its first day up to "24:00".
  const isTaken = bookedTimes(call.db, product.id, date).some(
    span => span.start_time < (until.length > 5 ? '24:00' : until) && time < span.end_time,
  );
  if (isTaken) throw badRequest('time_taken');
  // None of these details is required. Some are accepted under two names, and the first one listed
  // wins.
  const fields = {
    number_of_adults: optionalNumber(body.number_of_adults) ?? 1,
    number_of_child: optionalNumber(body.number_of_child ?? body.number_of_children) ?? 0,
    voucher_id: optionalText(body.voucher_id) ?? null,
    use_points: optionalNumber(body.use_points) ?? 0,
    note: optionalText(body.note, 2000) ?? '',
    person_name: optionalText(body.booking_person_name ?? body.person_name) ?? '',
    person_phone: optionalText(body.booking_person_phone ?? body.person_phone) ?? '',
  };
  const row: BookingRow = {
    id: randomUUID(),
    shop_id: product.shop_id,
    product_id: product.id,
    person_id: call.me,
    state: State.WAITING,
    date,
    time,
    until,
    created_at: Date.now(),
    fields: asJson(fields),
  };
  call.db.put('bookings', { ...row });
  return row;
}

function requireBooking(call: Call, id: unknown): BookingRow {
  const row = call.db.one<BookingRow>('SELECT * FROM bookings WHERE id = ?', text(id));
  if (!row) throw notFound();
  // The person who booked may see it, and so may anybody with a role in the shop. An unknown id is
  // answered before this, as not found.
  if (row.person_id !== call.me && roleIn(call, row.shop_id) === undefined) throw forbidden();
  return row;
}

/**
 * For the owner's routes: having made the booking is enough for `requireBooking`, but not here,
 * where the caller must work at the shop.
 */
function requireShopBooking(call: Call, id: unknown): BookingRow {
  const row = requireBooking(call, id);
  requireStaff(call, row.shop_id);
  return row;
}

function setState(call: Call, row: BookingRow, state: string, change: Body = {}) {
  // A waiting booking may go to any state. An accepted one can still be canceled or boomed, but
  // not accepted again. Canceled and boomed are final, because for those rows the second half of
  // the condition holds whatever the new state is.
  if (row.state !== State.WAITING && (state === State.ACCEPTED || row.state !== State.ACCEPTED)) throw badRequest();
  // New details are laid over the stored ones, so a reason for cancelling joins the number of
  // guests and the note instead of replacing them.
  const fields = asJson({ ...fromJson<Body>(row.fields, {}), ...change });
  call.db.update('bookings', { state, fields }, 'id = ?', row.id);
  // Built from a copy with the new values, because `row` still holds the state from before the
  // update.
  return bookingRecord(call, { ...row, state, fields });
}

const reasonOf = (body: Body) => ({
  cancel_reason: optionalText(body.cancel_reason, 2000) ?? '',
  cancel_reason_type: optionalText(body.cancel_reason_type) ?? '',
});

/** A shop's bookings for those who work there; everybody else gets their own. */
function list(body: Body, call: Call) {
  const { limit, offset } = page(body);
  const shop = optionalText(body.business_id);
  // Asking for a shop without a role there is not refused: the shop is ignored and the caller's
  // own bookings at all shops are listed. This flag also picks the column in the SQL, so no text
  // from the request gets into the statement.
  const isStaff = Boolean(shop) && roleIn(call, shop!) !== undefined;
  // The word "all" switches the filter off inside the query, which is why the state is bound
  // twice.
  const state = optionalText(body.state) ?? 'all';
  const rows = call.db.all<BookingRow>(
    `SELECT * FROM bookings WHERE ${isStaff ? 'shop_id' : 'person_id'} = ? AND (? = 'all' OR state = ?)
      ORDER BY created_at DESC, rowid DESC LIMIT ? OFFSET ?`,
    isStaff ? shop : call.me,
    state,
    state,
    limit,
    offset,
  );
  return { bookings: rows.map(row => bookingRecord(call, row)) };
}

/** Under the order service. */
export const bookingListRoutes: Routes = { 'booking/list': forMembers(list) };

export const bookingRoutes: Routes = {
  'owner/booking/detail': forMembers((body, call) => bookingRecord(call, requireShopBooking(call, body.booking_id))),
  'owner/booking/confirm': forMembers((body, call) =>
    setState(call, requireShopBooking(call, body.booking_id), State.ACCEPTED),
  ),
  'owner/booking/cancel': forMembers((body, call) => {
    const reason = reasonOf(body);
    // Only the reason type BOOM marks a customer who did not keep the booking; any other type, or
    // none, is a plain cancellation.
    const state = reason.cancel_reason_type === 'BOOM' ? State.BOOMED : State.CANCELED;
    return setState(call, requireShopBooking(call, body.booking_id), state, reason);
  }),
  'owner/booking/reward': forMembers((body, call) => {
    const row = requireShopBooking(call, body.booking_id);
    const points = amount(body.points ?? body.reward_points ?? 0);
    giveShopPoints(call.db, row.shop_id, row.person_id, Math.trunc(points), `booking ${row.id}`);
    return { booking_id: row.id, points };
  }),
  'client/booking/detail': forMembers((body, call) => bookingRecord(call, requireBooking(call, body.booking_id))),
  'client/booking/create': forMembers((body, call) => bookingRecord(call, book(call, body))),
  'client/booking/cancel': forMembers((body, call) => {
    const row = requireBooking(call, body.booking_id);
    // `requireBooking` also lets the shop's people through, and they have a route of their own for
    // cancelling.
    if (row.person_id !== call.me) throw forbidden();
    return setState(call, row, State.CANCELED, reasonOf(body));
  }),
};

interface CustomerRow {
  person_id: string;
  /**
   * Null when the owner has set nothing for this person.
   */
  type: string | null;
}

/** Everybody who has booked or ordered there, the latest first. `state` leaves only the bookings that ended so. */
function customerRows({ db }: Call, shopId: string, state = ''): CustomerRow[] {
  // The grouping leaves one row for each person, dated by the latest visit: a booking at 100 and
  // an order at 300 give one row with 300. When a state is given, the half with orders yields
  // nothing, as an order has no such state. The left join keeps people without a set type, and
  // because shop and person are the key of `shop_customers` it cannot multiply rows.
  return db.all<CustomerRow>(
    `SELECT visits.person_id, type, max(at) AS last FROM (
        SELECT person_id, created_at AS at FROM bookings WHERE shop_id = ? AND (? = '' OR state = ?)
        UNION ALL SELECT person_id, created_at FROM group_orders WHERE shop_id = ? AND ? = ''
      ) visits LEFT JOIN shop_customers ON shop_id = ? AND shop_customers.person_id = visits.person_id
      GROUP BY visits.person_id ORDER BY last DESC`,
    shopId,
    state,
    state,
    shopId,
    state,
    shopId,
  );
}

function customers(call: Call, rows: CustomerRow[]): CustomerModel[] {
  const people = peopleById(
    call.db,
    rows.map(({ person_id }) => person_id),
  );
  // Keeps the order of the rows and drops those whose person was not found. Someone without a set
  // type counts as NORMAL.
  return rows.flatMap(({ person_id, type }) => {
    const person = people.get(person_id);
    return person ? [{ user: userRecord(person), customer_type: type ?? MyCustomerType.NORMAL }] : [];
  });
}

/**
 * Returns a handler with the state fixed, so the routes for booked and boomed customers share the
 * same paging and counts.
 */
function listCustomers(state?: string) {
  return (body: Body, call: Call): CustomersAnswer => {
    const { limit, offset } = page(body);
    const { id } = requireStaff(call, body.business_id);
    // The whole list is loaded before paging, because the counts cover all customers and not just
    // the page. With 5 loyal ones among 30, asking for loyal customers from offset 3 with limit 3
    // returns 2 of them and still counts 5.
    const [all, wanted] = [customers(call, customerRows(call, id, state)), optionalText(body.customer_type)];
    const count = (type: string) => all.filter(({ customer_type }) => customer_type === type).length;
    const found = all.filter(({ customer_type }) => !wanted || customer_type === wanted);
    return {
      customers: found.slice(offset, offset + limit),
      loyal_customers: count(MyCustomerType.LOYAL),
      restricted_customers: count(MyCustomerType.RESTRICTED),
    };
  };
}

const customerTypes = new Set<string>(Object.values(MyCustomerType));

export const customerRoutes: Routes = {
  'owner/customer/booked-customers': forMembers(listCustomers()),
  'owner/customer/boomed-customers': forMembers(listCustomers(State.BOOMED)),
  'owner/customer/list': forMembers(listCustomers()),
  'owner/customer/detail': forMembers((body, call) => {
    const { id } = requireStaff(call, body.business_id);
    const uid = text(body.uid);
    // Goes through the shop's own visitors, so a person who exists but has never booked or ordered
    // here is not found.
    const [customer] = customers(
      call,
      customerRows(call, id).filter(({ person_id }) => person_id === uid),
    );
    if (!customer) throw notFound();
    return customer;
  }),
  'owner/customer/set-type': forMembers((body, call) => {
    const { id } = requireStaff(call, body.business_id, RoleType.ADMIN);
    const type = text(body.customer_type ?? body.type);
    if (!customerTypes.has(type)) throw badRequest();
    // The person must exist, but need not have visited. A type set in advance shows up in the
    // lists only once there is a booking or an order.
    const customer = { shop_id: id, person_id: requirePerson(call.db, text(body.uid)).id, type };
    call.db.put('shop_customers', customer, 'shop_id, person_id');
    return { uid: customer.person_id, customer_type: type };
  }),
  'owner/profile/report': forMembers((body, call) => {
    const { id } = requireStaff(call, body.business_id);
    // Both ends are optional and inclusive. A missing start becomes the empty text, which sorts
    // before every date, and a missing end becomes "9999", which sorts after dates with a smaller
    // year.
    const [from, to] = [optionalText(body.from_date), optionalText(body.to_date)].map(value => value && day(value));
    const rows = call.db.all<{ state: string; count: number }>(
      'SELECT state, count(*) AS count FROM bookings WHERE shop_id = ? AND date >= ? AND date <= ? GROUP BY state',
      id,
      from ?? '',
      to ?? '9999',
    );
    // States without a booking in the period are absent from the answer, not 0.
    return { bookings: Object.fromEntries(rows.map(({ state, count }) => [state, number(count)])) };
  }),
};

/**
 * Bookings go with their shop or person, but `product_id` is no reference, so a booking outlives
 * its product. The indexes fit the queries above: taken times by product and date, lists by shop
 * or person in order of creation.
 */
export const bookingTables = `
CREATE TABLE IF NOT EXISTS bookings (
  id TEXT PRIMARY KEY,
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  product_id TEXT NOT NULL,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  state TEXT NOT NULL,
  date TEXT NOT NULL,
  time TEXT NOT NULL,
  until TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  fields TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS bookings_by_product ON bookings (product_id, date);
CREATE INDEX IF NOT EXISTS bookings_by_shop ON bookings (shop_id, created_at);
CREATE INDEX IF NOT EXISTS bookings_by_person ON bookings (person_id, created_at);

-- What an owner has set for a customer.
CREATE TABLE IF NOT EXISTS shop_customers (
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  type TEXT NOT NULL,
  PRIMARY KEY (shop_id, person_id)
);
`;
