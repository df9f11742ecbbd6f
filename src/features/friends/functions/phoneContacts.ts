import type { UserRecord } from '@/core/network/answers/profiles';
import type { Contact } from '@/core/platform/contacts/types';
import { getCorrectPhone } from '@/core/utils/phone';
import { getFirstCharacter } from '@/core/utils/text';
import { ProfileType } from '../constants/profileType';

/** One number of the phone's contact book. */
export interface PhoneContact {
  name: string;
  /** A path on this device. */
  avatar?: string;
  /** "+" and digits. */
  phone: string;
  /** The account that has this number. */
  user?: UserRecord;
  firstCharacter?: string;
}

/** One entry for each number. A national number gets `dialCode`, the person's own. */
export function readBook(book: readonly Contact[], dialCode: string): PhoneContact[] {
  const entries = new Map<string, PhoneContact>();
  for (const { displayName, familyName = '', givenName = '', thumbnailPath, phoneNumbers } of book) {
    const name = (displayName || `${familyName} ${givenName}`).trim();
    for (const { number } of phoneNumbers) {
      const phone = getCorrectPhone(dialCode, number.replace(/[^\d+]/g, ''));
      if (phone && !entries.has(phone)) entries.set(phone, { name, avatar: thumbnailPath, phone });
    }
  }
  return [...entries.values()];
}

/** The same digits for a number in any written form. */
export const comparablePhone = (phone: string | null | undefined, dialCode: string) =>
  (phone ?? '').replace(/^0/, dialCode).replace(/\D/g, '');

const letters = new Intl.Collator(['en', 'ko', 'ja'], { sensitivity: 'base', ignorePunctuation: true });

/** Gives the entries their accounts and first letters, and sorts them by those. */
export function withAccounts(entries: readonly PhoneContact[], users: readonly UserRecord[], dialCode: string) {
  const byPhone = new Map(users.map(user => [comparablePhone(user.phone, dialCode), user]));
  return entries
    .map((entry): PhoneContact => {
      const user = byPhone.get(comparablePhone(entry.phone, dialCode));
      return { ...entry, user, firstCharacter: getFirstCharacter(user?.name || entry.name) };
    })
    .sort((a, b) => letters.compare(a.firstCharacter ?? '', b.firstCharacter ?? ''));
}

/** What the profile screen shows of somebody without an account. */
export const makeDraftContactProfile = ({ name, phone, avatar }: PhoneContact) => ({
  name,
  type: ProfileType.DRAFT_PROFILE,
  user: { id: phone, name, phone, avatar },
});
