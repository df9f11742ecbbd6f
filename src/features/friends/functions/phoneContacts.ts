import type { UserRecord } from '@/core/network/answers/profiles';
import type { Contact } from '@/core/platform/contacts/types';
import { withPlainDigits } from '@/core/utils/digits';
import { formatPhone, getCorrectPhone, isShortNumber, isValidPhone, removeFirstPlus } from '@/core/utils/phone';
import { getFirstCharacter, sanitizeText } from '@/core/utils/text';
import { ProfileType } from '@/features/people/constants/profileType';
import { typedForms } from './typedForms';

/** One number of the phone's contact book. */
export interface PhoneContact {
  name: string;
  /** A path on this device. */
  avatar?: string;
  /** "+" and digits; a short number, such as 113, as it is saved. */
  phone: string;
  /** The account that has this number. */
  user?: UserRecord;
  firstCharacter?: string;
}

/** An entry without a name goes by its account's, or else by its number. */
export const getContactName = ({ name, user, phone }: PhoneContact) => name || user?.name || formatPhone(phone);

/** Adds an entry for each number that isn't there yet. A national number gets `dialCode`, the person's own. */
export function addToBook(entries: Map<string, PhoneContact>, contact: Contact, dialCode: string): void {
  const { displayName, familyName = '', givenName = '', thumbnailPath, phoneNumbers } = contact;
  const name = (displayName?.trim() || `${familyName} ${givenName}`).trim();
  for (const { number } of phoneNumbers) {
    const saved = withPlainDigits(number).replace(/[^\d+]/g, '');
    // In a small country, a whole number may be as short.
    const isShort = isShortNumber(saved) && !isValidPhone(dialCode, saved);
    const phone = isShort ? saved : getCorrectPhone(dialCode, saved);
    if (phone && !entries.has(phone)) entries.set(phone, { name, avatar: thumbnailPath, phone });
  }
}

/** The same digits for a number in any written form. */
export const comparablePhone = (phone: string | null | undefined, dialCode: string) =>
  (phone ?? '').replace(/^0/, dialCode).replace(/\D/g, '');

/**
 * Gives the entries their accounts and first letters. An answer names only accounts of what was uploaded, so an entry
 * keeps the account that it had unless another one is named.
 */
export function withAccounts(
  entries: readonly PhoneContact[],
  stored: readonly PhoneContact[],
  found: readonly UserRecord[],
  dialCode: string,
): PhoneContact[] {
  const known = new Map(stored.map(({ phone, user }) => [phone, user]));
  // Of several accounts with one number, the first one counts.
  const named = new Map([...found].reverse().map(user => [comparablePhone(user.phone, dialCode), user]));
  return entries.map(entry => {
    const user = named.get(comparablePhone(entry.phone, dialCode)) ?? known.get(entry.phone);
    return { ...entry, user, firstCharacter: getFirstCharacter(user?.name || entry.name) };
  });
}

/** Whom the person already has to do with, by account and by number. */
export interface KnownPeople {
  ids: ReadonlySet<string | null | undefined>;
  phones: ReadonlySet<string>;
}

interface Acquaintance {
  id: string;
  user_id?: string | null;
  phone?: string | null;
  user?: { phone?: string | null } | null;
}

export const knownPeople = (people: readonly Acquaintance[], dialCode: string): KnownPeople => ({
  // Of somebody who has only just been asked, no more than the profile's id is stored, which is the same.
  ids: new Set(people.map(({ id, user_id }) => user_id || id)),
  phones: new Set(people.map(({ user, phone }) => comparablePhone(user?.phone || phone, dialCode)).filter(Boolean)),
});

/** An entry's number is its "+" and the digits that are compared. */
export const strangersIn = (book: readonly PhoneContact[], { ids, phones }: KnownPeople) =>
  book.filter(({ user, phone }) => !ids.has(user?.id) && !phones.has(removeFirstPlus(phone)));

const searchTexts = new WeakMap<PhoneContact, string>();

/** Normalising thousands of names takes its time, so each is done once, and a sync does it before they are shown. */
export function searchTextOf(contact: PhoneContact): string {
  const known = searchTexts.get(contact);
  if (known !== undefined) return known;
  const text = [contact.name, contact.user?.name, contact.phone].map(part => sanitizeText(part) ?? '').join('\n');
  searchTexts.set(contact, text);
  return text;
}

/** Those in whose names or number the text occurs. A number is found in its national form, too. */
export function findContacts(contacts: readonly PhoneContact[], text: string): readonly PhoneContact[] {
  const forms = typedForms(text);
  if (forms.length === 0) return contacts;
  return contacts.filter(contact => forms.some(form => searchTextOf(contact).includes(form)));
}

/** What the profile screen shows of somebody without an account. */
export function makeDraftContactProfile(contact: PhoneContact) {
  const { phone, avatar } = contact;
  const name = getContactName(contact);
  return { name, type: ProfileType.DRAFT_PROFILE, user: { id: phone, name, phone, avatar } };
}
