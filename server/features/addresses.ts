/*
 * Keeps each member's shipping addresses, at most five, one of them the default. What the app
 * sends is checked field by field and stored as one JSON text, while id, owner and default mark
 * have columns of their own. Create and update end by reading the row back, so the answer shows
 * what was stored. Every lookup goes through the caller's own list, so another person's address
 * counts as not found.
 */
import { randomInt } from 'node:crypto';
import type { AddressAnswer, AddressListAnswer, UserAddress } from '@/core/network/answers/addresses';
import { forMembers, type Call, type Routes } from '../kernel/calls';
import type { Complete } from '../kernel/complete';
import { asJson, fromJson } from '../kernel/database';
import type { Feature } from '../kernel/feature';
import { arbitraryAnswer, emptyListsAsNull, type PlainRules } from '../kernel/plain';
import { flag, numberOrNaN, optionalNumber, optionalText, recordOr, text, type Body } from '../kernel/reading';
import { badRequest, notFound } from '../kernel/refusal';

/**
 * Checked before a new row is added: with four held a fifth is accepted, with five a sixth is
 * refused.
 */
const MOST_ADDRESSES = 5;

interface AddressRow {
  id: string;
  person_id: string;
  /**
   * 1 or 0. makeDefault alone sets it to 1, which keeps it to one row per person.
   */
  is_default: number;
  /** The fields that the app has sent. */
  fields: string;
}

/** The regions only help to search, so an address with a strange one is still good. */
const regionId = (value: unknown) => {
  // Fractions, NaN and numbers too large to be exact become null instead of refusing the whole
  // address.
  const id = numberOrNaN(value);
  return Number.isSafeInteger(id) ? id : null;
};

/**
 * Builds the complete set of fields each time, so an update replaces all of them: an optional
 * field that is left out is cleared, not kept.
 */
function readFields(body: Body): Omit<Complete<UserAddress>, 'id' | 'display_address' | 'is_default'> {
  const note = recordOr(body.note, {}, 2000);
  return {
    full_name: text(body.full_name, 254),
    phone_number: text(body.phone_number, 30),
    name: text(body.name, 1000),
    detail_address: optionalText(body.detail_address, 254) ?? '',
    country: regionId(body.country),
    province: regionId(body.province),
    district: regionId(body.district),
    ward: regionId(body.ward),
    latitude: optionalNumber(body.latitude) ?? null,
    longitude: optionalNumber(body.longitude) ?? null,
    note: {
      deliverType: optionalText(note.deliverType) ?? null,
      note: optionalText(note.note, 254) ?? null,
      needPassCode: note.needPassCode === undefined ? null : flag(note.needPassCode),
      passCode: optionalText(note.passCode, 254) ?? null,
    },
  };
}

function addressRecord({ id, is_default, fields }: AddressRow): UserAddress {
  const known = fromJson<Body>(fields, {}) as ReturnType<typeof readFields>;
  // Empty parts drop out before joining: "12 Hill Road" and "Floor 3" give "12 Hill Road, Floor
  // 3", and without a detail no comma is left over.
  const display_address = [known.name, known.detail_address].filter(Boolean).join(', ');
  return { ...known, id, is_default: is_default === 1, display_address };
}

/**
 * In the order of adding, on which the choice of the next default in address/delete relies.
 */
const addressesOf = ({ db, me }: Call) =>
  db.all<AddressRow>('SELECT * FROM shipping_addresses WHERE person_id = ? ORDER BY rowid', me);

function requireOwn(call: Call, id: unknown): AddressRow {
  const wanted = text(id);
  const row = addressesOf(call).find(address => address.id === wanted);
  if (!row) throw notFound();
  return row;
}

/**
 * One statement marks the chosen row and clears the others, as id = ? yields 1 or 0 for each row.
 */
const makeDefault = ({ db, me }: Call, id: string) =>
  db.run('UPDATE shipping_addresses SET is_default = (id = ?) WHERE person_id = ?', id, me);

const answer = (call: Call, id: string): AddressAnswer => ({ address: addressRecord(requireOwn(call, id)) });

const routes: Routes = {
  'address/list': forMembers((_, call): AddressListAnswer => ({ addresses: addressesOf(call).map(addressRecord) })),

  'address/create': forMembers((body, call) => {
    const known = addressesOf(call);
    if (known.length >= MOST_ADDRESSES) throw badRequest('too_many_addresses');
    // Below 2 ** 47 the id stays within what randomInt accepts and what a JavaScript number holds
    // exactly, so the plain rules can turn it into a number and back without loss.
    const id = String(randomInt(1, 2 ** 47));
    call.db.put('shipping_addresses', { id, person_id: call.me, is_default: 0, fields: asJson(readFields(body)) });
    // The first address becomes the default even when the app doesn't ask for it.
    if (known.length === 0 || flag(body.is_default)) makeDefault(call, id);
    return answer(call, id);
  }),

  'address/update': forMembers((body, call) => {
    const { id } = requireOwn(call, body.address_id);
    call.db.update('shipping_addresses', { fields: asJson(readFields(body)) }, 'id = ?', id);
    // A false flag changes nothing: the default moves only when another address is chosen or this
    // one is deleted.
    if (flag(body.is_default)) makeDefault(call, id);
    return answer(call, id);
  }),

  'address/delete': forMembers((body, call) => {
    const removed = requireOwn(call, body.address_id);
    call.db.run('DELETE FROM shipping_addresses WHERE id = ?', removed.id);
    const next = addressesOf(call)[0];
    // The oldest address left takes over, so a member with addresses isn't left without a default.
    // After the last one there is nothing to mark.
    if (removed.is_default && next) makeDefault(call, next.id);
    return { is_deleted: true };
  }),
};

const tables = `
CREATE TABLE IF NOT EXISTS shipping_addresses (
  id TEXT PRIMARY KEY,
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  is_default INTEGER NOT NULL,
  fields TEXT NOT NULL
);
CREATE INDEX IF NOT EXISTS shipping_addresses_by_person ON shipping_addresses (person_id);
`;

/** An id that was given out as a number has to come back as one. */
const withNumber = ({ address_id, ...body }: Body): Body =>
  typeof address_id === 'number' ? { ...body, address_id: String(address_id) } : body;

/**
 * Ids go out as numbers here and are turned back into strings on the way in, because requireOwn
 * compares them as strings.
 */
const plain: PlainRules = {
  calls: {
    'address/list': { answer: emptyListsAsNull },
    'address/update': { request: withNumber },
    'address/delete': { request: withNumber, ...arbitraryAnswer },
  },
  records: [{ has: ['display_address', 'is_default'], becomes: address => ({ ...address, id: Number(address.id) }) }],
};

export const addressesFeature: Feature = { tables, routes: { social: routes }, plain };
