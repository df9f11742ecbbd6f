import { eq } from 'drizzle-orm';
import { useState } from 'react';
import { database } from '@/core/storage/database/database';
import { getUid } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { fetchProfile } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { useProfileItems } from './useProfileItems';

/**
 * A person's stored profile, kept current. `needFetch` also asks the server once, `fetchIfMissing` only when nothing is
 * stored. What `setProfile` puts in its place is shown until the stored one changes.
 */
export function useProfile(userId = getUid(), needFetch = true, fetchIfMissing = false) {
  const items = useProfileItems(userId ? database.query(profileSchema, eq(profileSchema.user_id, userId)) : undefined);
  const stored = items?.[0];
  const [held, setHeld] = useState<{ instead?: ProfileItem; profile?: ProfileItem }>();
  const [isFetching, setIsFetching] = useState(false);
  const needsAnswer = needFetch || (fetchIfMissing && items?.length === 0);

  const fetchData = async () => {
    setIsFetching(true);
    await fetchProfile(userId);
    setIsFetching(false);
  };
  useWatchedEffect(() => {
    if (userId && needsAnswer) void fetchData();
  }, [userId, needsAnswer]);

  const profile = held && held.instead === stored ? held.profile : stored;
  return {
    profile,
    setProfile: (profile?: ProfileItem) => setHeld({ instead: stored, profile }),
    fetchData,
    isLoading: !profile && (!items || isFetching),
  };
}
