import i18n from '@/core/i18n/i18n';
import { socialApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { showSuccess } from '@/core/utils/feedback';
import { ProfileType } from '../constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';
import { fetchProfileAndRequestList } from './fetchProfiles';

/** Sends a friend request. Resolves to whether it was sent. */
export const requestFriend = (uid: string) =>
  underOverlay(
    () => socialApi.sendUserFriendRequest({ uid, source: 'PHONE' }),
    async () => {
      await SocialStoreImpl.updateFriendRelationships(uid, ProfileType.MY_REQUESTS);
      showSuccess(i18n.t('msg_request_friend_success'), undefined, true);
      fetchProfileAndRequestList();
    },
    showFormError,
  );
