import { getUid } from '@/core/storage/signInKeys';
import { getFriendshipName, getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { GroupType } from '../constants/groupTypes';

type User = Parameters<typeof getUserDisplayName>[0] & { avatar?: string | null };

interface Person {
  /** The id of the chat with this person, if the server sent one. */
  group_id?: string | null;
  user?: User | null;
  friendship?: { nickname?: string | null } | null;
}

/** The id of the personal chat of two people; the same for both of them. */
export const getGroupId = (one: string | null | undefined, other: string | null | undefined) =>
  [one ?? '', other ?? ''].sort().join('&');

export const getPersonalGroupId = ({ group_id, user }: Person): string => group_id || getGroupId(getUid(), user?.id);

/** A placeholder for a personal chat that doesn't exist yet. */
export const makeDraftPersonGroup = (person: Person) => ({
  id: getPersonalGroupId(person),
  group_type: GroupType.PERSONAL,
  display_name: getFriendshipName(person),
  avatar: person.user?.avatar ?? null,
});

/** The same for the chat with oneself. */
export const makeDraftMySelfGroup = (person: Person) => ({
  id: getPersonalGroupId(person),
  group_type: GroupType.MYSELF,
  display_name: getUserDisplayName(person.user),
  avatar: person.user?.avatar ?? null,
});
