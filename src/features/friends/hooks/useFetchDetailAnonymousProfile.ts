import { useState } from 'react';
import { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { socialApi } from '@/core/network/services/registry';
import { decode } from '@/core/network/shapes';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { showError } from '@/core/utils/feedback';
import { isEmpty } from '@/core/utils/values';

async function fetchDetail(request: { id: string }): Promise<AnonymousProfile | null> {
  const { profile_anonymous } = await socialApi.fetchProfileAnonymousDetail(request);
  return isEmpty(profile_anonymous) ? null : decode(AnonymousProfile, profile_anonymous);
}

export function useFetchDetailAnonymousProfile() {
  const [anonymousProfile, setAnonymousProfile] = useState<AnonymousProfile>();

  /** Null if the server knows of no anonymous profile with this id, undefined if it couldn't be asked. */
  async function fetchDetailAnonymousProfile(request: { id: string }): Promise<AnonymousProfile | null | undefined> {
    let found: AnonymousProfile | null | undefined;
    await underOverlay(
      () => fetchDetail(request),
      profile => {
        found = profile;
        if (profile) setAnonymousProfile(profile);
      },
      showError,
    );
    return found;
  }

  return { anonymousProfile, fetchDetailAnonymousProfile };
}
