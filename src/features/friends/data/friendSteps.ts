import { changeOnce } from '@/core/network/createOnce';
import { socialApi } from '@/core/network/services/registry';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { ProfileType } from '@/features/people/constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';

export interface OtherPerson {
  uid: string;
}

const { FRIEND, INVITATIONS, MY_REQUESTS, BLOCK } = ProfileType;
const RELATED = new Set<unknown>([FRIEND, INVITATIONS, MY_REQUESTS, BLOCK]);

/** Whoever asks somebody who has already asked them is their friend at once. */
const isTaken = (type: unknown, after: ProfileType | '') =>
  after ? type === after || (after === MY_REQUESTS && type === FRIEND) : !RELATED.has(type);

/**
 * Sends one step of a friendship, and resolves to what the two are then. If the request fails, it counts what they are
 * now: the person may also have taken the step on another device.
 */
export async function takeStep<Request extends OtherPerson>(
  send: (request: Request) => Promise<unknown>,
  request: Request,
  after: ProfileType | '',
): Promise<ProfileType | ''> {
  const { relation } = await changeOnce({
    what: `relation to ${request.uid}: ${after}`,
    async send() {
      await send(request);
      return { relation: after };
    },
    async find() {
      const { type } = await socialApi.fetchUserProfile({ uid: request.uid });
      return isTaken(type, after) ? { relation: type === FRIEND ? FRIEND : after } : undefined;
    },
  });
  return relation;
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
      relation => SocialStoreImpl.updateFriendRelationships(request.uid, relation),
    );

export const acceptRequestAddFriend = friendStep(socialApi.acceptRequestAddFriend, ProfileType.FRIEND);
export const rejectRequestAddFriend = friendStep(socialApi.rejectRequestAddFriend, '');
export const cancelRequestAddFriend = friendStep(socialApi.cancelRequestAddFriend, '');
export const unBlockFriend = friendStep(socialApi.unblockRequestFriend, '');
export const addFriendRequest = friendStep<OtherPerson & { source: string }>(
  socialApi.sendUserFriendRequest,
  ProfileType.MY_REQUESTS,
);
