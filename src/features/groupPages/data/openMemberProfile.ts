import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import type { GroupMember } from '@/features/chat/data/members/observePeople';

/** One's own profile opens in the editor. Under another name, that is the one that opens. */
export function openMemberProfile({ user, profile_id }: GroupMember) {
  const userId = user?.original_id;
  if (!userId) return;
  if (isMe(userId)) {
    if (user.is_default !== false || !profile_id) return push(ScreenConstant.EDIT_USER_INFO);
    const profile = { id: profile_id, name: user.name, avatar: user.avatar };
    return push(ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN, { profile });
  }
  const isAnonymous = user.is_default === false || user.acc_type !== 'normal';
  if (isAnonymous) push(ScreenConstant.PROFILE_SCREEN2, { userId, profileId: profile_id });
  else push(ScreenConstant.PROFILE_SCREEN, { userId });
}
