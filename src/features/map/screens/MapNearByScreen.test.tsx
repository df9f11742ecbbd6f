import { act, useImperativeHandle, type Ref } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { expect, test, vi } from 'vitest';
import { getSavedMapLastLocation } from '@/core/storage/settings';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import type { PeopleMapHandle } from '@/features/nearby/components/MapFriendsNearByComponent';
import { mount } from '@tests/helpers/mount';
import { MapNearByScreen } from './MapNearByScreen';

const metrics = { frame: { x: 0, y: 0, width: 360, height: 780 }, insets: { top: 0, bottom: 0, left: 0, right: 0 } };
const there = { latitude: 35.1, longitude: 129 };
vi.mock('@/core/store/store', () => ({ useAppSelector: () => undefined }));
vi.mock('../hooks/useMapBadge', () => ({ useFetchMapBadge: () => {} }));
vi.mock('../components/MapPostNearByComponent', () => ({ MapPostNearByComponent: () => null }));
vi.mock('@/features/mapPosts/components/AlbumPostTabComponent', () => ({ AlbumPostTabComponent: () => null }));
vi.mock('@/features/nearby/components/MapFriendsNearByComponent', () => ({
  MapFriendsNearByComponent({ ref }: { ref: Ref<PeopleMapHandle> }) {
    useImperativeHandle(ref, () => ({ getLocation: () => there }));
    return 'The map of people';
  },
}));

test('the map of people remembers where it was, and the other pages don’t change that', async () => {
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
  const { unmount } = await mount(
    <SafeAreaProvider initialMetrics={metrics}>
      <MapNearByScreen />
    </SafeAreaProvider>,
  );
  let presses = 0;
  async function open(tab: number) {
    // Presses that follow at once are taken for one.
    vi.spyOn(performance, 'now').mockReturnValue(++presses * 1000);
    await act(async () => document.querySelectorAll<HTMLElement>('[role=tab]')[tab]!.click());
  }
  await open(2);
  await act(() => vi.waitUntil(() => document.body.textContent.includes('The map of people')));
  await open(1);
  expect(getSavedMapLastLocation()).toBeUndefined();
  await open(2);
  expect(getSavedMapLastLocation()).toEqual(there);
  await unmount();
});
