import { isMe } from '@/core/storage/signInKeys';
import { cloneObject } from '@/core/utils/objects';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { GroupType } from '../constants/groupTypes';

interface Member {
  member_id?: string | null;
  user?: { name?: string | null; avatar?: string | null } | null;
}

interface Reducible {
  group_type?: string | null;
  name?: string | null;
  avatar?: string | null;
  members?: readonly Member[] | null;
}

/**
 * A copy of a group or folder without `members`, which the chat store keeps separately. `known` are its stored members.
 */
export function reduceGroup<T extends object>(
  group: T,
  known: Readonly<Record<string, Member>> | undefined,
): Omit<T, 'members'> {
  const { members, ...copy } = cloneObject(group) as T & Reducible;
  const reduced: Reducible = copy;
  if (copy.group_type === GroupType.PERSONAL) {
    const other = Object.values(known ?? {}).find(({ member_id }) => !isMe(member_id))?.user;
    reduced.name = other && getUserDisplayName(other);
    reduced.avatar = other?.avatar;
  } else if (copy.group_type === GroupType.MYSELF) {
    reduced.avatar = members?.[0]?.user?.avatar;
  }
  return copy;
}
