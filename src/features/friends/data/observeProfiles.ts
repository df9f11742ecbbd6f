import { inArray } from 'drizzle-orm';
import type { Observable } from 'rxjs';
import { map } from 'rxjs/internal/operators/map';
import { switchMap } from 'rxjs/internal/operators/switchMap';
import { database } from '@/core/storage/database/database';
import type { Query } from '@/core/storage/database/query';
import { userSchema, type profileSchema, type ProfileModel, type UserModel } from '@/core/storage/tables/profiles';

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

/** Profiles with their people, now and after every change of either. */
export const observeProfiles = (query: Query<typeof profileSchema>): Observable<readonly ProfileItem[]> =>
  query.observe().pipe(
    switchMap(profiles => {
      const userIds = profiles.map(profile => profile.user_id);
      const users$ = database.query(userSchema, inArray(userSchema.id, userIds)).observe();
      return users$.pipe(
        map(users => {
          const usersById = new Map(users.map(user => [user.id, user]));
          return profiles.map(profile => itemOf(profile, usersById.get(profile.user_id) ?? null));
        }),
      );
    }),
  );
