import { startActivityAsync } from 'expo-intent-launcher';
import type { Contacts } from './types';

export const contacts: Contacts = {
  /** This build includes no library that reads contacts. */
  available: false,
  readAll: async () => [],

  async openNewContactForm({ displayName, givenName, familyName, company, jobTitle, phoneNumbers, emailAddresses }) {
    const [phone, secondPhone] = phoneNumbers ?? [];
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
