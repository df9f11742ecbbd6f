import { eq, sql } from 'drizzle-orm';
import { useEffect, useState } from 'react';
import { interactions } from '@/core/platform/interactions';
import { sortBy, take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { ProfileType } from '@/features/people/constants/profileType';
import { SortType } from '../constants/sortType';
import type { ProfileItem } from '../data/observeProfiles';
import { findFriends } from '../functions/findFriends';
import { useProfileItems } from './useProfileItems';

const FIRST = 30;
const NOBODY: readonly ProfileItem[] = [];

const isFriend = eq(profileSchema.type, ProfileType.FRIEND);
const byName = sortBy(profileSchema.search_name);
const orders = {
  [SortType.NAME]: byName,
  // A friendship whose beginning isn't known yet has only just begun.
  [SortType.DATE]: sortBy(sql`coalesce(json_extract(${profileSchema.friendship}, '$.created_at'), 'now')`, 'desc'),
};

/** True a moment after the rows are there, once they can be seen: a large read would hold up their first paint. */
function useIsShown(hasRows: boolean) {
  const [isShown, setIsShown] = useState(false);
  useEffect(() => (hasRows ? interactions.runAfter(() => setIsShown(true)) : undefined), [hasRows]);
  return isShown;
}

/** The friends whom a text finds, kept current. Of thousands the first are there at once, the others a moment later. */
export function useFriendResults(textSearch: string, sort: SortType) {
  // Later the list is sorted here, so that another order doesn't read it again.
  const [order] = useState(orders[sort]);
  const first = useProfileItems(database.query(profileSchema, isFriend, order, take(FIRST)));
  const isWhole = !!first && first.length < FIRST;
  const isFirstShown = useIsShown(!!first);
  const all = useProfileItems(isFirstShown && !isWhole ? database.query(profileSchema, isFriend, byName) : undefined);
  const friends = all ?? (textSearch && !isWhole ? undefined : first);
  return {
    friends: findFriends(friends ?? NOBODY, textSearch),
    isRead: !!friends,
    isComplete: isWhole || !!all,
  };
}
