import { useId, useRef, useState } from 'react';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { asFailure } from '@/core/network/failure';
import type { PeopleNearbyRequest } from '@/core/network/services/nearbyRequests';
import { socialApi } from '@/core/network/services/registry';
import { getCurrentLocationWithPermission } from '@/core/utils/actions/location';
import { EmitEventConstant } from '@/core/utils/emitter';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { relationOrder } from '@/features/people/data/storeProfiles';
import type { PeopleFilter } from '../constants/peopleFilter';
import { getPhoneCodeListByCountryCodes } from '../functions/filterChoices';

/** Why there is no list: the device gives no position, or the search has failed. */
export type NearbyProblem = 'noPosition' | 'failed';

/** The device may try for the better part of a minute. A position that comes later than this still brings the list. */
const PATIENCE = 10_000;

/** The people around the device. */
export function useSearchMemberByLocation() {
  const question = `people near ${useId()}`;
  const lastRequest = useRef<PeopleNearbyRequest>(undefined);
  const lastFilter = useRef<PeopleFilter>({});
  const [profiles, setProfiles] = useState<readonly ProfileRecord[]>();
  const [problem, setProblem] = useState<NearbyProblem>();
  const [message, setMessage] = useState<string>();
  /** How many people have been blocked here. */
  const blocks = useRef(0);
  useEmitter(EmitEventConstant.ACTION_BLOCK, ({ uid }) => {
    blocks.current += 1;
    setProfiles(now => now?.filter(({ id }) => id !== uid));
  });

  async function ask(request: PeopleNearbyRequest, isWanted = latest(question)) {
    lastRequest.current = request;
    setProblem(undefined);
    const blocksBefore = blocks.current;
    const askedAt = relationOrder.ask();
    try {
      const { users } = await socialApi.searchMemberByLocation(request);
      // The answer may show who has been blocked since.
      if (isWanted() && blocks.current !== blocksBefore) return await ask(request, isWanted);
      // Each row reads its profile, and would ask the server for one that isn't stored.
      if (isWanted()) await SocialStoreImpl.insertOrUpdateProfiles(users, askedAt);
      if (isWanted()) setProfiles(users);
    } catch (error) {
      if (!isWanted()) return;
      const reason = asFailure(error).message;
      setProblem('failed');
      setMessage(reason);
      showError(reason);
    }
  }

  async function searchMemberByLocation(filter: PeopleFilter) {
    const isWanted = latest(question);
    lastFilter.current = filter;
    lastRequest.current = undefined;
    setProblem(undefined);
    const timer = setTimeout(() => isWanted() && setProblem('noPosition'), PATIENCE);
    const position = await getCurrentLocationWithPermission();
    clearTimeout(timer);
    if (!isWanted()) return;
    if (!position) {
      setProblem('noPosition');
      return;
    }
    const { DISTANCE: distance, GENDER: genders, TARGET_LANGUAGE: target_languages, NATIONAL } = filter;
    const phone_codes = getPhoneCodeListByCountryCodes(NATIONAL);
    await ask({ ...position, distance, genders, target_languages, phone_codes }, isWanted);
  }

  /** The same search again: same place, same filter. Without a place yet, it is looked for again. */
  const onRefreshFriendList = () =>
    lastRequest.current ? ask(lastRequest.current) : searchMemberByLocation(lastFilter.current);

  return { profiles, problem, /** Why the search has failed. */ message, searchMemberByLocation, onRefreshFriendList };
}
