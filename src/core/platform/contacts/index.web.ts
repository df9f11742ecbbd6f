import { downloads } from '../downloads';
import type { Contacts } from './types';
import { toVCard } from './vCard';

interface ChosenContact {
  name?: string[];
  tel?: string[];
}

/** The Contact Picker API of some mobile browsers. The user selects which contacts the page gets. */
interface ContactPicker {
  select(properties: string[], options: { multiple: boolean }): Promise<ChosenContact[]>;
}

const picker = (globalThis.navigator as { contacts?: ContactPicker } | undefined)?.contacts;

export const contacts: Contacts = {
  available: picker !== undefined,

  async readAll() {
    // Rejects unless called from a user gesture.
    const chosen = await picker?.select(['name', 'tel'], { multiple: true }).catch(() => []);
    return (chosen ?? []).map(({ name, tel }) => ({
      displayName: name?.[0],
      phoneNumbers: (tel ?? []).map(number => ({ label: '', number })),
    }));
  },

  /** Downloads a vCard that the user can open in any contacts app. */
  async openNewContactForm(contact) {
    await downloads.handOut(`data:text/vcard;charset=utf-8,${encodeURIComponent(toVCard(contact))}`, 'contact.vcf');
  },
};
