import { sortBy } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { fetchProfileAndRequestList } from '../data/fetchProfiles';
import type { ProfileItem } from '../data/observeProfiles';
import { queryProfileFilter, type ProfileFilter } from '../data/profileQuery';
import { useProfileItems } from './useProfileItems';

interface ListFilter extends ProfileFilter {
  /** Nothing is fetched by itself, whatever stands here; callers say so nevertheless. */
  needFetchData?: boolean;
}

const NOBODY: readonly ProfileItem[] = [];

/** The stored profiles of one relationship, or those that a text finds, by name and kept current. */
export function useProfileList(filter: ListFilter) {
  const items = useProfileItems(
    database.query(profileSchema, queryProfileFilter(filter), sortBy(profileSchema.search_name)),
  );
  const profiles = items ?? NOBODY;
  return { profiles, allProfile: profiles, isRead: items !== undefined, fetchProfileList: fetchProfileAndRequestList };
}
