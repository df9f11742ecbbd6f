/*
 * Keeps each member's contact book and tells them which of its numbers have accounts. An upload is
 * merged into the stored book, the book is cut to its limit, and then the whole book is matched
 * against people. The names found are copied into the caller's relations, which nameFor reads
 * later.
 */
import type { ContactSyncAnswer } from '@/core/network/answers/profiles';
import { phoneDigits } from '../kernel/accounts';
import { forMembers, type Call } from '../kernel/calls';
import type { Feature } from '../kernel/feature';
import type { PlainCall } from '../kernel/plain';
import { isRecord, optionalText, records, type Body } from '../kernel/reading';
import { relate, relationsOf, userRecord, type Person } from './people';

const LONGEST_UPLOAD = 10_000;
const LONGEST_BOOK = 30_000;

/**
 * Entries whose phone yields no digits are dropped. A missing name becomes an empty string, as the
 * column can't be null.
 */
const numbersIn = (body: Body) =>
  records(body.contacts, LONGEST_UPLOAD).flatMap(({ phone, name }) => {
    const digits = phoneDigits(optionalText(phone) ?? '');
    return digits ? [{ phone: digits, name: optionalText(name) ?? '' }] : [];
  });

/** A device uploads what has changed in its book. The answer names everybody in the whole book who has an account. */
function syncContacts(body: Body, call: Call): ContactSyncAnswer {
  for (const { phone, name } of numbersIn(body)) {
    const entry = 'INSERT INTO phone_books (person_id, phone, name) VALUES (?, ?, ?)';
    call.db.run(`${entry} ON CONFLICT DO UPDATE SET name = excluded.name`, call.me, phone, name);
  }
  // LIMIT -1 means no limit, so this selects all that lies beyond the 30,000 highest rowids. Of
  // 30,005 entries the five lowest go.
  const oldest = 'SELECT rowid FROM phone_books WHERE person_id = ? ORDER BY rowid DESC LIMIT -1 OFFSET ?';
  call.db.run(`DELETE FROM phone_books WHERE rowid IN (${oldest})`, call.me, LONGEST_BOOK);

  const found = call.db.all<Person & { entered_name: string }>(
    `SELECT people.*, phone_books.name AS entered_name FROM phone_books JOIN people ON people.phone = phone_books.phone
      WHERE phone_books.person_id = ?1 AND people.id <> ?1 AND delete_at IS NULL
        AND NOT EXISTS (SELECT 1 FROM relations WHERE person_id = people.id AND other_id = ?1 AND type = 'BLOCK')
      ORDER BY people.name`,
    call.me,
  );
  // Has to run before relationsOf, or the answer would lack names that were just uploaded. An
  // empty name is stored as null and clears an earlier one.
  for (const { id, entered_name } of found) relate(call.db, call.me, id, { contact_name: entered_name || null });
  const ids = found.map(({ id }) => id);
  const relations = relationsOf(call.db, call.me, ids);
  const users = found.map(person =>
    // Whoever has the number in their book knows it already.
    Object.assign(userRecord(person, relations.get(person.id)), { phone: person.phone ?? undefined }),
  );
  return { users };
}

/** A back-end need only look up what is uploaded. */
function onlyUploaded(): PlainCall {
  // Filled by request and read by answer, which compares it with the phone that syncContacts adds
  // to each user.
  let uploaded = new Set<unknown>();
  return {
    request(body) {
      uploaded = new Set(numbersIn(body).map(({ phone }) => phone));
      return body;
    },
    answer: ({ users }) => ({
      users: Array.isArray(users) ? users.filter(user => isRecord(user) && uploaded.has(user.phone)) : users,
    }),
  };
}

const tables = `
-- The numbers of a person's contact book, as digits with the country's code.
CREATE TABLE IF NOT EXISTS phone_books (
  person_id TEXT NOT NULL REFERENCES people (id) ON DELETE CASCADE,
  phone TEXT NOT NULL,
  name TEXT NOT NULL,
  UNIQUE (person_id, phone)
);
`;

export const phoneBooksFeature: Feature = {
  tables,
  routes: { social: { 'account/sync/contact': forMembers(syncContacts) } },
  plain: { calls: { 'account/sync/contact': onlyUploaded() } },
};
