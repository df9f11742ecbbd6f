/*
 * Checks that `toVCard` keeps each value within its own line of the card.
 */
import { expect, test } from 'vitest';
import { toVCard } from './vCard';

test('a name can’t add fields of its own to the card', () => {
  const card = toVCard({
    displayName: 'Kim; Mina\nTEL:666',
    familyName: 'Kim',
    phoneNumbers: [{ label: 'mobile', number: '+82 10-1234-5678' }],
    emailAddresses: [{ label: 'work\r\nX', email: 'mina@example.com' }],
  });
  // A smuggled line break would show up here as an extra element. The label keeps only its
  // letters, hence `WORKX`.
  expect(card.split('\r\n')).toEqual([
    'BEGIN:VCARD',
    'VERSION:3.0',
    'FN:Kim\\; Mina\\nTEL:666',
    'N:Kim;;;;',
    'TEL;TYPE=MOBILE:+82 10-1234-5678',
    'EMAIL;TYPE=WORKX:mina@example.com',
    'END:VCARD',
    '',
  ]);
});
