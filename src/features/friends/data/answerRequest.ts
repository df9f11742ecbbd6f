import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { ProfileType } from '../constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';
import { fetchProfileAndRequestList } from './fetchProfiles';

async function answer(send: (request: { uid: string }) => Promise<unknown>, uid: string, relation: ProfileType | '') {
  await underOverlay(
    () => send({ uid }),
    () => SocialStoreImpl.updateFriendRelationships(uid, relation),
    showFormError,
  );
  // In any case: a request that can't be answered any more goes from the screen.
  fetchProfileAndRequestList();
}

export const acceptRequestAddFriend = (uid: string) =>
  answer(socialApi.acceptRequestAddFriend, uid, ProfileType.FRIEND);

export const rejectRequestAddFriend = (uid: string) => answer(socialApi.rejectRequestAddFriend, uid, '');
