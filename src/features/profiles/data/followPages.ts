import { eq } from 'drizzle-orm';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { socialApi } from '@/core/network/services/registry';
import { hasGaps } from '@/core/network/shapes';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { getUid } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { latest } from '@/core/utils/generation';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { followOrder } from '@/features/people/data/storeProfiles';

type PageRequest = Parameters<typeof socialApi.fetchFollowerList>[0];

const lists = {
  followers: {
    flag: 'is_followee',
    fetch: async (request: PageRequest) => (await socialApi.fetchFollowerList(request)).followers,
  },
  following: {
    flag: 'is_following',
    fetch: async (request: PageRequest) => (await socialApi.fetchFollowingList(request)).followees,
  },
} as const;

export type FollowList = keyof typeof lists;

/** The stored people of one of the person's own lists. */
export const queryFollows = (list: FollowList) =>
  database.query(profileSchema, eq(profileSchema[lists[list].flag], true));

/**
 * Loads the person's own list page by page into the database. Whoever stood there before the first page, and is on none
 * of them, has left the list.
 */
export function createFollowLoader(list: FollowList) {
  const { flag, fetch } = lists[list];
  let reading = { startedAt: 0, unlisted: new Set<string>(), isComplete: true };

  return async (page_number: number, page_count: number): Promise<readonly ProfileRecord[]> => {
    const isWanted = latest();
    const askedAt = followOrder.ask();
    if (page_number === 1) {
      const before = await queryFollows(list).fetch();
      reading = { startedAt: askedAt, unlisted: new Set(before.map(({ id }) => id)), isComplete: true };
    }
    // A refresh begins a reading of its own, and what still arrives for the old one says nothing about the new one.
    const current = reading;
    const people = await fetch({ uid: getUid() ?? '', page_number, page_count });
    if (!isWanted()) return people;
    const news = people.filter(({ id }) => followOrder.accept(id, askedAt));
    // Friendships have lists of their own, which know of later changes.
    const stored = news.map(profile => Object.assign({}, profile, { type: undefined, [flag]: true }));
    await SocialStoreImpl.insertOrUpdateProfiles(stored, askedAt);
    for (const { id } of people) current.unlisted.delete(id);
    current.isComplete &&= !hasGaps(people);
    if (current.isComplete && people.length < page_count) {
      const gone = [...current.unlisted].filter(id => followOrder.accept(id, current.startedAt));
      await database.write(update(profileSchema, gone, profile => void (profile[flag] = false)));
    }
    return people;
  };
}
