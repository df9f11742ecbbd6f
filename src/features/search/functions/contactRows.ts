/*
 * Turns a list of contacts into one flat list of rows, in which each heading is followed by its
 * contacts.
 */
import type { PhoneContact } from '@/features/friends/functions/phoneContacts';

export type ContactRow = { letter: string } | { contact: PhoneContact };

const isDigit = (letter: string) => /^\d$/.test(letter);

/** The contacts under their first characters: digits first, then the letters in the order of the names. */
export function contactRows(contacts: readonly PhoneContact[]): ContactRow[] {
  const sections = new Map<string, PhoneContact[]>();
  for (const contact of contacts) {
    // A contact without a first character falls under an empty heading, which is ordered among the
    // letters.
    const letter = (contact.firstCharacter ?? '').toUpperCase();
    const section = sections.get(letter);
    if (section) section.push(contact);
    else sections.set(letter, [contact]);
  }
  // A Map keeps insertion order, so letters follow the incoming contacts; only digits are sorted
  // here.
  const letters = [...sections.keys()];
  const inOrder = [...letters.filter(isDigit).sort(), ...letters.filter(letter => !isDigit(letter))];
  const rows: ContactRow[] = [];
  for (const letter of inOrder) {
    rows.push({ letter });
    for (const contact of sections.get(letter)!) rows.push({ contact });
  }
  return rows;
}
