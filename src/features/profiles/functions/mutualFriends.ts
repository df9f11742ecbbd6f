import type { MutualFriend } from '@/core/network/answers/profiles';
import { getInt } from '@/core/utils/values';

interface Listed {
  mutual_friends_data?: { total?: unknown; friends?: unknown } | null;
}

/** The friends of both, as far as the profile lists them, and how many there are. */
export function getMutualFriends(profile: Listed | undefined) {
  const { total, friends } = profile?.mutual_friends_data ?? {};
  const listed = Array.isArray(friends) ? (friends as MutualFriend[]) : [];
  return {
    friends: listed.filter(friend => friend.user?.id),
    total: getInt(total),
    /** Of somebody who isn't fully known yet, that isn't known either. */
    isNone: total === 0,
  };
}
