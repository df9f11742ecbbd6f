/*
 * Keeps shop points as a ledger: giving and taking each add a row to `shop_points`, and the code
 * here changes no earlier one. A balance is the sum of one customer's rows at one shop, worked out
 * whenever it is needed. The staff routes show who holds points and what one customer did with
 * them; the customer's own routes answer the same questions for the caller. Both history routes
 * settle which shop and person are meant, then share one helper.
 */
import { randomUUID } from 'node:crypto';
import { includeText } from '@/core/utils/text';
import { forMembers, type Call, type Routes } from '../../kernel/calls';
import { serverTime } from '../../kernel/changeClock';
import type { Database } from '../../kernel/database';
import { optionalText, page, text, type Body } from '../../kernel/reading';
import { Code, Refusal } from '../../kernel/refusal';
import { peopleById, requirePerson, userRecord } from '../people';
import { publicShop } from './profiles';
import { findShop, requireShop, requireStaff } from './store';

/**
 * The columns that a history is made from. The table also has `once`, which is left out because no
 * answer shows it.
 */
interface Entry {
  id: string;
  shop_id: string;
  person_id: string;
  /** Below zero for points that were used. */
  amount: number;
  reason: string;
  at: number;
}

/** The points that a customer holds at a shop. They are no V points: each shop gives and takes its own. */
export const shopPointsOf = (db: Database, shopId: string, uid: string): number =>
  db.one<{ sum: number | null }>(
    'SELECT sum(amount) AS sum FROM shop_points WHERE shop_id = ? AND person_id = ?',
    shopId,
    uid,
  )?.sum ?? 0;

/**
 * `once` names what they are given for, such as a bill: a request has no number of its own, so a second one for the same
 * thing is refused.
 */
export function giveShopPoints(db: Database, shopId: string, uid: string, amount: number, once: string): void {
  // Looked up before the write, so that a repeat ends in a CONFLICT refusal and adds nothing. The
  // search isn't limited to one shop or person: a name used at one shop is taken at all of them,
  // as the unique column demands.
  if (db.one('SELECT 1 FROM shop_points WHERE once = ?', once)) throw new Refusal(Code.CONFLICT, 'reward_given');
  const entry = { id: randomUUID(), shop_id: shopId, person_id: uid, amount, reason: 'REWARD', once, at: Date.now() };
  db.put('shop_points', entry);
}

/**
 * Pass the amount without a sign, since it is negated here. With rows of 50 and -20 the balance is
 * 30: taking 30 passes and leaves 0, taking 31 is refused. `once` stays null, and SQLite allows
 * many nulls in a unique column, so points can be used any number of times.
 */
export function takeShopPoints(db: Database, shopId: string, uid: string, amount: number, reason: string): void {
  if (shopPointsOf(db, shopId, uid) < amount) throw new Refusal(Code.PRECONDITION_FAILED, 'shop_points_missing');
  db.put('shop_points', { id: randomUUID(), shop_id: shopId, person_id: uid, amount: -amount, reason, at: Date.now() });
}

function historyOf({ db }: Call, shopId: string, uid: string, body: Body) {
  const { limit, offset } = page(body);
  const rows = db.all<Entry>(
    'SELECT * FROM shop_points WHERE shop_id = ? AND person_id = ? ORDER BY at DESC, rowid DESC LIMIT ? OFFSET ?',
    shopId,
    uid,
    limit,
    offset,
  );
  // `total_points` covers all of the customer's rows at the shop, not just the page returned. The
  // query falls back on rowid so that entries of the same millisecond keep a fixed order between
  // pages.
  return {
    histories: rows.map(({ id, amount, reason, at }) => ({ id, amount, reason, created_at: serverTime(at) })),
    total_points: shopPointsOf(db, shopId, uid),
  };
}

/** The shop's customers with points, and how many they have. */
function holders(body: Body, call: Call) {
  const { limit, offset } = page(body);
  const { id } = requireStaff(call, body.business_id);
  const keyword = optionalText(body.keyword);
  const rows = call.db.all<{ person_id: string; points: number }>(
    'SELECT person_id, sum(amount) AS points FROM shop_points WHERE shop_id = ? GROUP BY person_id ORDER BY points DESC',
    id,
  );
  const people = peopleById(
    call.db,
    rows.map(({ person_id }) => person_id),
  );
  // Names aren't in the ledger, so the keyword is applied here and the page is cut afterwards. A
  // LIMIT in the query would count customers that the keyword then drops.
  const users = rows.flatMap(({ person_id, points }) => {
    const person = people.get(person_id);
    return person && includeText(person.name, keyword) ? [{ user: userRecord(person), points }] : [];
  });
  return { users: users.slice(offset, offset + limit) };
}

export const pointRoutes: Routes = {
  'owner/user-point/booked-users': forMembers(holders),
  'owner/user-point/histories': forMembers((body, call) => {
    // The role is checked before the person is looked up, and the checked shop id is the one used
    // for the history.
    const { id } = requireStaff(call, body.business_id);
    return historyOf(call, id, requirePerson(call.db, text(body.uid)).id, body);
  }),
};

/** The customer's own. Under the profile service. */
export const ownPointRoutes: Routes = {
  'user-point/accumulated-businesses': forMembers((body, call) => {
    const { limit, offset } = page(body);
    const keyword = optionalText(body.keyword);
    const rows = call.db.all<{ shop_id: string; points: number }>(
      'SELECT shop_id, sum(amount) AS points FROM shop_points WHERE person_id = ? GROUP BY shop_id ORDER BY max(at) DESC',
      call.me,
    );
    // Shops that `findShop` doesn't return are dropped along with those that miss the keyword, and
    // only then is the page cut. The order, latest activity first, comes from the query and
    // survives the filter.
    const businesses = rows.flatMap(({ shop_id, points }) => {
      const shop = findShop(call.db, shop_id);
      return shop && includeText(shop.name, keyword) ? [{ ...publicShop(shop), accumulated_points: points }] : [];
    });
    return { businesses: businesses.slice(offset, offset + limit) };
  }),
  'user-point/histories': forMembers((body, call) =>
    historyOf(call, requireShop(call.db, body.business_id).id, call.me, body),
  ),
};

/**
 * The index starts with the person, so it serves both the balance at one shop and the customer's
 * list over all shops.
 */
export const pointTables = `
CREATE TABLE IF NOT EXISTS shop_points (
  id TEXT PRIMARY KEY,
  shop_id TEXT NOT NULL REFERENCES shops (id) ON DELETE CASCADE,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  amount INTEGER NOT NULL,
  reason TEXT NOT NULL,
  -- What they were given for, which earns them once.
  once TEXT UNIQUE,
  at INTEGER NOT NULL
);
CREATE INDEX IF NOT EXISTS shop_points_by_person ON shop_points (person_id, shop_id);
`;
