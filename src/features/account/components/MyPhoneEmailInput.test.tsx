/*
 * Checks for which kinds of typed text the field shows a country before it.
 */
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { mount } from '@tests/helpers/mount';
import { MyPhoneEmailInput } from './MyPhoneEmailInput';

// Its flag would be fetched.
vi.mock('./CountryOfNumber', () => ({ CountryOfNumber: () => 'Country' }));

test.each([
  ['a national number', '0105', 'Country'],
  ['one in Arabic digits', '٠١٠٥', 'Country'],
  ['a whole number', '+8210', ''],
  ['an address', 'emma@', ''],
])('what stands before %s', async (_, value, shown) => {
  const { unmount } = await mount(<MyPhoneEmailInput value={value} phoneCode="+82" />);
  expect(document.body.textContent).toBe(shown);
  await unmount();
});
