import type { FollowAnswer } from '@/core/network/answers/friends';
import { socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getInt } from '@/core/utils/values';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';
import { followOrder } from '@/features/people/data/storeProfiles';

interface Followed {
  id: string;
  /** Missing while only the relationship is known. The profile has the same id. */
  user?: { id: string } | null;
}

interface Follower {
  id: string;
  total_followee?: number | null;
}

async function change(
  send: (request: { uid: string }) => Promise<FollowAnswer | null>,
  { id, user }: Followed,
  me: Follower | undefined,
  is_following: boolean,
): Promise<void> {
  await underOverlay(
    () => send({ uid: user?.id ?? id }),
    answer => {
      followOrder.noteChange(id);
      const total_follower = answer?.total_follower;
      // 0 is the answer after the last follower has gone.
      if (typeof total_follower !== 'number') return;
      const total_followee = Math.max(0, getInt(me?.total_followee) + (is_following ? 1 : -1));
      return SocialStoreImpl.insertOrUpdateProfiles([
        ...(me ? [{ id: me.id, total_followee }] : []),
        { id, is_following, total_follower },
      ]);
    },
  );
}

/** `me` is the person's own profile, which counts whom they follow. Resolves after a failure too. */
export const followFriend = (profile: Followed, me?: Follower) => change(socialApi.followFriend, profile, me, true);

export const unfollowFriend = (profile: Followed, me?: Follower) =>
  change(socialApi.unfollowFriend, profile, me, false);
