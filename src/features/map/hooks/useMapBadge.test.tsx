import { expect, test, vi } from 'vitest';
import { mapApi } from '@/core/network/services/registry';
import { setToken, setUid } from '@/core/storage/signInKeys';
import { mountHook } from '@tests/helpers/mount';
import { useFetchMapBadge, useMapBadgeData } from './useMapBadge';

vi.mock('@/core/utils/hooks/useFocusEffectFetchApi', async () => ({
  useFocusEffectFetchApi: (await import('@/core/utils/hooks/useWatchedEffect')).useWatchedEffect,
}));

test('the numbers on somebody else’s page never take the place of one’s own', async () => {
  setToken('token');
  setUid('emma');
  const overview = (total_post: number) => ({
    total_post,
    total_post_with_locations: total_post,
    total_my_images: 34,
    total_album_images: 34,
  });
  vi.spyOn(mapApi, 'fetchMapBadge').mockImplementation(async asked => overview(asked?.user_id ? 2 : 13));
  const own = await mountHook(useFetchMapBadge);
  const theirs = await mountHook(useFetchMapBadge, 'tuan');
  await vi.waitFor(() => expect(theirs.current().badge?.total_post).toBe(2));
  expect(own.current().badge?.total_post).toBe(13);

  vi.mocked(mapApi.fetchMapBadge).mockRejectedValue(new Error('offline'));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const offline = await mountHook(useFetchMapBadge, 'mai');
  expect(offline.current().badge).toBeUndefined();
  expect((await mountHook(useMapBadgeData)).current().mapBadge?.total_post).toBe(13);
});
