import { useId, useRef } from 'react';
import type { CardOnMap } from '@/core/network/answers/nearby';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import type { PeopleNearbyRequest } from '@/core/network/services/nearbyRequests';
import { mapApi } from '@/core/network/services/registry';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { EmitEventConstant } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { storeCardsOfMap } from '@/features/businessCards/data/businessCardStore';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { fetchPoints } from '@/features/map/data/fetchPoints';
import type { MapMarkerFeature } from '@/features/mapView/constants/markers';
import { relationOrder } from '@/features/people/data/storeProfiles';
import { cardMarker, personMarker } from '../functions/markers';

type CardMarker = MapMarkerFeature<'BUSINESS_CARD'>;
type PersonMarker = MapMarkerFeature<'USER_PROFILE'>;

/** Guests don't see people. */
const askForPeople = async (request: PeopleNearbyRequest): Promise<ProfileRecord[]> =>
  isLoggedApp() ? (await mapApi.searchFriendsOnMap(request)).users : [];

const askForCards = async ({ distance: radius, ...request }: PeopleNearbyRequest): Promise<CardOnMap[]> =>
  (await businessCardApis.fetchBusinessCardsByLocation({ ...request, radius })).address_cards;

/** `isLocal` after a change on this device, which the map hasn't asked for. */
type OnChanged = (cards: readonly CardMarker[], all: MapMarkerFeature[], isLocal: boolean) => void;

/** The people and the business cards around the map's centre. */
export function useSearchFriendsOnMap(onChanged: OnChanged) {
  const question = `people on the map ${useId()}`;
  const lastSearch = useRef('');
  /** How many cards have changed and people been blocked here. */
  const changes = useRef(0);
  const people = useRef<PersonMarker[]>([]);
  const cards = useRef<CardMarker[]>([]);
  const latestOnChanged = useShadowValue(onChanged);

  const getDataMakers = (): MapMarkerFeature[] => [...people.current, ...cards.current];
  const announce = (isLocal: boolean) => latestOnChanged.current(cards.current, getDataMakers(), isLocal);

  /** Undefined if the markers stay as they are: it was the last search already, or a newer one follows. */
  async function search(request: PeopleNearbyRequest): Promise<MapMarkerFeature[] | undefined> {
    // Guests and members find different things in the same place.
    const wanted = JSON.stringify([isLoggedApp(), request]);
    if (wanted === lastSearch.current) return undefined;
    lastSearch.current = wanted;
    const isWanted = latest(question);
    const changesBefore = changes.current;
    const askedAt = relationOrder.ask();
    try {
      const [users, found] = await Promise.all([askForPeople(request), askForCards(request)]);
      if (!isWanted()) return undefined;
      if (changes.current !== changesBefore) {
        // The answer may show what was there before the change.
        lastSearch.current = '';
        return await search(request);
      }
      people.current = users.flatMap(personMarker);
      cards.current = found.flatMap(cardMarker);
      void SocialStoreImpl.insertOrUpdateProfiles(users, askedAt);
      storeCardsOfMap(found);
      announce(false);
      return getDataMakers();
    } catch (error) {
      if (!isWanted()) return undefined;
      // The same search may be tried again.
      lastSearch.current = '';
      throw error;
    }
  }

  const fetchData = (request: PeopleNearbyRequest) =>
    fetchPoints(question, () => search(request), () => announce(true)); // prettier-ignore

  /** The answer may come after a search, and is the newer one for this card. */
  async function replaceCard(card_id: string, isDeleted: boolean) {
    changes.current += 1;
    const isWanted = latest(`addresses of card ${card_id}`);
    const answer = isDeleted
      ? { address_cards: [] }
      : await businessCardApis.fetchBusinessCardAddresses({ card_id }).catch(() => undefined);
    if (!answer || !isWanted()) return;
    const others = cards.current.filter(({ properties }) => properties.data.business_card_id !== card_id);
    cards.current = [...others, ...answer.address_cards.flatMap(cardMarker)];
    announce(true);
  }
  useEmitter(EmitEventConstant.BUSINESS_CARD_CHANGED, ({ action, businessCardId }) => {
    if (businessCardId) void replaceCard(businessCardId, action === 'DELETED');
  });

  useEmitter(EmitEventConstant.ACTION_BLOCK, ({ uid }) => {
    changes.current += 1;
    people.current = people.current.filter(({ properties }) => properties.data.id !== uid);
    announce(true);
  });

  /** Nobody's position stays on the map for whoever signs in next. */
  const clearUserList = () => {
    latest(question);
    lastSearch.current = '';
    people.current = [];
    announce(true);
  };
  useEmitter(EmitEventConstant.CLEAR_DATA_BASE, clearUserList);

  return { fetchData, getBusinessCardMarkers: () => cards.current };
}
