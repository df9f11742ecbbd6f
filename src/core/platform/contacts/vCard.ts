import type { NewContact } from './types';

const escape = (text = '') => text.replace(/[\\,;]/g, '\\$&').replace(/\r?\n/g, '\\n');

/** Labels are our own words; a card's kinds are plain ones. */
const kind = (label: string) => label.replace(/[^a-z]/gi, '').toUpperCase() || 'OTHER';

/** A contact as a file that every contact book takes. */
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
