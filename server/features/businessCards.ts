import type { SuggestedCard } from '@/core/network/answers/mapAlbums';
import type { CardOnMap, CardsOnMapAnswer } from '@/core/network/answers/nearby';
import { sanitizeText } from '@/core/utils/text';
import { forVisitors, type Call, type Routes } from '../kernel/calls';
import { fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { optionalNumber, place, text, type Body } from '../kernel/reading';
import { badRequest } from '../kernel/refusal';
import { distanceKm } from './distance';
import { findFolderOf, folderLink } from './folders';

interface AddressRow {
  id: string;
  card_id: string;
  address: string;
  latitude: number;
  longitude: number;
  owner_id: string;
  card: string;
}

const ADDRESSES = `SELECT business_card_addresses.*, owner_id, card
  FROM business_card_addresses JOIN business_cards ON business_cards.id = card_id`;

/** Whoever finds a card on the map can write to its owner; the number and the e-mail address stay the owner's own. */
function cardOf({ db, me }: Call, { owner_id, card_id, card }: AddressRow) {
  const { phone_numbers, email, ...shown } = fromJson<Body>(card, {});
  const folder = findFolderOf(db, owner_id);
  return {
    ...shown,
    ...(me === owner_id && { phone_numbers, email }),
    ...(folder && { support_link: folderLink(folder) }),
    user_id: owner_id,
    card_id,
  };
}

const onMap = (call: Call, row: AddressRow): CardOnMap => ({
  id: row.id,
  business_card_id: row.card_id,
  address: fromJson(row.address, {}),
  business_card: cardOf(call, row),
});

/** Nearest first. */
function near(body: Body, call: Call): CardsOnMapAnswer {
  const centre = place(body.latitude, body.longitude);
  if (!centre) throw badRequest();
  const within = optionalNumber(body.radius) ?? 10;
  const found = call.db
    .all<AddressRow>(ADDRESSES)
    .map(row => ({ row, away: distanceKm(centre, row) }))
    .filter(({ away }) => away <= within)
    .toSorted((one, other) => one.away - other.away);
  return { address_cards: found.map(({ row }) => onMap(call, row)) };
}

/** Answers as the search on the map does, with cards alone. */
function search(body: Body, call: Call) {
  const keyword = sanitizeText(text(body.keyword));
  const found = call.db.all<AddressRow>(ADDRESSES).filter(row => {
    const { company_name = '' } = fromJson<{ company_name?: string }>(row.card, {});
    return !!keyword && sanitizeText(company_name).includes(keyword);
  });
  const address_cards = found.map((row): SuggestedCard => {
    const { latitude, longitude } = row;
    return Object.assign(onMap(call, row), { business_card_id: row.card_id, latitude, longitude });
  });
  return { address_cards, businesses: [], address_suggestions: [] };
}

const cardRoutes: Routes = {
  'account/business-card/by-location': forVisitors(near),
  'account/business-card/search-on-map': forVisitors(search),
  'account/business-card/get-addresses-of-card': forVisitors((body, call): CardsOnMapAnswer => ({
    address_cards: call.db
      .all<AddressRow>(`${ADDRESSES} WHERE card_id = ?`, text(body.card_id))
      .map(row => onMap(call, row)),
  })),
};

const tables = `
CREATE TABLE IF NOT EXISTS business_cards (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  -- What is printed on it.
  card TEXT NOT NULL DEFAULT '{}'
);

CREATE TABLE IF NOT EXISTS business_card_addresses (
  id TEXT PRIMARY KEY,
  card_id TEXT NOT NULL REFERENCES business_cards (id) ON DELETE CASCADE,
  address TEXT NOT NULL DEFAULT '{}',
  latitude REAL NOT NULL,
  longitude REAL NOT NULL
);
`;

/** Only what the map shows of business cards. */
export const businessCardsFeature: Feature = { tables, routes: { social: cardRoutes } };
