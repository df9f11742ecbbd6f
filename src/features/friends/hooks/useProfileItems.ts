import { inArray } from 'drizzle-orm';
import type { Clause } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { profileSchema, userSchema, type ProfileModel, type UserModel } from '@/core/storage/tables/profiles';

/** A profile and the person whose it is; null while only the relationship is known. */
export type ProfileItem = ProfileModel & { user: UserModel | null };

const items = new WeakMap<ProfileModel, ProfileItem>();

/** Gives the same item as long as neither has changed, so that a list draws only the rows that did. */
function itemOf(profile: ProfileModel, user: UserModel | null): ProfileItem {
  const known = items.get(profile);
  if (known && known.user === user) return known;
  const item = { ...profile, user };
  items.set(profile, item);
  return item;
}

/** Profiles with their people, kept current. Nothing until both are read, and without conditions. */
export function useProfileItems(conditions: Clause | undefined): readonly ProfileItem[] | undefined {
  const profiles = useLiveQuery(conditions && database.query(profileSchema, conditions));
  const userIds = profiles?.map(profile => profile.user_id);
  const users = useLiveQuery(userIds && database.query(userSchema, inArray(userSchema.id, userIds)));
  if (!profiles || !users) return undefined;
  const usersById = new Map(users.map(user => [user.id, user]));
  return profiles.map(profile => itemOf(profile, usersById.get(profile.user_id) ?? null));
}
