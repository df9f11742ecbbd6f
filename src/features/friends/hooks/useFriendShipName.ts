import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import type { FriendshipChange } from '@/core/network/services/social';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';

/** Changes a friend's labels, or what the person calls them. Resolves to whether the server has taken it. */
async function changeNickName(change: FriendshipChange): Promise<boolean> {
  const isWanted = latest();
  try {
    await socialApi.updateFriendShip(change);
    return true;
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
    return false;
  }
}

export const useFriendShipName = () => ({ changeNickName });
