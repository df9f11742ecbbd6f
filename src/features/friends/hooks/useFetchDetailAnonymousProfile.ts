import { useState } from 'react';
import type { AnonymousProfile } from '@/core/network/answers/anonymousProfiles';
import { socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';

export function useFetchDetailAnonymousProfile() {
  const [anonymousProfile, setAnonymousProfile] = useState<AnonymousProfile>();
  const fetchDetailAnonymousProfile = (request: { id: string }) =>
    underOverlay(
      () => socialApi.fetchProfileAnonymousDetail(request),
      answer => setAnonymousProfile(answer.profile_anonymous),
    );
  return { anonymousProfile, fetchDetailAnonymousProfile };
}
