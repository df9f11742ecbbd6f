import { and, eq, inArray, sql } from 'drizzle-orm';
import type { FriendshipRecord, ProfileRecord, UserRecord } from '@/core/network/answers/profiles';
import { update, upsert, type Operation } from '@/core/storage/database/operations';
import { assignIfExists } from '@/core/storage/database/rows';
import { personal } from '@/core/storage/personal';
import { isMe } from '@/core/storage/signInKeys';
import { profileSchema, userSchema, type UserModel } from '@/core/storage/tables/profiles';
import { AnswerOrder } from '@/core/utils/answerOrder';
import { hideableFields, type HideableField } from '../constants/personFields';
import { ProfileType } from '../constants/profileType';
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

/** Orders responses that hold the person's own data with what they have changed in it since. */
export const ownOrder = personal(new AnswerOrder());

/** By person: orders the names in responses with the new ones that this device has learned of since. */
export const nameOrder = personal(new AnswerOrder());

/** Those of whom the chats or the planner must hear once a batch is written. */
export interface PeopleChanges {
  renamed: Set<string>;
  withoutBirthday: Set<string>;
}
export const noChanges = (): PeopleChanges => ({ renamed: new Set(), withoutBirthday: new Set() });

/** No chat is titled with one's own name, and one is a member of them all. */
function noteRenamed(id: string, { renamed }: PeopleChanges) {
  if (isMe(id)) return;
  nameOrder.noteChange(id);
  renamed.add(id);
}

/** The names that a chat knows, too. */
const hasOtherName = (user: UserInput, stored: UserModel) =>
  (['name', 'nick_name'] as const).some(
    field => user[field] !== undefined && (user[field] || '') !== (stored[field] || ''),
  );

/**
 * Brings people into a batch. With `askedAt`, the person's own record must be newer than their last change of it, and
 * newer names of others stay: the records then lose theirs.
 */
export const storeUsers = (
  users: readonly (UserInput | null | undefined)[],
  askedAt = Infinity,
  changes?: PeopleChanges,
): Operation =>
  upsert(
    userSchema,
    users.filter(user => !!user).filter(({ id }) => !isMe(id) || !ownOrder.isOutdated(id, askedAt)),
    {
      derive(_, user, stored) {
        if (!stored) return;
        // Asked only here, since what is written just before may bring the newer name.
        if (nameOrder.isOutdated(user.id, askedAt)) Object.assign(user, { name: undefined, nick_name: undefined });
        if (changes && hasOtherName(user, stored)) noteRenamed(user.id, changes);
      },
    },
  );

type Hideable = { [Field in HideableField]?: string | null };

const eachHideable = (valueOf: (field: HideableField) => unknown): Hideable =>
  Object.fromEntries(Object.keys(hideableFields).map(field => [field, valueOf(field as HideableField)]));

/** A field may stand in the profile, in its user, or in both. */
const inBoth = (profile: ProfileInput, fields: Hideable): ProfileInput => ({
  ...profile,
  ...fields,
  user: profile.user && { ...profile.user, ...fields },
});

/**
 * A profile lists the friends of both people. What those can hide is kept in their own profiles alone: here it would
 * outlast their hiding it.
 */
function withoutFriendsFacts(profile: ProfileInput): ProfileInput {
  const mutual = profile.mutual_friends_data as ProfileRecord['mutual_friends_data'];
  if (!mutual?.friends?.length) return profile;
  const nothing = eachHideable(() => undefined);
  const friends = mutual.friends.map(friend => inBoth(friend, nothing));
  return { ...profile, mutual_friends_data: { ...mutual, friends } };
}

const storeStep = (profiles: readonly ProfileInput[], changes: PeopleChanges): Operation[] => [
  storeUsers(profiles.flatMap(userOf), undefined, changes),
  upsert(profileSchema, profiles.map(withoutFriendsFacts), {
    skip: ['user_id', 'search_name', 'first_character'],
    derive(draft, profile, stored) {
      if (stored?.birthday && profile.birthday === null) changes.withoutBirthday.add(profile.id);
      // A row that began with a relationship alone learns here whose it is.
      draft.user_id = profile.user?.id || draft.user_id;
      // Only the list of suggestions names them as such. Anywhere else, they are people like any other.
      if (stored?.type === ProfileType.SUGGEST && profile.user && !profile.type) profile.type = undefined;
      // A record that says nothing of the friendship leaves the nickname by which a friend is found.
      const { user, friendship = stored?.friendship } = profile;
      const searchName = getSearchName({ user, friendship });
      if (stored?.search_name && !searchName) return;
      // Nicknames may differ only in what a search ignores.
      const hasNewNickname = (friendship?.nickname || '') !== (stored?.friendship?.nickname || '');
      const isRenamed = stored?.search_name && (hasNewNickname || searchName !== stored.search_name);
      if (isRenamed) noteRenamed(profile.id, changes);
      draft.search_name = searchName;
      // A new nickname doesn't move a friend to another letter.
      if (!stored?.search_name) draft.first_character = getFirstCharacter(searchName);
    },
  }),
];

/** How many profiles are stored in one step, which blocks the screen. */
const STEP = 200;

/** Brings profiles into a batch, and before them the people whose they are. While it is written, `changes` fills. */
export const storeProfiles = (profiles: readonly ProfileInput[], changes = noChanges()): Operation[] =>
  Array.from({ length: Math.ceil(profiles.length / STEP) }, (_, i) =>
    storeStep(profiles.slice(i * STEP, (i + 1) * STEP), changes),
  ).flat();

/**
 * For responses that hold whole profiles: what people can hide and such a profile lacks is hidden from the person, and
 * must not stay on the device. Other records, like a chat's members or a page of followers, needn't mention it.
 */
export function clearHidden(profile: ProfileInput): ProfileInput {
  // Nobody hides anything from themselves.
  if (isMe(profile.id)) return profile;
  const user: Hideable = profile.user ?? {};
  return inBoth(
    profile,
    eachHideable(field => user[field] || profile[field] || null),
  );
}

/**
 * For people who are about to stop being friends: takes away their nicknames, and what they may have shown to their
 * friends alone. The next whole profile brings back what others may see, too.
 */
export function forgetFriends(ids: readonly string[], changes: PeopleChanges): Operation[] {
  for (const id of ids) changes.withoutBirthday.add(id);
  const areFriends = and(inArray(profileSchema.id, [...ids]), eq(profileSchema.type, ProfileType.FRIEND))!;
  const theirUsers = sql`${userSchema.id} in (select ${profileSchema.user_id} from ${profileSchema} where ${areFriends})`;
  const nothing = eachHideable(() => null);
  const searchNames = new Map<string, string>();
  return [
    update(userSchema, theirUsers, user => {
      // The chats may have brought a nickname that isn't in the profile yet.
      if (user.nick_name) noteRenamed(user.id, changes);
      assignIfExists(user, { ...nothing, nick_name: null });
      searchNames.set(user.id, getSearchName({ user }));
    }),
    update(profileSchema, areFriends, profile => {
      if (profile.friendship.nickname) noteRenamed(profile.id, changes);
      assignIfExists(profile, { ...nothing, friendship: null });
      profile.search_name = searchNames.get(profile.user_id) ?? '';
    }),
  ];
}

/**
 * By person: orders what responses and events say about the relationship: a profile's `type` and `friendship`, and what
 * the person may see of it.
 */
export const relationOrder = personal(new AnswerOrder());

/** By person: orders what responses say about following with what the person has changed since. */
export const followOrder = personal(new AnswerOrder());

const withoutRelation = (profile: ProfileInput): ProfileInput => ({
  ...inBoth(
    profile,
    eachHideable(() => undefined),
  ),
  type: undefined,
  friendship: undefined,
});

/** The profile without its relationship and without the follow, if those have changed since it was requested. */
export function withoutOldFacts(profile: ProfileInput, askedAt: number): ProfileInput {
  const known = relationOrder.isOutdated(profile.id, askedAt) ? withoutRelation(profile) : profile;
  return followOrder.isOutdated(profile.id, askedAt)
    ? { ...known, is_following: undefined, total_follower: undefined }
    : known;
}

/** The same for a whole profile, after which older responses have nothing to say about the relationship. */
export function withoutOldRelation(profile: ProfileInput, askedAt: number): ProfileInput {
  const known = withoutOldFacts(profile, askedAt);
  relationOrder.accept(profile.id, askedAt);
  return known;
}
