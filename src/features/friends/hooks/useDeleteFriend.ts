import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { showFormError } from '@/core/utils/actions/underOverlay';
import { latest } from '@/core/utils/generation';
import { SocialStoreImpl } from '../data/databaseSocialStore';
import { takeStep } from '../data/friendSteps';

/** Ends a friendship. It never rejects. */
async function deleteFriend({ uid }: { uid: string }): Promise<void> {
  const isWanted = latest();
  try {
    await takeStep(socialApi.deleteFriend, { uid }, '');
    if (isWanted()) await SocialStoreImpl.updateFriendRelationships(uid, null);
  } catch (error) {
    if (isWanted()) showFormError(asFailure(error).message);
  }
}

export const useDeleteFriend = () => ({ deleteFriend });
