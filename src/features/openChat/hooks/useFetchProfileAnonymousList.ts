import { useId, useState } from 'react';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { isLoggedApp } from '@/core/storage/signInKeys';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useFocusEffectFetchApi } from '@/core/utils/hooks/useFocusEffectFetchApi';

/** The default profile first. Undefined after a failure, and when a newer request has been sent. */
async function fetchProfiles(asker: string): Promise<readonly AnonymousProfile[] | undefined> {
  if (!isLoggedApp()) return [];
  const isWanted = latest(`own profiles for ${asker}`);
  try {
    const { profile_anonymous_list: profiles } = await socialApi.fetchProfileAnonymousList();
    if (!isWanted()) return undefined;
    return [...profiles.filter(({ is_default }) => is_default), ...profiles.filter(({ is_default }) => !is_default)];
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
    return undefined;
  }
}

/** The person's profiles, fetched each time the screen gains focus. All are undefined until the first response. */
export function useFetchProfileAnonymousList() {
  const asker = useId();
  const [profileList, setProfileList] = useState<readonly AnonymousProfile[]>();
  const [hasFailed, setHasFailed] = useState(false);

  async function fetchList(): Promise<void> {
    const profiles = await fetchProfiles(asker);
    if (profiles) setProfileList(profiles);
    setHasFailed(!profiles);
  }
  useFocusEffectFetchApi(fetchList);

  return {
    fetchList,
    /** There is nothing to show because the request failed. */
    hasFailed: hasFailed && !profileList,
    profileList,
    defaultProfile: profileList?.find(({ is_default }) => is_default),
    /** The anonymous profiles: all but the default one. */
    defaultAnonymousProfile: profileList?.filter(({ is_default }) => !is_default),
  };
}
