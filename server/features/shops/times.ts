import type { BookingTableTimes, WorkingDay } from '@/core/network/answers/booking';
import { RoleType } from '@/features/shops/business/constants/roles';
import { forMembers, forVisitors, type Call, type Routes } from '../../kernel/calls';
import type { Database } from '../../kernel/database';
import { flag, listOf, number, type Body } from '../../kernel/reading';
import { bookedTimes, MINUTES_OF_A_BOOKING } from './bookings';
import {
  addRecord,
  changeRecord,
  clockTime,
  day,
  readFields,
  recordsOf,
  removeRecord,
  requireOwnRecord,
  requireRecord,
  requireShop,
  requireStaff,
  type RecordKind,
  type ShopRecord,
} from './store';

interface Hours {
  start_time: string;
  end_time: string;
}

const hours = ({ id, fields }: ShopRecord) => ({ is_active: true, ...fields, id });

const readers = {
  start_time: clockTime,
  end_time: clockTime,
  is_active: flag,
  days_of_week: (value: unknown) => listOf(value, number),
};

/** The opening hours and the breaks have the same five routes. */
const hoursRoutes = (kind: 'working_time' | 'break_time'): Routes => {
  const base = `owner/setting/${kind.replace('_', '-')}`;
  const own = (call: Call, id: unknown) => requireOwnRecord(call, kind, id);
  return {
    [`${base}/list`]: forMembers((body, call) =>
      recordsOf(call.db, kind, requireStaff(call, body.business_id).id).map(hours),
    ),
    [`${base}/add`]: forMembers((body, call) => {
      const shop = requireStaff(call, body.business_id, RoleType.ADMIN);
      clockTime(body.start_time);
      clockTime(body.end_time);
      return hours(addRecord(call.db, kind, shop.id, readFields(body, readers)));
    }),
    [`${base}/update`]: forMembers((body, call) => {
      const fields = readFields(body, readers, `${kind}_id`);
      return hours(changeRecord(call.db, own(call, body[`${kind}_id`]), fields));
    }),
    [`${base}/active`]: forMembers((body, call) => {
      const { id } = changeRecord(call.db, own(call, body[`${kind}_id`]), { is_active: flag(body.is_active) });
      return { id, is_active: flag(body.is_active) };
    }),
    [`${base}/delete`]: forMembers((body, call) => {
      const removed = listOf(body[`${kind}_ids`], id => own(call, id));
      for (const record of removed) removeRecord(call.db, record);
      return { ids: removed.map(({ id }) => id) };
    }),
  };
};

/** Days and times that are either in the list or not. */
function toggleRoutes(kind: RecordKind, field: string, read: (value: unknown) => string, sent: string): Routes {
  const base = `owner/setting/${kind.replace('_', '-')}`;
  const shown = ({ id, fields }: ShopRecord) => ({ id, ...fields });
  const admins = (body: Body, call: Call) => requireStaff(call, body.business_id, RoleType.ADMIN).id;
  return {
    [`${base}/list`]: forMembers((body, call) =>
      recordsOf(call.db, kind, requireStaff(call, body.business_id).id).map(shown),
    ),
    [`${base}/add`]: forMembers((body, call) => {
      const shopId = admins(body, call);
      const known = new Set(recordsOf(call.db, kind, shopId).map(({ fields }) => fields[field]));
      const added = [...new Set(listOf(body[sent], read))].filter(value => !known.has(value));
      return added.map(value => shown(addRecord(call.db, kind, shopId, { [field]: value })));
    }),
    [`${base}/delete`]: forMembers((body, call) => {
      const removed = listOf(body[sent], read);
      for (const record of recordsOf(call.db, kind, admins(body, call))) {
        if (removed.includes(record.fields[field] as string)) removeRecord(call.db, record);
      }
      return { [sent]: removed };
    }),
  };
}

/** As `days_of_week` counts, from Monday. */
const weekdayOf = (date: string) => (new Date(date).getUTCDay() + 6) % 7;

/** When the shop is open on that day; nothing on a day off. */
function openHours(db: Database, shopId: string, date: string, kind: 'working_time' | 'break_time' = 'working_time') {
  const weekday = weekdayOf(date);
  return recordsOf(db, kind, shopId)
    .filter(({ fields }) => fields.is_active !== false)
    .filter(({ fields }) => !Array.isArray(fields.days_of_week) || fields.days_of_week.includes(weekday))
    .map(({ fields }) => ({ start_time: String(fields.start_time), end_time: String(fields.end_time) }));
}

const isClosed = (db: Database, shopId: string, date: string) =>
  recordsOf(db, 'close_date', shopId).some(({ fields }) => fields.date === date);

export const workingDay = (db: Database, shopId: string, date: string): WorkingDay => {
  const working_times = openHours(db, shopId, date);
  const is_close_date = isClosed(db, shopId, date) || working_times.length === 0;
  return { is_close_date, working_times: is_close_date ? [] : working_times };
};

const covers = (time: string) => (span: Hours) => span.start_time <= time && time < span.end_time;

/** Where the owner has named no times, every full hour can be booked. */
const EVERY_HOUR = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`);

function tableTimes(body: Body, call: Call): BookingTableTimes {
  const product = requireRecord(call.db, 'product', body.table_id);
  const date = day(body.arrival_date);
  const { working_times = [] } = workingDay(call.db, product.shop_id, date);
  const breaks = openHours(call.db, product.shop_id, date, 'break_time');
  const named = recordsOf(call.db, 'booking_time', product.shop_id).map(({ fields }) => String(fields.booking_time));
  const taken = bookedTimes(call.db, product.id, date);
  const now = new Date(Date.now() + call.timeZone * 3_600_000).toISOString().slice(0, 16).replace('T', ' ');
  const booking_times = (named.length ? named.toSorted() : EVERY_HOUR)
    .filter(time => working_times?.some(span => covers(time)(span as Hours)))
    .map(time => ({
      time,
      can_book: `${date} ${time}` > now && !breaks.some(covers(time)) && !taken.some(covers(time)),
    }));
  return { booking_times, table_use_time: MINUTES_OF_A_BOOKING, booking_distance_minus: 0 };
}

export const timeRoutes: Routes = {
  ...hoursRoutes('working_time'),
  ...hoursRoutes('break_time'),
  ...toggleRoutes('close_date', 'date', day, 'dates'),
  ...toggleRoutes('booking_time', 'booking_time', clockTime, 'booking_times'),
  'client/business-working-time': forVisitors((body, call) =>
    workingDay(call.db, requireShop(call.db, body.business_id).id, day(body.date)),
  ),
};

export const tableTimeRoutes: Routes = { 'booking/table-times': forVisitors(tableTimes) };
