/*
 * Mounts the hook with one business, then switches it twice while requests are still open. The
 * mock keeps each request's resolver by id, which lets the test answer them in any order.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { socialApi } from '@/core/network/services/registry';
import { mountHook } from '@tests/helpers/mount';
import { useTovikShoppingMallLink } from './useTovikShoppingMallLink';

test('a row that a list reuses never leads to the shop that it showed before', async () => {
  const answers = new Map<unknown, () => void>();
  vi.spyOn(socialApi, 'createTovikDynamicLink').mockImplementation(
    ({ data: { id } }) => new Promise(resolve => answers.set(id, () => resolve({ dynamic_link: `https://${id}` }))),
  );
  const answer = (id: string) => act(async () => answers.get(id)?.());
  const { current, update, unmount } = await mountHook(useTovikShoppingMallLink, 'bakery');
  await answer('bakery');
  expect(current().tovikLink).toBe('https://bakery');

  await update('cafe');
  expect(current().tovikLink).toBe('');
  await update('books');
  await answer('books');
  // Cafe was asked for before books but answers after it, so this late answer must be ignored.
  await answer('cafe');
  expect(current().tovikLink).toBe('https://books');
  await unmount();
});
