import type { Query } from '@/core/storage/database/query';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import type { profileSchema } from '@/core/storage/tables/profiles';
import { observeProfiles, type ProfileItem } from '../data/observeProfiles';

/** Profiles with their users, kept current; undefined until they are read, and without a query. */
export const useProfileItems = (query: Query<typeof profileSchema> | undefined): readonly ProfileItem[] | undefined =>
  useLiveQuery(query && { key: query.key, observe: () => observeProfiles(query) });
