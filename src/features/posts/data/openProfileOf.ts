import { push } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { getProfileTarget, type Person } from '../functions/profileTarget';

/** For likers, voters and mentions. `members` are those of the group in which the person was tapped. */
export function openProfileOf(person: Person, members: readonly { user: Person | null }[]) {
  const { userId, profileId } = getProfileTarget(person, members);
  if (profileId) push(ScreenConstant.PROFILE_SCREEN2, { profileId });
  else if (userId) push(ScreenConstant.PROFILE_SCREEN, { userId });
}
