/*
 * Answers one route with the caller's own shop orders between two calendar days. The days of the
 * request become UTC moments by the caller's time zone, the query picks and pages the rows by
 * them, and each row is merged with its stored JSON into the record that the app expects.
 */
import type { TovikOrdersAnswer, TovikShopOrder } from '@/core/network/answers/shoppingMall';
import { forMembers, type Call } from '../kernel/calls';
import { ANY_OF, asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull } from '../kernel/plain';
import { listOf, page, text, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';

interface OrderRow {
  id: string;
  status: string;
  created_at: number;
  /** The rest of the record. */
  content: string;
}

const HOUR = 60 * 60 * 1000;

/** The first moment of a day where the caller is. */
function startOfDay(value: unknown, { timeZone }: Call): number {
  const midnight = Date.parse(`${text(value, 10)}T00:00:00Z`);
  if (Number.isNaN(midnight)) throw badRequest();
  // With `timeZone` 9, the day 2024-03-01 begins at 15:00 UTC on 2024-02-29.
  return midnight - timeZone * HOUR;
}

/**
 * The columns come after the spread, so they win over fields of the same name in `content`.
 */
const orderOf = ({ id, status, created_at, content }: OrderRow): TovikShopOrder => ({
  ...fromJson<TovikShopOrder>(content, {}),
  id,
  status,
  created_at: new Date(created_at).toISOString(),
});

/** What the caller has bought in the Tovik shop, newest first. Both days count. */
function listOrders(body: Body, call: Call): TovikOrdersAnswer {
  const { limit, offset } = page(body);
  // The upper bound is exclusive and lies 24 hours after the start of `to_date`, so equal days
  // give one whole day. Sorting by `id` as well keeps pages from overlapping when orders share a
  // moment.
  const rows = call.db.all<OrderRow>(
    `SELECT * FROM tovik_orders WHERE person_id = ? AND created_at >= ? AND created_at < ? AND status IN ${ANY_OF}
      ORDER BY created_at DESC, id LIMIT ? OFFSET ?`,
    call.me,
    startOfDay(body.from_date, call),
    startOfDay(body.to_date, call) + 24 * HOUR,
    asJson(listOf(body.bill_statuses, text)),
    limit,
    offset,
  );
  return { orders: rows.map(orderOf) };
}

const tables = `
CREATE TABLE IF NOT EXISTS tovik_orders (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  status TEXT NOT NULL,
  created_at INTEGER NOT NULL,
  -- The rest of the record.
  content TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS tovik_orders_by_person ON tovik_orders (person_id, created_at);
`;

export const tovikOrdersFeature: Feature = {
  tables,
  routes: { social: { 'account/get-tovik-order': forMembers(listOrders) } },
  plain: { calls: { 'account/get-tovik-order': { answer: emptyListsAsNull } } },
};
