import { expect, test, vi } from 'vitest';
import { registerOwnPhone } from '@/core/i18n/ownPhone';
import { socialApi } from '@/core/network/services/registry';
import { contacts } from '@/core/platform/contacts';
import { permissions } from '@/core/platform/permissions';
import { clearZustandStore } from '@/core/storage/clearData';
import { getLastContactsList } from '@/core/storage/settings';
import { setToken } from '@/core/storage/signInKeys';
import { nextGeneration } from '@/core/utils/generation';
import { syncContacts } from './syncContacts';

const entry = (displayName: string, ...numbers: string[]) => ({
  displayName,
  phoneNumbers: numbers.map(number => ({ label: '', number })),
});

test('only what the server hasn’t confirmed is uploaded, and accounts found earlier stay', async () => {
  setToken('token');
  registerOwnPhone(() => '821099990000');
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.spyOn(permissions, 'request').mockResolvedValue('granted');
  // The person's own number is in many contact books.
  const book = [
    entry('Me', '010-9999-0000'),
    entry('Mum', '010-1234-5678', '+84 91 234 5678'),
    entry('Mum again', '01012345678'),
    entry('Police', '112'),
  ];
  vi.spyOn(contacts, 'readAll').mockImplementation(async () => book);
  const upload = vi.spyOn(socialApi, 'syncContacts');
  const mum = { id: 'mum', name: 'Mum', phone: '821012345678' };
  const hers = [
    { name: 'Mum', phone: '+821012345678' },
    { name: 'Mum', phone: '+84912345678' },
    { name: 'Police', phone: '112' },
  ];

  upload.mockRejectedValueOnce(new Error('offline'));
  expect(await syncContacts()).toMatchObject(hers);
  upload.mockResolvedValueOnce({ users: [mum] });
  await syncContacts();
  await syncContacts();
  book.push(entry('Ann', '010 2222 3333'));
  upload.mockResolvedValueOnce({ users: [] });

  expect((await syncContacts())?.map(({ user }) => user)).toEqual([undefined, mum, undefined, undefined]);
  expect(upload.mock.calls.flat()).toEqual([
    { contacts: hers },
    { contacts: hers },
    { contacts: [{ name: 'Ann', phone: '+821022223333' }] },
  ]);

  book.push(entry('Bob', '010 4444 5555'));
  upload.mockImplementationOnce(async () => {
    nextGeneration();
    return { users: [] };
  });
  await syncContacts();
  expect(getLastContactsList(), 'what comes after signing out is not left for the next person').not.toContain('Bob');
});

test('who signs in while somebody else’s contacts are still being matched gets a list of their own', async () => {
  setToken('token');
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.spyOn(permissions, 'request').mockResolvedValue('granted');
  vi.spyOn(contacts, 'readAll').mockResolvedValue([entry('Cho', '010 6666 7777')]);
  vi.spyOn(socialApi, 'syncContacts').mockResolvedValue({ users: [] });
  const before = syncContacts();
  nextGeneration();
  await clearZustandStore();
  expect(await syncContacts()).toMatchObject([{ name: 'Cho' }]);
  expect(await before).toBeUndefined();
});
