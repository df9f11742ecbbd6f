import { randomUUID } from 'node:crypto';
import { RoleType } from '@/features/shops/business/constants/roles';
import type { Call } from '../../kernel/calls';
import { asJson, fromJson, type Database } from '../../kernel/database';
import { entryOf, listOf, number, optionalText, recordOr, text, type Body } from '../../kernel/reading';
import { badRequest, forbidden, notFound } from '../../kernel/refusal';
import { checkMayReach } from '../reach';

export interface ShopRow {
  id: string;
  name: string;
  avatar: string;
  /** The codes of its categories. */
  areas: string;
  address: string;
  latitude: number | null;
  longitude: number | null;
  stars: number;
  state: string;
  is_active: number;
  /** What else its owner has entered. */
  fields: string;
}

/** What belongs to a shop. Each kind is one of the catalogue's lists. */
export type RecordKind =
  | 'announcement'
  | 'booking_time'
  | 'break_time'
  | 'close_date'
  | 'event'
  | 'menu_group'
  | 'menu_item'
  | 'menu_option'
  | 'price_adjustment'
  | 'printer'
  | 'product'
  | 'product_category'
  | 'stamp'
  | 'utility'
  | 'voucher'
  | 'working_time';

export interface ShopRecord {
  id: string;
  shop_id: string;
  kind: RecordKind;
  position: number;
  created_at: number;
  fields: Body;
}

export const findShop = (db: Database, id: string): ShopRow | undefined =>
  db.one<ShopRow>("SELECT * FROM shops WHERE id = ? AND state <> 'deleted'", id);

export function requireShop(db: Database, id: unknown): ShopRow {
  const shop = findShop(db, text(id));
  if (!shop) throw notFound();
  return shop;
}

export const roleIn = ({ db, me }: Pick<Call, 'db' | 'me'>, shopId: string): RoleType | undefined =>
  db.one<{ role: RoleType }>('SELECT role FROM shop_staff WHERE shop_id = ? AND person_id = ?', shopId, me)?.role;

/** Refuses everybody who doesn't work there, and whose role isn't high enough. A lower number is a higher role. */
export function requireStaff(call: Call, shopId: unknown, lowest = RoleType.STAFF): ShopRow {
  const shop = requireShop(call.db, shopId);
  const role = roleIn(call, shop.id);
  if (role === undefined || role > lowest) throw forbidden();
  return shop;
}

/** Nobody becomes the customer of somebody who has blocked them. Whoever is there already may finish and pay. */
export function requireOpenShop(call: Call, shopId: unknown): ShopRow {
  const shop = requireShop(call.db, shopId);
  if (!shop.is_active) throw badRequest('shop_closed');
  const owner = 'SELECT person_id FROM shop_staff WHERE shop_id = ? AND role = ?';
  for (const { person_id } of call.db.all<{ person_id: string }>(owner, shop.id, RoleType.OWNER)) {
    checkMayReach(call, person_id);
  }
  return shop;
}

export const staffOf = (db: Database, shopId: string): string[] =>
  db.all<{ person_id: string }>('SELECT person_id FROM shop_staff WHERE shop_id = ?', shopId).map(row => row.person_id);

type Stored = Omit<ShopRecord, 'fields'> & { fields: string };
const read = (row: Stored): ShopRecord => ({ ...row, fields: fromJson<Body>(row.fields, {}) });

export const recordsOf = (db: Database, kind: RecordKind, shopId: string): ShopRecord[] =>
  db
    .all<Stored>('SELECT * FROM shop_records WHERE shop_id = ? AND kind = ? ORDER BY position, rowid', shopId, kind)
    .map(read);

/** What belonged to a shop is gone with it. */
export function findRecord(db: Database, kind: RecordKind, id: string): ShopRecord | undefined {
  const row = db.one<Stored>('SELECT * FROM shop_records WHERE id = ? AND kind = ?', id, kind);
  return row && findShop(db, row.shop_id) && read(row);
}

/** For customers. */
export function requireRecord(db: Database, kind: RecordKind, id: unknown): ShopRecord {
  const found = findRecord(db, kind, text(id));
  if (!found) throw notFound();
  return found;
}

/** For the staff of its shop. */
export function requireOwnRecord(call: Call, kind: RecordKind, id: unknown, lowest = RoleType.ADMIN): ShopRecord {
  const found = requireRecord(call.db, kind, id);
  requireStaff(call, found.shop_id, lowest);
  return found;
}

export function addRecord(db: Database, kind: RecordKind, shopId: string, fields: Body): ShopRecord {
  const last = db.one<{ position: number | null }>(
    'SELECT max(position) AS position FROM shop_records WHERE shop_id = ? AND kind = ?',
    shopId,
    kind,
  );
  const row = { id: randomUUID(), shop_id: shopId, kind, position: (last?.position ?? -1) + 1, created_at: Date.now() };
  db.put('shop_records', { ...row, fields: asJson(fields) });
  return { ...row, fields };
}

/** What the change doesn't name stays. */
export function changeRecord(db: Database, record: ShopRecord, change: Body): ShopRecord {
  const fields = { ...record.fields, ...change };
  db.update('shop_records', { fields: asJson(fields) }, 'id = ?', record.id);
  return { ...record, fields };
}

export const removeRecord = (db: Database, { id }: Pick<ShopRecord, 'id'>) =>
  db.run('DELETE FROM shop_records WHERE id = ?', id);

/** The categories that a list is asked for: some calls name several, others one. */
export const wantedAreas = ({ business_areas, business_area }: Body): string[] =>
  listOf(business_areas ?? (business_area ? [business_area] : []), area => text(area));

export type Readers = Record<string, (value: unknown) => unknown>;

/**
 * What an owner's screen sends is stored and handed back as it came, so that a screen can add to it. Only what this
 * back-end works with, or what others will open, is checked.
 */
export function readFields(body: Body, readers: Readers = {}, ...apart: string[]): Body {
  const stored = Object.entries(recordOr(body)).filter(([name]) => !['id', 'business_id', ...apart].includes(name));
  return Object.fromEntries(
    stored.map(([name, value]) => [name, value === null ? null : (entryOf(readers, name)?.(value) ?? value)]),
  );
}

/** One of a record's own parts, such as a choice of an option. It keeps its id, or gets one. */
export const readPart = (part: Body, readers: Readers): Body & { id: string } =>
  Object.assign(readFields(part, readers), { id: optionalText(part.id) || randomUUID() });

export function amount(value: unknown): number {
  const found = number(value);
  if (found < 0) throw badRequest();
  return found;
}

/** Customers will open it. */
export function webLink(value: unknown): string {
  const link = optionalText(value, 2000) ?? '';
  if (link && !/^https?:\/\//i.test(link)) throw badRequest();
  return link;
}

/** Four places, some of them empty. */
export const webLinks = (value: unknown) => listOf(value, link => (link === null ? null : webLink(link)));

export function clockTime(value: unknown): string {
  const time = text(value);
  if (!/^([01]\d|2[0-3]):[0-5]\d$/.test(time)) throw badRequest();
  return time;
}

export function day(value: unknown): string {
  const found = text(value);
  if (!/^\d{4}-\d{2}-\d{2}$/.test(found) || Number.isNaN(Date.parse(found))) throw badRequest();
  return found;
}

export const shopTables = `
CREATE TABLE IF NOT EXISTS shops (
  id TEXT PRIMARY KEY,
  name TEXT NOT NULL,
  avatar TEXT NOT NULL DEFAULT '',
  -- The codes of its categories.
  areas TEXT NOT NULL DEFAULT '[]',
  address TEXT NOT NULL DEFAULT '{}',
  latitude REAL,
  longitude REAL,
  stars REAL NOT NULL DEFAULT 0,
  state TEXT NOT NULL DEFAULT 'validated',
  is_active INTEGER NOT NULL DEFAULT 1,
  -- What else its owner has entered.
  fields TEXT NOT NULL DEFAULT '{}'
);

CREATE TABLE IF NOT EXISTS shop_staff (
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  role INTEGER NOT NULL,
  is_working INTEGER NOT NULL DEFAULT 1,
  PRIMARY KEY (shop_id, person_id)
);
CREATE INDEX IF NOT EXISTS shop_staff_by_person ON shop_staff (person_id);

CREATE TABLE IF NOT EXISTS shop_records (
  id TEXT PRIMARY KEY,
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  kind TEXT NOT NULL,
  position INTEGER NOT NULL,
  created_at INTEGER NOT NULL,
  fields TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS shop_records_by_shop ON shop_records (shop_id, kind, position);
`;
