/*
 * Reads the shop rows of people and chats and turns them into adverts. The owner gets both kinds
 * from advertsOf, to choose between; everybody else gets at most the chosen one from shownAdvert,
 * which builds on it.
 */
import type { BusinessSummary, ShoppingMallAdvert } from '@/core/network/answers/shoppingMall';
import { RoleType } from '@/features/shops/business/constants/roles';
import type { Database } from '../kernel/database';

/** What 30 days of an outside link cost, in points. */
export const LINK_FEE = 50;

/** The shop of a person or of a chat. */
export interface ShoppingMallRow {
  owner_id: string;
  is_visible: number;
  type: 'LINK' | 'TOVIK_BUSINESS';
  link: string;
  business_id: string | null;
  /**
   * In milliseconds, as Date.now() gives them; 0 if nothing was ever paid. It matters for links
   * alone.
   */
  paid_until: number;
}

export const findShoppingMall = (db: Database, ownerId: string): ShoppingMallRow | undefined =>
  db.one<ShoppingMallRow>('SELECT * FROM shopping_malls WHERE owner_id = ?', ownerId);

/** A business that customers can't use yet, or no longer, isn't available. */
const SUMMARIES = `SELECT id, name, avatar, state = 'validated' AND is_active AS is_available FROM shops`;

interface SummaryRow {
  id: string;
  name: string;
  avatar: string;
  is_available: number;
}

/**
 * The database answers the comparison with 1 or 0, which becomes a boolean here.
 */
const summary = (row: SummaryRow): BusinessSummary => ({ ...row, is_available: row.is_available === 1 });

/**
 * Owned businesses that aren't validated or active are listed too, with is_available false. Saving
 * a choice checks against this list, so a role other than owner isn't enough to advertise a
 * business.
 */
export const businessesOf = (db: Database, personId: string): BusinessSummary[] =>
  db
    .all<SummaryRow>(
      `${SUMMARIES} WHERE state <> 'deleted' AND id IN
        (SELECT shop_id FROM shop_staff WHERE person_id = ? AND role = ?) ORDER BY name`,
      personId,
      RoleType.OWNER,
    )
    .map(summary);

/** Both kinds, the chosen one marked. */
export function advertsOf(db: Database, row?: ShoppingMallRow): ShoppingMallAdvert[] {
  // Looked up by id alone, so a business in state 'deleted' still comes back, marked as not
  // available.
  const business = row?.business_id
    ? db.all<SummaryRow>(`${SUMMARIES} WHERE id = ?`, row.business_id).map(summary)[0]
    : undefined;
  // Without a row the business counts as chosen, like the column's default, so exactly one of the
  // two is marked.
  const isLink = row?.type === 'LINK';
  return [
    {
      type: 'TOVIK_BUSINESS',
      value: row?.business_id ?? '',
      value_data: business ?? null,
      is_selected: !isLink,
    },
    {
      type: 'LINK',
      value: row?.link ?? '',
      value_data: row?.link ? { link: row.link } : null,
      is_selected: isLink,
      fee: LINK_FEE,
    },
  ];
}

/** What others get to see: nothing once an outside link's paid days are over. */
export function shownAdvert(db: Database, ownerId: string): ShoppingMallAdvert | null {
  const row = findShoppingMall(db, ownerId);
  // A business needs no paid days. At the very millisecond of paid_until a link is already over,
  // just as save and endPaidDays count it.
  if (!row?.is_visible || (row.type === 'LINK' && row.paid_until <= Date.now())) return null;
  const advert = advertsOf(db, row).find(({ is_selected }) => is_selected);
  // A chosen kind with nothing filled in, such as a business_id of null, shows nothing.
  return advert?.value_data ? advert : null;
}

export const shoppingMallTables = `
CREATE TABLE IF NOT EXISTS shopping_malls (
  -- A person or a group.
  owner_id TEXT PRIMARY KEY,
  is_visible INTEGER NOT NULL DEFAULT 0,
  type TEXT NOT NULL DEFAULT 'TOVIK_BUSINESS',
  link TEXT NOT NULL DEFAULT '',
  business_id TEXT,
  paid_until INTEGER NOT NULL DEFAULT 0
);
`;
