import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { ProfileType } from '@/features/people/constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';

export interface OtherPerson {
  uid: string;
}

const { FRIEND, INVITATIONS, MY_REQUESTS, BLOCK } = ProfileType;
const RELATED = new Set<unknown>([FRIEND, INVITATIONS, MY_REQUESTS, BLOCK]);

/**
 * Sends one step of a friendship. If that fails, it counts what the two are now: the response may have been lost, or the
 * person has taken the step on another device, and the server refuses to take it twice.
 */
export async function takeStep<Request extends OtherPerson>(
  send: (request: Request) => Promise<unknown>,
  request: Request,
  after: ProfileType | '',
): Promise<void> {
  try {
    await send(request);
  } catch (error) {
    const other = await socialApi.fetchUserProfile({ uid: request.uid }).catch(() => undefined);
    const isTaken = other && (after ? other.type === after : !RELATED.has(other.type));
    if (!isTaken) throw error;
  }
}

/**
 * Sends one step of a friendship, and stores what the other person is afterwards. It never rejects: a failure is shown,
 * and leaves everything as it was. Resolves to whether the step was taken.
 */
export const friendStep =
  <Request extends OtherPerson>(send: (request: Request) => Promise<unknown>, after: ProfileType | '') =>
  (request: Request): Promise<boolean> =>
    underOverlay(
      () => takeStep(send, request, after),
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
