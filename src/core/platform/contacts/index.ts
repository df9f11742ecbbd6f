/*
 * Reads the contact book with expo-contacts, and hands a new contact to Android's own insert form
 * as intent extras.
 */
import { Contact, ContactField } from 'expo-contacts';
import { startActivityAsync } from 'expo-intent-launcher';
import type { Contacts } from './types';

export const contacts: Contacts = {
  available: true,

  async readAll() {
    const { FULL_NAME, GIVEN_NAME, FAMILY_NAME, THUMBNAIL, PHONES } = ContactField;
    const book = await Contact.getAllDetails([FULL_NAME, GIVEN_NAME, FAMILY_NAME, THUMBNAIL, PHONES]);
    // Null becomes undefined for the optional fields, while a phone's missing label or number
    // becomes an empty string.
    return book.map(({ fullName, givenName, familyName, thumbnail, phones }) => ({
      displayName: fullName ?? undefined,
      givenName: givenName ?? undefined,
      familyName: familyName ?? undefined,
      thumbnailPath: thumbnail ?? undefined,
      phoneNumbers: (phones ?? []).map(({ label, number }) => ({ label: label ?? '', number: number ?? '' })),
    }));
  },

  async openNewContactForm({ displayName, givenName, familyName, company, jobTitle, phoneNumbers, emailAddresses }) {
    // The form gets two phone numbers and one email address at most; further ones are dropped.
    const [phone, secondPhone] = phoneNumbers ?? [];
    // Without a display name, the other two are joined: "Mina" and "Kim" give "Mina Kim", and one
    // alone stands without a space.
    const extra: Record<string, string | undefined> = {
      name: displayName || [givenName, familyName].filter(Boolean).join(' '),
      company,
      job_title: jobTitle,
      phone: phone?.number,
      secondary_phone: secondPhone?.number,
      email: emailAddresses?.[0]?.email,
    };
    await startActivityAsync('android.intent.action.INSERT', {
      type: 'vnd.android.cursor.dir/raw_contact',
      extra: Object.fromEntries(Object.entries(extra).filter(([, text]) => text)),
    });
  },
};
