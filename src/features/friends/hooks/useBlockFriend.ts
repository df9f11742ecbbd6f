/*
 * Blocks somebody on the server first, then tells listeners, then updates the stored relationship.
 */
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { latest } from '@/core/utils/generation';
import { ProfileType } from '@/features/people/constants/profileType';
import { SocialStoreImpl } from '../data/databaseSocialStore';

async function blockFriend({ uid }: { uid: string }): Promise<void> {
  // Taken before the request, to tell afterwards whether its outcome still counts. If not, no
  // event, update or message follows.
  const isWanted = latest();
  try {
    await socialApi.blockFriend({ uid });
    if (!isWanted()) return;
    myEmitter.emit(EmitEventConstant.ACTION_BLOCK, { uid });
    await SocialStoreImpl.updateFriendRelationships(uid, ProfileType.BLOCK);
  } catch (error) {
    // A failed store update ends here, too, after the event has gone out.
    if (isWanted()) showFormError(asFailure(error).message);
  }
}

export const useBlockFriend = () => ({ blockFriend });
