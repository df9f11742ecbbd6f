/*
 * Checks that a guest's link reaches `openUrl` with the language added, after `?` if the link has
 * no query yet and after `&` if it has one.
 */
import { expect, test, vi } from 'vitest';
import { setToken } from '@/core/storage/signInKeys';
import { openUrl } from '@/core/utils/actions/links';
import { openChatCsBusiness } from './openChatCsBusiness';

vi.mock('@/core/platform/database', () => import('@/core/platform/database/index.node'));
vi.mock(import('@/core/utils/actions/links'), async load => ({ ...(await load()), openUrl: vi.fn(async () => {}) }));

test.each([
  ['https://vemochat.example/channel/f1', 'https://vemochat.example/channel/f1?lang=en'],
  ['https://vemochat.example/?data=f1&type=CHANNEL', 'https://vemochat.example/?data=f1&type=CHANNEL&lang=en'],
])('a guest opens %s in their language', async (link, opened) => {
  // Makes `isLoggedApp` false, which leads to the browser branch.
  setToken('');
  await openChatCsBusiness(link);
  expect(openUrl).toHaveBeenLastCalledWith(opened);
});
