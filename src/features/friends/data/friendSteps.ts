import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { ProfileType } from '@/features/people/constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';

export interface OtherPerson {
  uid: string;
}

/**
 * Sends one step of a friendship, and stores what the other person is afterwards. It never rejects: a failure is shown,
 * and leaves everything as it was. Resolves to whether the step was taken.
 */
export const friendStep =
  <Request extends OtherPerson>(send: (request: Request) => Promise<unknown>, after: ProfileType | '') =>
  (request: Request): Promise<boolean> =>
    underOverlay(
      () => send(request),
      () => SocialStoreImpl.updateFriendRelationships(request.uid, after),
      showFormError,
    );

export const acceptRequestAddFriend = friendStep(socialApi.acceptRequestAddFriend, ProfileType.FRIEND);
export const rejectRequestAddFriend = friendStep(socialApi.rejectRequestAddFriend, '');
export const cancelRequestAddFriend = friendStep(socialApi.cancelRequestAddFriend, '');
export const unBlockFriend = friendStep(socialApi.unblockRequestFriend, '');
export const addFriendRequest = friendStep<OtherPerson & { source: string }>(
  socialApi.sendUserFriendRequest,
  ProfileType.MY_REQUESTS,
);
