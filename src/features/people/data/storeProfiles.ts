import type { FriendshipRecord, ProfileRecord, UserRecord } from '@/core/network/answers/profiles';
import { upsert, type Operation } from '@/core/storage/database/operations';
import { personal } from '@/core/storage/personal';
import { profileSchema, userSchema, type UserModel } from '@/core/storage/tables/profiles';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { getFirstCharacter, getSearchName } from '../functions/searchName';

/** A person of the server, or some fields of one. Only what it holds is changed. */
export type UserInput = Partial<{ [Field in keyof (UserRecord & UserModel)]: unknown }> & { id: string };

export type ProfileInput = { id: string } & {
  [Field in Exclude<keyof ProfileRecord, 'id' | 'user' | 'friendship'>]?: unknown;
} & { user?: Partial<UserRecord> | null; friendship?: Partial<FriendshipRecord> | null };

function userOf({ id, user, friendship }: ProfileInput): UserInput[] {
  if (!user?.id) return [];
  // A friendship that is over takes its nickname along; a record that says nothing of it leaves the name alone.
  const nick_name = friendship === null ? null : friendship?.nickname;
  return [{ ...user, id: user.id, original_id: user.id, profile_id: id, nick_name }];
}

/** Brings people into a batch. */
export const storeUsers = (users: readonly (UserInput | null | undefined)[]): Operation =>
  upsert(
    userSchema,
    users.filter(user => !!user),
  );

const storeStep = (profiles: readonly ProfileInput[]): Operation[] => [
  storeUsers(profiles.flatMap(userOf)),
  upsert(profileSchema, profiles, {
    skip: ['user_id', 'search_name', 'first_character'],
    derive(draft, profile, stored) {
      // A row that began with a relationship alone learns here whose it is.
      draft.user_id = profile.user?.id || draft.user_id;
      // A record that says nothing of the friendship leaves the nickname by which a friend is found.
      const { user, friendship = stored?.friendship } = profile;
      const searchName = getSearchName({ user, friendship });
      if (stored?.search_name && !searchName) return;
      draft.search_name = searchName;
      // A new nickname doesn't move a friend to another letter.
      if (!stored?.search_name) draft.first_character = getFirstCharacter(searchName);
    },
  }),
];

/** How many profiles are stored in one step, which blocks the screen. */
const STEP = 200;

/** Brings profiles into a batch, and before them the people whose they are. */
export const storeProfiles = (profiles: readonly ProfileInput[]): Operation[] =>
  Array.from({ length: Math.ceil(profiles.length / STEP) }, (_, i) =>
    storeStep(profiles.slice(i * STEP, (i + 1) * STEP)),
  ).flat();

/** By person: orders what responses and events say about the relationship (a profile's `type` and `friendship`). */
export const relationOrder = personal(new AnswerOrder());

/** By person: orders what responses say about following with what the person has changed since. */
export const followOrder = personal(new AnswerOrder());

/** The profile without its relationship and without the follow, if those have changed since it was requested. */
export const withoutOldRelation = (profile: ProfileInput, askedAt: number): ProfileInput => ({
  ...profile,
  ...(!relationOrder.accept(profile.id, askedAt) && { type: undefined, friendship: undefined }),
  ...(followOrder.isOutdated(profile.id, askedAt) && { is_following: undefined, total_follower: undefined }),
});
