/*
 * Checks that a failed preload merely rejects, while a failed `load` also asks for the reload. The
 * platform module is mocked, so nothing is fetched or reloaded.
 */
import { expect, test, vi } from 'vitest';
import { reloadIfReplaced } from '@/core/platform/laterScript';
import { laterCode, preloadLaterCode } from './laterCode';

vi.mock('@/core/platform/laterScript', () => ({ fetchLaterScript: async () => {}, reloadIfReplaced: vi.fn() }));

test('the page reloads for a file that a newer version has replaced only once somebody needs it', async () => {
  // Creating it is enough for `preloadLaterCode` to find it: the preload fails with this loader's
  // 404.
  const code = laterCode(() => Promise.reject(new Error('404')));
  await expect(preloadLaterCode(async () => {})).rejects.toThrow('404');
  expect(reloadIfReplaced).not.toHaveBeenCalled();
  await expect(code.load()).rejects.toThrow('404');
  expect(reloadIfReplaced).toHaveBeenCalledOnce();
});
