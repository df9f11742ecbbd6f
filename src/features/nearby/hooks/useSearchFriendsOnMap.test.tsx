import { beforeEach, expect, test, vi } from 'vitest';
import '@/core/storage/tables/schema';
import type { CardOnMap } from '@/core/network/answers/nearby';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { saveAuthValidateResponse } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import type { MapMarkerFeature } from '@/features/mapView/constants/markers';
import { relationOrder } from '@/features/people/data/storeProfiles';
import { mountHook } from '@tests/helpers/mount';
import { makeNearbyRequest } from '../functions/nearbyRequest';
import { useSearchFriendsOnMap } from './useSearchFriendsOnMap';

const at = { latitude: 37.5, longitude: 127 };
const person = (id: string, location?: object) => ({ id, user: { id, name: id }, location }) as ProfileRecord;
const card = (id: string, address?: object) => ({ id, business_card_id: 'cafe', address }) as CardOnMap;
const seoul = makeNearbyRequest({ ...at, radius: 5 }, {});
const busan = makeNearbyRequest({ latitude: 35.1, longitude: 129, radius: 5 }, {});
const idsOf = (markers?: readonly MapMarkerFeature[]) => markers?.map(({ properties }) => properties.data.id);

const askForPeople = vi.spyOn(mapApi, 'searchFriendsOnMap');
const askForCards = vi.spyOn(businessCardApis, 'fetchBusinessCardsByLocation');

beforeEach(() => {
  saveAuthValidateResponse({ token: 'token', refresh_token: 'refresh', uid: 'me' } as never);
  askForPeople.mockReset().mockResolvedValue({ users: [person('Bo', at)] });
  askForCards.mockReset().mockResolvedValue({ address_cards: [card('door', at)] });
});

async function openMap() {
  const onChanged = vi.fn();
  const { current, unmount } = await mountHook(useSearchFriendsOnMap, onChanged);
  return { onChanged, unmount, search: current().fetchData };
}

test('what has no place on the map gets no marker', async () => {
  const { search, unmount } = await openMap();
  const places = [undefined, {}, { latitude: 'north', longitude: 127 }, { latitude: 137, longitude: 37 }];
  askForPeople.mockResolvedValue({ users: [...places.map(place => person('Lost', place)), person('Bo', at)] });
  askForCards.mockResolvedValue({ address_cards: [...places.map(place => card('lost', place)), card('door', at)] });
  expect(idsOf(await search(seoul))).toEqual(['Bo', 'door']);
  await unmount();
});

test('a slow answer for another place never replaces a newer one', async () => {
  const { search, onChanged, unmount } = await openMap();
  let answer!: (late: { users: ProfileRecord[] }) => void;
  askForPeople.mockReturnValueOnce(new Promise(resolve => (answer = resolve)));
  const first = search(seoul);
  expect(idsOf(await search(busan))).toContain('Bo');
  answer({ users: [person('Seo', at)] });
  expect(await first).toBeUndefined();
  expect(onChanged).toHaveBeenCalledTimes(1);
  await unmount();
});

test('the same search is sent again only after it has failed, or for a guest', async () => {
  const { search, unmount } = await openMap();
  askForCards.mockRejectedValueOnce(new Error('offline'));
  vi.spyOn(console, 'error').mockReturnValueOnce();
  expect(await search(seoul)).toBeUndefined();
  expect(idsOf(await search(seoul))).toEqual(['Bo', 'door']);
  expect(await search(seoul)).toBeUndefined();
  expect(askForCards).toHaveBeenCalledTimes(2);

  saveAuthValidateResponse({ token: '', refresh_token: '', uid: '' } as never);
  expect(idsOf(await search(seoul))).toEqual(['door']);
  expect(askForPeople).toHaveBeenCalledTimes(2);
  await unmount();
});

test.each([
  [
    'a card that was deleted',
    () => myEmitter.emit(EmitEventConstant.BUSINESS_CARD_CHANGED, { action: 'DELETED', businessCardId: 'cafe' }),
    { users: [person('Bo', at)], address_cards: [] },
    ['Bo'],
  ],
  [
    'whoever was blocked',
    () => myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'Bo' }),
    { users: [], address_cards: [card('door', at)] },
    ['door'],
  ],
])('%s during a search doesn’t return with its answer', async (_, happen, { users, address_cards }, left) => {
  const { search, unmount } = await openMap();
  let answer!: (late: { address_cards: CardOnMap[] }) => void;
  askForCards.mockReturnValueOnce(new Promise(resolve => (answer = resolve))).mockResolvedValue({ address_cards });
  askForPeople.mockResolvedValueOnce({ users: [person('Bo', at)] }).mockResolvedValue({ users });
  const searching = search(seoul);
  happen();
  answer({ address_cards: [card('door', at)] });
  expect(idsOf(await searching)).toEqual(left);
  await unmount();
});

test.each<[string, () => void, string[]]>([
  ['nobody after a sign-out', () => myEmitter.emit(EmitEventConstant.CLEAR_DATA_BASE, {}), ['door']],
  [
    'everybody but who was blocked',
    () => myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid: 'Bo' }),
    ['Di', 'door'],
  ],
])('the map keeps %s', async (_, happen, left) => {
  const { search, onChanged, unmount } = await openMap();
  askForPeople.mockResolvedValue({ users: [person('Bo', at), person('Di', at)] });
  await search(seoul);
  happen();
  const [, all, isLocal] = onChanged.mock.lastCall!;
  expect([idsOf(all), isLocal]).toEqual([left, true]);
  await unmount();
});

test('a friend keeps the nickname that they got during a search', async () => {
  const { search, unmount } = await openMap();
  askForPeople.mockImplementationOnce(async () => {
    relationOrder.noteChange('Bo');
    await SocialStoreImpl.insertOrUpdateProfiles([{ id: 'Bo', friendship: { nickname: 'Captain' } }]);
    return { users: [{ ...person('Bo', at), friendship: { nickname: 'Bobo' } }, person('Di', at)] };
  });
  await search(seoul);
  const stored = () => database.query(profileSchema).fetch();
  await expect.poll(async () => (await stored()).map(({ id }) => id)).toContain('Di');
  expect((await stored()).find(({ id }) => id === 'Bo')?.friendship?.nickname).toBe('Captain');
  await unmount();
});
