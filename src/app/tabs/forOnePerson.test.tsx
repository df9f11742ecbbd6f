/*
 * Mounts the layout around a plain input and changes the user id beneath it. The input keeps its
 * text in the DOM alone, so an empty field proves that it was mounted anew.
 */
import { act, type ReactNode } from 'react';
import { expect, test, vi } from 'vitest';
import { setUid } from '@/core/storage/signInKeys';
import { mount } from '@tests/helpers/mount';
import { forOnePerson } from './forOnePerson';

vi.mock('@/core/store/useAuth', () => ({ useAuth: () => true }));
vi.mock('../inOneLanguage', () => ({ inOneLanguage: ({ children }: { children: ReactNode }) => children }));

test('what a guest has typed is still there when they have signed in, but not for the next person', async () => {
  const { unmount } = await mount(forOnePerson({ children: <input /> }));
  const field = () => document.querySelector('input')!;
  field().value = 'soup';
  // From nobody to somebody the key stays 0.
  await act(async () => setUid('ada'));
  expect(field().value).toBe('soup');
  // From one person to another the key goes from 0 to 1.
  await act(async () => setUid('bo'));
  expect(field().value).toBe('');
  await unmount();
});
