import { isMe } from '@/core/storage/signInKeys';
import type { NamedUser } from '@/features/people/functions/userDisplayName';

/** Whoever a list of people shows: a profile with its user, or a chat's member with theirs. */
export interface RowPerson {
  id: string;
  user?: (NamedUser & { avatar?: string | null; phone?: string | null; profile_id?: string | null }) | null;
  phone?: string | null;
  /** The chat with this person, if the server has named it. */
  group_id?: string | null;
  friendship?: { nickname?: string | null; relationship?: unknown; created_at?: unknown } | null;
  mutual_friends?: number | null;
  mutual_friends_data?: { total?: number | null } | null;
  /** Of a chat's member. */
  role?: string | null;
  profile?: { type?: string | null } | null;
  friend_ship?: { nickname?: string | null; relationship?: string | null } | null;
}

/** The account. Of somebody newly stored, only the profile's id is known, which is the same. */
export const getUserId = ({ id, user }: RowPerson): string => user?.original_id || user?.id || id;

export const isOwnRow = (person: RowPerson) => isMe(getUserId(person));

export const getPhone = ({ user, phone }: RowPerson) => user?.phone || phone;

export const countMutualFriends = ({ mutual_friends, mutual_friends_data }: RowPerson) =>
  mutual_friends_data?.total ?? mutual_friends ?? 0;

/** The ids of a friend's labels, joined by "_"; empty without any. */
export const getLabels = ({ friendship }: RowPerson) =>
  typeof friendship?.relationship === 'string' ? friendship.relationship : '';
