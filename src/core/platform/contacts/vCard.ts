import type { NewContact } from './types';

const escape = (text = '') => text.replace(/[\\,;]/g, '\\$&').replace(/\r?\n/g, '\\n');

/** Turns a free-form label into a vCard TYPE, which takes plain letters only. */
const kind = (label: string) => label.replace(/[^a-z]/gi, '').toUpperCase() || 'OTHER';

/** Serialises a contact as a vCard 3.0 file. */
export function toVCard(contact: NewContact): string {
  const { displayName, givenName, familyName, company, jobTitle, phoneNumbers = [], emailAddresses = [] } = contact;
  return [
    'BEGIN:VCARD',
    'VERSION:3.0',
    `FN:${escape(displayName || [givenName, familyName].filter(Boolean).join(' '))}`,
    `N:${escape(familyName)};${escape(givenName)};;;`,
    ...(company ? [`ORG:${escape(company)}`] : []),
    ...(jobTitle ? [`TITLE:${escape(jobTitle)}`] : []),
    ...phoneNumbers.map(({ label, number }) => `TEL;TYPE=${kind(label)}:${escape(number)}`),
    ...emailAddresses.map(({ label, email }) => `EMAIL;TYPE=${kind(label)}:${escape(email)}`),
    'END:VCARD',
    '',
  ].join('\r\n');
}
