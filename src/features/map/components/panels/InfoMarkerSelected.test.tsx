/*
 * Checks when the back button closes the panel of what was tapped. Each case selects markers in
 * the map store, mounts the panel and calls the newest back handler by hand. The handler's answer,
 * the store and the calls of `onDismiss` must then all agree.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import { wait } from '@/core/utils/timing';
import type { MapDisplayType, MapMarker } from '@/features/mapView/constants/markers';
import { mount } from '@tests/helpers/mount';
import { getMapStore } from '../../data/mapStore';
import { InfoMarkerSelected } from './InfoMarkerSelected';

vi.mock('@react-navigation/core', async load => ({ ...(await load<object>()), useIsFocused: () => true }));

vi.mock('@shopify/flash-list', () => ({ FlashList: () => null }));

/**
 * `vi.mock` is moved above the imports, so the list that its factory uses has to be hoisted as
 * well. Handlers are kept in the order they were added and taken out by the function returned,
 * which makes the last one the newest still registered.
 */
const press = vi.hoisted(() => ({ handlers: [] as (() => unknown)[] }));
vi.mock('@/core/platform/backButton', () => ({
  backButton: {
    onPress(handler: () => unknown) {
      press.handlers.push(handler);
      return () => void press.handlers.splice(press.handlers.indexOf(handler), 1);
    },
  },
}));

const markers = (markerType: string, count: number) =>
  Array.from({ length: count }, (_, i) => {
    // One id serves as both the marker's and the post's: `markers('ALBUM', 2)` gives ALBUM-0 and
    // ALBUM-1.
    const id = `${markerType}-${i}`;
    return { id, markerType, data: { id, post_id: id } } as MapMarker;
  });

test.each<[string, MapDisplayType, MapMarker[], boolean, boolean]>([
  ['closes a cluster of posts', 'POST_LIST', markers('ALBUM', 2), true, true],
  ['closes a cluster of people', 'BUSINESS_CARD', markers('USER_PROFILE', 2), true, true],
  ['is not for the panel of one person', 'BUSINESS_CARD', markers('USER_PROFILE', 1), true, false],
  ['is not for a page that another one hides', 'BUSINESS_CARD', markers('USER_PROFILE', 2), false, false],
])('back %s', async (_, displayType, selected, isInView, isClosed) => {
  getMapStore().updateMapMarkersSelected(displayType, selected);
  const onDismiss = vi.fn();
  const { unmount } = await mount(
    <InfoMarkerSelected
      displayType={displayType}
      isInView={isInView}
      onDismiss={onDismiss}
      PeoplePanel={() => <p>People</p>}
    />,
  );
  await act(() => wait(50));
  // With no handler registered the call gives undefined, which is neither true nor false, so even
  // the cases that expect no closing fail then.
  await act(async () => expect(press.handlers.at(-1)?.()).toBe(isClosed));
  expect(!getMapStore().markersSelected[displayType]).toBe(isClosed);
  expect(onDismiss).toHaveBeenCalledTimes(isClosed ? 1 : 0);
  await unmount();
});
