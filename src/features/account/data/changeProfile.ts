import { goBack } from '@/core/navigation/navigation';
import type { AccountSettings, ProfileRecord } from '@/core/network/answers/profiles';
import { RequestFailure } from '@/core/network/failure';
import { socialApi, uploadApi } from '@/core/network/services/registry';
import { FileSource, localAddress, type UploadFile } from '@/core/network/upload/vocabulary';
import { getUid, setUserName } from '@/core/storage/signInKeys';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { getPhotoUrl } from '@/core/utils/files/mediaUrls';
import { SocialStoreImpl } from '@/features/friends/data/databaseSocialStore';

/** What a person says of themselves; only what a record holds is changed. */
export interface ProfileChanges {
  name?: string;
  /** "YYYY-MM-DD" */
  birthday?: string;
  gender?: number;
  address?: object;
  /** Pictures just picked: the first one becomes the person's own. */
  avatarLocal?: readonly UploadFile[];
}

export interface ProfileCallback {
  onStart?: () => void;
  onSuccess?: (profile: ProfileRecord) => void;
}

async function uploadPictures(pictures: readonly UploadFile[]) {
  const files = pictures.map(picture => ({ uri: localAddress(picture), name: picture.name, type: picture.type }));
  const answer = await uploadApi.uploadAvatar(files, FileSource.DEFAULT);
  return getPhotoUrl(answer.files[0]?.url);
}

/** The screens follow the stored profile, so they show a change once the server has taken it. */
export const updateUserProfile = ({ avatarLocal, ...changes }: ProfileChanges, callback?: ProfileCallback) =>
  underOverlay(
    async isWanted => {
      callback?.onStart?.();
      if (!avatarLocal?.length) return socialApi.updateUserProfile(changes);
      const avatar = await uploadPictures(avatarLocal);
      // Somebody else may have signed in meanwhile, and would get this picture.
      if (!isWanted()) throw new RequestFailure('cancelled');
      return socialApi.updateUserProfile({ ...changes, avatar });
    },
    async profile => {
      if (profile.user?.name) setUserName(profile.user.name);
      await SocialStoreImpl.insertOrUpdateProfiles([profile]);
      callback?.onSuccess?.(profile);
    },
  );

export const updateStatus = (request: { content: string }) =>
  underOverlay(
    () => socialApi.updateStatus(request),
    ({ profile_status_overview }) =>
      SocialStoreImpl.insertOrUpdateProfiles([{ id: getUid() ?? '', profile_status_overview }]),
  );

/** Takes the settings to change, and gets all of them back. */
export const accountSettingUpdate = (settings: AccountSettings) =>
  underOverlay(() => socialApi.accountSettingUpdate(settings), SocialStoreImpl.updateSetting);

/** A country goes by its language's code. */
export const updateCountry = (request: { country: string }) =>
  underOverlay(
    () => socialApi.updateCountry(request),
    async profile => {
      await SocialStoreImpl.insertOrUpdateProfiles([profile]);
      goBack();
    },
  );
