import { downloads } from '../downloads';
import type { Contacts } from './types';
import { toVCard } from './vCard';

interface ChosenContact {
  name?: string[];
  tel?: string[];
}

/** Some phones' browsers let a page ask for contacts. The person chooses which ones it gets. */
interface ContactPicker {
  select(properties: string[], options: { multiple: boolean }): Promise<ChosenContact[]>;
}

const picker = (globalThis.navigator as { contacts?: ContactPicker } | undefined)?.contacts;

export const contacts: Contacts = {
  available: picker !== undefined,

  async readAll() {
    // Refused unless it is asked for by a touch.
    const chosen = await picker?.select(['name', 'tel'], { multiple: true }).catch(() => []);
    return (chosen ?? []).map(({ name, tel }) => ({
      displayName: name?.[0],
      phoneNumbers: (tel ?? []).map(number => ({ label: '', number })),
    }));
  },

  /** A card to open with whatever contact book the person uses. */
  async openNewContactForm(contact) {
    await downloads.handOut(`data:text/vcard;charset=utf-8,${encodeURIComponent(toVCard(contact))}`, 'contact.vcf');
  },
};
