/*
 * Feeds phone contacts into a lettered list, using the phone number as the key, so no two contacts
 * passed in may share one.
 */
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import type { PhoneContact } from '../functions/phoneContacts';
import { ContactItemComponent } from './ContactItemComponent';
import { LetteredList } from './LetteredList';

/**
 * Upper case puts "a" and "A" under one letter; a contact without a first character gets the empty
 * string.
 */
const letterOf = ({ firstCharacter = '' }: PhoneContact) => firstCharacter.toUpperCase();

/** The contact book with a bar of its letters. */
export const ContactList = ({ contacts, textSearch }: { contacts: readonly PhoneContact[]; textSearch?: string }) => (
  <LetteredList
    data={contacts}
    extraData={textSearch}
    letterOf={letterOf}
    keyExtractor={({ phone }) => phone}
    renderItem={({ item }) => <ContactItemComponent contactModel={item} textSearch={textSearch} />}
    empty={<EmptyScreen />}
  />
);
