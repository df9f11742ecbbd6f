import { eq } from 'drizzle-orm';
import { useState } from 'react';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { useUid } from '@/core/storage/useUid';
import { showError } from '@/core/utils/feedback';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { fetchProfile } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { useProfileItems } from './useProfileItems';

/**
 * A person's stored profile, or one's own, kept current. `needFetch` also asks the server once, `fetchIfMissing` only
 * when nothing is stored. What `setProfile` puts in its place is shown until the stored one changes.
 */
export function useProfile(someId?: string, needFetch = true, fetchIfMissing = false) {
  const ownId = useUid();
  const userId = someId ?? ownId;
  const items = useProfileItems(userId ? database.query(profileSchema, eq(profileSchema.user_id, userId)) : undefined);
  // Somebody who also takes part under another name has a second row.
  const stored = items?.find(({ id }) => id === userId) ?? items?.[0];
  const [held, setHeld] = useState<{ instead?: ProfileItem; profile?: ProfileItem }>();
  const [isAwaited, setIsAwaited] = useState(false);
  const [error, setError] = useState<string>();
  const needsAnswer = needFetch || (fetchIfMissing && items?.length === 0);

  const fetchData = async () => {
    setIsAwaited(true);
    const tell = (text: string) => {
      setError(text);
      showError(text);
    };
    // A profile that has come is still awaited from the database, into which it is written without waiting.
    if (!(await fetchProfile(userId, tell))) setIsAwaited(false);
  };
  useWatchedEffect(() => {
    if (userId && needsAnswer) void fetchData();
  }, [userId, needsAnswer]);

  const profile = held && held.instead === stored ? held.profile : stored;
  return {
    profile,
    setProfile: (profile?: ProfileItem) => setHeld({ instead: stored, profile }),
    fetchData,
    isLoading: !profile && (!items || isAwaited),
    /** Why the last request that failed did so. */
    error,
  };
}
