/*
 * Keeps members' business cards and shows them on profiles, in chats and on the map. What is
 * printed on a card is one JSON text, while its addresses are copied into a table of their own,
 * from which the map and its search read. Owners' writes pass through the field readers and then
 * storeCard, which keeps the two in step. The first card is free and has no end; further ones cost
 * points and run for a period that can be renewed. Others get contact details masked or left out,
 * unless the card was sent to them.
 */
import { randomUUID } from 'node:crypto';
import { parsePhoneNumberFromString } from 'libphonenumber-js/min';
import type { BusinessCard, BusinessCardListAnswer } from '@/core/network/answers/businessCards';
import type { SuggestedCard } from '@/core/network/answers/mapAlbums';
import type { CardOnMap, CardsOnMapAnswer } from '@/core/network/answers/nearby';
import { includeText } from '@/core/utils/text';
import { CardLimitType, CARD_FEE, CompanyIndustry } from '@/features/businessCards/constants/cardTypes';
import { GroupInfoType } from '@/features/chat/constants/groupTypes';
import { maskEmail, maskPhone } from '@/features/friends/functions/maskContact';
import { forMembers, forVisitors, type Call, type Routes } from '../kernel/calls';
import type { Complete } from '../kernel/complete';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { flag, isRecord, optionalNumber, optionalText, page, place, records, text, type Body } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';
import { distanceKm } from './distance';
import { findFolderOf, folderLink } from './folders';
import { takePoints } from './wallet';

/** What a fee pays for. */
const PERIOD = 30 * 24 * 60 * 60 * 1000;

/**
 * Upper limits for the lists on a card, passed to the readers below.
 */
const MOST = { phone_numbers: 3, addresses: 3, card_images: 2, product_images: 10 };

interface CardRow {
  id: string;
  owner_id: string;
  card: string;
  /** Null for the free card. */
  expired_at: number | null;
}

// --- What is printed on a card ---

const longTexts = { company_introduction: 500, avatar: 1000 };
const shortTexts = ['company_name', 'contact_person_name', 'contact_person_position', 'email', 'store_link'] as const;

function readAddress(address: Body) {
  // An address without usable coordinates refuses the whole request, as the map couldn't place it.
  // The checked values are spread after the raw ones, so that they win; other fields stay as they
  // were sent.
  const at = place(address.latitude, address.longitude);
  if (!at) throw badRequest();
  return {
    ...address,
    ...at,
    name: optionalText(address.name, 1000),
    detail_address: optionalText(address.detail_address, 254),
  };
}

const readPicture = (file: Body) => ({ ...file, url: text(file.url, 1000) });
/**
 * Takes a bare number as well as a record with one.
 */
const readPhone = (phone: unknown) => text(isRecord(phone) ? phone.number : phone, 30);

/** A reader for each field that an owner can write. */
const readers: Record<string, (value: unknown) => unknown> = {
  ...Object.fromEntries(shortTexts.map(field => [field, (value: unknown) => optionalText(value, 254) || null])),
  ...Object.fromEntries(
    Object.entries(longTexts).map(([field, longest]) => [
      field,
      (value: unknown) => optionalText(value, longest) || null,
    ]),
  ),
  // An unknown industry becomes null and isn't refused.
  company_industry: value => Object.values(CompanyIndustry).find(industry => industry === value) ?? null,
  is_public_on_map: flag,
  is_public_on_profile: flag,
  // A fourth number and those after it are dropped without an error.
  phone_numbers: value => (Array.isArray(value) ? value.slice(0, MOST.phone_numbers).map(readPhone) : []),
  addresses: value => records(value, MOST.addresses).map(readAddress),
  card_images: value => records(value, MOST.card_images).map(readPicture),
  product_images: value => records(value, MOST.product_images).map(readPicture),
};

/** A card on which nothing is printed yet. */
export const emptyCard = Object.fromEntries(Object.entries(readers).map(([field, read]) => [field, read(undefined)]));

/** The card with the fields that the request names. An empty one clears what was there. */
function withChanges(card: Body, body: Body): Body {
  // Fields without a reader are ignored here, so a request can't write an owner or an expiry into
  // the card. With just an empty email in the request, the email becomes null and the phone
  // numbers stay.
  const named = Object.entries(readers).filter(([field]) => body[field] !== undefined);
  const changed = { ...card, ...Object.fromEntries(named.map(([field, read]) => [field, read(body[field])])) };
  // Called for its check alone. It looks at the merged card, so an update may leave the name out
  // as long as the card has one.
  text(changed.company_name, 254);
  // Addresses and pictures keep extra fields from the request, so the readers' own limits don't
  // bound the size of the whole.
  if (JSON.stringify(changed).length > 100_000) throw badRequest('too_long');
  return changed;
}

/** The map looks for cards by their addresses. */
export function storeCard({ db }: Pick<Call, 'db'>, { card, ...row }: Omit<CardRow, 'card'> & { card: Body }): void {
  db.put('business_cards', { ...row, card: asJson(card) }, 'id');
  // The addresses are written anew each time; otherwise one that was taken off the card would stay
  // on the map.
  db.run('DELETE FROM business_card_addresses WHERE card_id = ?', row.id);
  for (const [i, address] of (card.addresses as Body[]).entries()) {
    const { latitude, longitude, name } = address;
    const shown = asJson({ ...address, full_address: name });
    // Numbered by position from 1: a card "c" with two addresses has "c-1" and "c-2". Taking the
    // first away turns the second into "c-1", so these ids don't last.
    const id = `${row.id}-${i + 1}`;
    db.put('business_card_addresses', { id, card_id: row.id, address: shown, latitude, longitude });
  }
}

/** Opens the chat with the owner, which is called after the card. */
const linkOf = (call: Call, ownerId: string, cardId: string) => {
  const about = new URLSearchParams({ business_card_id: cardId, type: GroupInfoType.BUSINESS_CARD });
  // Leads to the owner's folder if there is one, and otherwise to the owner.
  return `${folderLink(call, findFolderOf(call.db, ownerId) ?? ownerId)}?${about}`;
};

function cardRecord(call: Call, { id, owner_id, card, expired_at }: CardRow): Complete<BusinessCard> {
  // The printed fields come first, so that the values worked out below them win over anything of
  // the same name in the JSON. A card counts as expired from the very millisecond of expired_at.
  return {
    ...(fromJson<Body>(card, {}) as Complete<BusinessCard>),
    id,
    user_id: owner_id,
    support_link: linkOf(call, owner_id, id),
    card_limit_type: expired_at === null ? CardLimitType.UNLIMITED : CardLimitType.LIMITED,
    expired_at: expired_at === null ? null : new Date(expired_at).toISOString(),
    is_expired: expired_at !== null && expired_at <= Date.now(),
  };
}

// --- The owner's cards ---

const cardsOf = ({ db }: Call, ownerId: string) =>
  db.all<CardRow>('SELECT * FROM business_cards WHERE owner_id = ? ORDER BY rowid', ownerId);

function requireOwn(call: Call, cardId: unknown): CardRow {
  const wanted = text(cardId);
  const row = cardsOf(call, call.me).find(({ id }) => id === wanted);
  if (!row) throw notFound();
  return row;
}

const answer = (call: Call, id: string) => cardRecord(call, requireOwn(call, id));

function listCards(rows: readonly CardRow[], body: Body, call: Call): BusinessCardListAnswer {
  const { limit, offset } = page(body);
  // Pages are cut from rows that the caller of this function has already filtered, so hidden cards
  // don't use up places.
  return { items: rows.slice(offset, offset + limit).map(row => cardRecord(call, row)) };
}

/** One card is free. */
function create(body: Body, call: Call) {
  // A new card is public in both places unless the request says otherwise. The fields are read
  // before any points are taken, so a refused card costs nothing.
  const card = withChanges({ ...emptyCard, is_public_on_map: true, is_public_on_profile: true }, body);
  const isFree = cardsOf(call, call.me).length === 0;
  if (!isFree) takePoints(call.db, call.me, CARD_FEE, 'CREATE_BUSINESS_CARD');
  const id = randomUUID();
  storeCard(call, { id, owner_id: call.me, card, expired_at: isFree ? null : Date.now() + PERIOD });
  return answer(call, id);
}

function update(body: Body, call: Call) {
  // The owner and the expiry are carried over in the rest of the row, so editing a card doesn't
  // prolong it.
  const { card, ...row } = requireOwn(call, body.card_id);
  storeCard(call, { ...row, card: withChanges(fromJson(card, {}), body) });
  return answer(call, row.id);
}

function renew(body: Body, call: Call) {
  const { id, expired_at } = requireOwn(call, body.card_id);
  // The free card has no period to prolong, and must not be given one.
  if (expired_at === null) throw badRequest();
  takePoints(call.db, call.me, CARD_FEE, 'RENEW_BUSINESS_CARD');
  // Time that is left isn't lost: a card with 5 days to go then has 35. One that ran out 5 days
  // ago gets 30 days from now, not 25.
  call.db.update('business_cards', { expired_at: Math.max(expired_at, Date.now()) + PERIOD }, 'id = ?', id);
  return answer(call, id);
}

const ownerRoutes: Routes = {
  'account/business-card/list': forMembers((body, call) => listCards(cardsOf(call, call.me), body, call)),
  'account/business-card/create': forMembers(create),
  'account/business-card/update': forMembers(update),
  'account/business-card/renew': forMembers(renew),
  'account/business-card/delete': forMembers((body, call) => {
    const { id } = requireOwn(call, body.card_id);
    // Its rows in the address table are declared to go with it by the cascade.
    call.db.run('DELETE FROM business_cards WHERE id = ?', id);
    return { is_deleted: true };
  }),
};

// --- What others see ---

function maskNumber(phone: unknown) {
  // No default country is given, so a number needs its country code to be understood: "+82
  // 10-1234-5678" is masked as "(+82) 1012345678". One that can't be parsed gives an empty list,
  // which flatMap drops, so it is never shown unmasked.
  const number = parsePhoneNumberFromString(String(phone));
  return number ? maskPhone(`(+${number.countryCallingCode}) ${number.nationalNumber}`) : [];
}

/** As the app shows the card to others. It would mask what it gets, but whoever asks needn't be the app. */
const masked = (card: Complete<BusinessCard>): Complete<BusinessCard> => ({
  ...card,
  phone_numbers: card.phone_numbers?.flatMap(maskNumber) ?? null,
  email: maskEmail(card.email) || null,
});

/**
 * Whether the owner has sent the card into a chat of the caller's, or somebody else has passed it on. Anybody can write
 * a message that names a card, so one that was passed on counts only if it has the number and the address already.
 */
const wasSent = ({ db, me }: Call, { id, owner_id, card }: CardRow) =>
  !!db.one(
    `SELECT 1 FROM members JOIN messages USING (group_id)
     WHERE person_id = ? AND is_active AND type = 'BUSINESS_CARD' AND json_extract(content, '$.data.id') = ?
     AND (author_id = ? OR (json_extract(content, '$.data.phone_numbers') IS json_extract(?, '$.phone_numbers')
       AND json_extract(content, '$.data.email') IS json_extract(?, '$.email')))`,
    me,
    id,
    owner_id,
    card,
    card,
  );

/**
 * The free card has no expiry and so is never over.
 */
const isOver = ({ expired_at }: CardRow) => expired_at !== null && expired_at <= Date.now();

function listPublic(body: Body, call: Call) {
  // Expired and hidden cards are left out for the owner too; the owner's full list has its own
  // route. A card without the flag counts as hidden.
  const rows = cardsOf(call, text(body.user_id)).filter(
    row => !isOver(row) && fromJson<Body>(row.card, {}).is_public_on_profile === true,
  );
  const { items } = listCards(rows, body, call);
  return { items: items.map(card => (card.user_id === call.me ? card : masked(card as Complete<BusinessCard>))) };
}

/** Also of a card that is hidden from map and profile: its owner may have sent it. */
function detail(body: Body, call: Call) {
  const row = call.db.one<CardRow>('SELECT * FROM business_cards WHERE id = ?', text(body.card_id));
  if (!row) throw notFound();
  const card = cardRecord(call, row);
  // An expired card can still be opened here, with is_expired set. Just the owner and those it was
  // sent to see the contacts unmasked.
  return row.owner_id === call.me || wasSent(call, row) ? card : masked(card);
}

/**
 * One address joined with its card, so a card with three addresses gives three such rows.
 */
interface AddressRow extends Pick<CardRow, 'owner_id' | 'card'> {
  id: string;
  card_id: string;
  address: string;
  latitude: number;
  longitude: number;
}

/**
 * Ends inside its WHERE clause, so that a further condition can be added with AND. SQLite's
 * unixepoch() counts seconds while expired_at is in milliseconds, hence the factor. Cards of
 * owners whose delete_at is set are left out.
 */
const ADDRESSES = `SELECT business_card_addresses.*, owner_id, card
  FROM business_card_addresses JOIN business_cards ON business_cards.id = card_id
  JOIN people ON people.id = owner_id AND delete_at IS NULL
  WHERE json_extract(card, '$.is_public_on_map') = 1 AND (expired_at IS NULL OR expired_at > unixepoch() * 1000)`;

/** Whoever finds a card on the map can write to its owner; the number and the e-mail address stay the owner's own. */
function cardOf(call: Call, { owner_id, card_id, card }: AddressRow) {
  // The contacts are taken out first and put back for the owner alone; for others the spread of
  // false adds nothing.
  const { phone_numbers, email, ...shown } = fromJson<Body>(card, {}) as Complete<BusinessCard>;
  return {
    ...shown,
    ...(call.me === owner_id && { phone_numbers, email }),
    support_link: linkOf(call, owner_id, card_id),
    user_id: owner_id,
    card_id,
  };
}

/**
 * The id is that of the address, so two places of one card stay distinct while sharing
 * business_card_id.
 */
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
  // In kilometres, 10 if the request names none. An address exactly at that distance is included.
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
  const keyword = text(body.keyword);
  // Compares the company's name alone. The filter runs on the parsed card, after the query has
  // dropped hidden and expired ones.
  const found = call.db
    .all<AddressRow>(ADDRESSES)
    .filter(row => includeText(fromJson<{ company_name?: string }>(row.card, {}).company_name, keyword));
  const address_cards = found.map((row): SuggestedCard => {
    const { latitude, longitude } = row;
    // The map's search expects the coordinates beside the address too, so they are added at the
    // top level.
    return Object.assign(onMap(call, row), { business_card_id: row.card_id, latitude, longitude });
  });
  return { address_cards, businesses: [], address_suggestions: [] };
}

const publicRoutes: Routes = {
  'account/business-card/public': forVisitors(listPublic),
  'account/business-card/detail': forVisitors(detail),
  'account/business-card/by-location': forVisitors(near),
  'account/business-card/search-on-map': forVisitors(search),
  'account/business-card/get-addresses-of-card': forVisitors((body, call): CardsOnMapAnswer => ({
    address_cards: call.db
      .all<AddressRow>(`${ADDRESSES} AND card_id = ?`, text(body.card_id))
      .map(row => onMap(call, row)),
  })),
};

const tables = `
CREATE TABLE IF NOT EXISTS business_cards (
  id TEXT PRIMARY KEY,
  owner_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  -- What is printed on it.
  card TEXT NOT NULL DEFAULT '{}',
  -- Null for the free card.
  expired_at INTEGER
);
CREATE INDEX IF NOT EXISTS business_cards_by_owner ON business_cards (owner_id);

CREATE TABLE IF NOT EXISTS business_card_addresses (
  id TEXT PRIMARY KEY,
  card_id TEXT NOT NULL REFERENCES business_cards (id) ON DELETE CASCADE,
  address TEXT NOT NULL DEFAULT '{}',
  latitude REAL NOT NULL,
  longitude REAL NOT NULL
);
`;

/** Some back-ends have records in place of phone numbers. */
const plain: PlainRules = {
  calls: { 'account/business-card/list': { answer: emptyListsAsNull } },
  records: [
    {
      has: ['company_name', 'phone_numbers'],
      // Each number is wrapped in a record. readPhone takes that form as well, so a card sent back
      // in it can still be saved.
      becomes: card => ({
        ...emptyListsAsNull(card),
        phone_numbers: (card.phone_numbers as unknown[]).map(number => ({ number })),
      }),
    },
  ],
};

export const businessCardsFeature: Feature = {
  tables,
  routes: { social: { ...ownerRoutes, ...publicRoutes } },
  plain,
};
