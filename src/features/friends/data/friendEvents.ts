import type { SocketPushes } from '@/core/network/answers/socket';
import { onSocket } from '@/core/network/socket/connection';
import { FriendKeys } from '@/core/network/socket/eventNames';
import { ProfileType } from '../constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';
import { fetchProfile } from './fetchProfiles';

/** What the other person has done, and what they are to this one afterwards. */
const relationAfter = new Map<string, ProfileType | null>([
  ['FRIEND_ADD_REQUEST', ProfileType.INVITATIONS],
  ['FRIEND_ACCEPT_REQUEST', ProfileType.FRIEND],
  ['FRIEND_REJECT_REQUEST', null],
  ['FRIEND_CANCEL_REQUEST', null],
  ['FRIEND_DELETE_RELATIONSHIP', null],
]);

async function follow({ action, from_user }: SocketPushes['FriendAction']) {
  const relation = relationAfter.get(action);
  if (relation === undefined || !from_user) return;
  await SocialStoreImpl.updateFriendRelationships(String(from_user), relation);
  // Somebody new has neither name nor picture here yet.
  if (relation) await fetchProfile(String(from_user));
}

/** Follows what other people do to a friendship, for as long as the socket's listeners live. */
export const registerFriendSocket = () => void onSocket(FriendKeys.FRIEND_ACTION, follow);
