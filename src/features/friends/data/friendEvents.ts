import { eq } from 'drizzle-orm';
import type { SocketPushes } from '@/core/network/answers/socket';
import { onSocket } from '@/core/network/socket/connection';
import { FriendKeys } from '@/core/network/socket/eventNames';
import { database } from '@/core/storage/database/database';
import { isMe } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { ProfileType } from '@/features/people/constants/profileType';
import { FriendAction } from '../constants/friendAction';
import { SocialStoreImpl } from './databaseSocialStore';
import { fetchProfile, fetchProfileAndRequestList } from './fetchProfiles';

/** What the other person is to this one after each of their steps. Those that aren't listed change nothing here. */
const relationAfter = new Map<string, ProfileType | null>([
  [FriendAction.FRIEND_ADD_REQUEST, ProfileType.INVITATIONS],
  [FriendAction.FRIEND_ACCEPT_REQUEST, ProfileType.FRIEND],
  [FriendAction.FRIEND_REJECT_REQUEST, null],
  [FriendAction.FRIEND_CANCEL_REQUEST, null],
  [FriendAction.FRIEND_DELETE_RELATIONSHIP, null],
]);

async function follow({ action, from_user }: SocketPushes['FriendAction']) {
  // What the person did on another device. The event doesn't say with whom.
  if (isMe(from_user)) return fetchProfileAndRequestList();
  const type = relationAfter.get(action);
  if (type === undefined || !from_user) return;
  const id = String(from_user);
  const [profile] = await database.query(profileSchema, eq(profileSchema.id, id)).fetch();
  // Nobody gets out of a block by what they do. Only the server knows whether it has been lifted on another device.
  const isBlocked = profile?.type === ProfileType.BLOCK;
  if (!isBlocked) await SocialStoreImpl.updateFriendRelationships(id, type);
  // It also knows what somebody who is no friend any more still shows.
  if (isBlocked || !type) await fetchProfile(id, () => {});
}

/** Follows what happens to friendships elsewhere, for as long as the socket's listeners live. */
export const registerFriendSocket = () => void onSocket(FriendKeys.FRIEND_ACTION, follow);
