import { eq } from 'drizzle-orm';
import { useEffect, useEffectEvent, useState } from 'react';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { useUid } from '@/core/storage/useUid';
import { showError } from '@/core/utils/feedback';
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
  const [asked, setAsked] = useState<{ userId?: string; isAwaited: boolean }>();
  const [error, setError] = useState<string>();
  const needsAnswer = needFetch || (fetchIfMissing && items?.length === 0);
  if (asked && asked.userId !== userId) setAsked(undefined);
  const isAwaited = asked ? asked.isAwaited : needsAnswer;

  const ask = () => {
    const tell = (text: string) => {
      setError(text);
      showError(text);
    };
    // A profile that has come is still awaited from the database, into which it is written without waiting.
    return fetchProfile(userId, tell).then(found => {
      if (!found) setAsked({ userId, isAwaited: false });
    });
  };
  const askFirst = useEffectEvent(ask);
  useEffect(() => {
    if (userId && needsAnswer) void askFirst();
  }, [userId, needsAnswer]);

  const profile = held && held.instead === stored ? held.profile : stored;
  return {
    profile,
    setProfile: (profile?: ProfileItem) => setHeld({ instead: stored, profile }),
    fetchData() {
      setAsked({ userId, isAwaited: true });
      return ask();
    },
    isLoading: !profile && (!items || isAwaited),
    /** Why the last request that failed did so. */
    error,
  };
}
