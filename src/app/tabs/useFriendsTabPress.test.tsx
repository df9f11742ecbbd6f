/*
 * Presses the friends tab without and then with a contact book, and counts the dialogs. It relies
 * on the stored first-request flag being still set at the start.
 */
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { contacts } from '@/core/platform/contacts';
import { permissions } from '@/core/platform/permissions';
import { showAlertDialog } from '@/core/utils/feedback';
import { mountHook } from '@tests/helpers/mount';
import { useFriendsTabPress } from './useFriendsTabPress';

vi.mock('@/core/platform/contacts', () => ({ contacts: { available: false } }));
// Only the dialog is replaced; the module's other exports stay real.
vi.mock('@/core/utils/feedback', async load => ({ ...(await load<object>()), showAlertDialog: vi.fn() }));

test('the contact book is asked for once, and never where there is none', async () => {
  vi.spyOn(permissions, 'check').mockResolvedValue('denied');
  const { current, unmount } = await mountHook(useFriendsTabPress);
  // Returns the running total, so a press that asks nothing repeats the previous number.
  const questions = () => {
    current()();
    return vi.mocked(showAlertDialog).mock.calls.length;
  };
  expect(questions()).toBe(0);
  vi.mocked(contacts, { partial: true }).available = true;
  // The first press asks and clears the flag, so the second leaves the total at 1.
  expect([questions(), questions()]).toEqual([1, 1]);
  await unmount();
});
