import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { isMe } from '@/core/storage/signInKeys';
import type { GroupMember } from '@/features/chat/data/members/observePeople';

/** One's own profile opens in the editor. */
export function openMemberProfile({ user, profile_id }: GroupMember) {
  const userId = user?.original_id;
  if (!userId) return;
  if (isMe(userId)) return push(ScreenConstant.EDIT_USER_INFO);
  const isAnonymous = user.is_default === false || user.acc_type !== 'normal';
  if (isAnonymous) push(ScreenConstant.PROFILE_SCREEN2, { userId, profileId: profile_id });
  else push(ScreenConstant.PROFILE_SCREEN, { userId });
}
