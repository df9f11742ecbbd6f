/*
 * Saves changes to an anonymous profile: a new picture is uploaded first, because the update needs
 * its address. `fetchOwnProfile` reads the newest state of one profile from the full list, and
 * gives undefined if the list lacks it.
 */
import { socialApi, uploadApi } from '@/core/network/services/registry';
import { FileSource, type UploadFile } from '@/core/network/upload/vocabulary';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { addressOfUpload, asUpload } from '@/features/groupPages/data/uploadPicture';
import type { ProfileRequest } from './useCreateAnonymousProfile';

async function uploadAvatar(pictures: readonly UploadFile[]): Promise<string | undefined> {
  // Without a new picture no upload is made, and the name is saved with an undefined avatar.
  if (pictures.length === 0) return undefined;
  const { files } = await uploadApi.uploadAvatar(pictures.map(asUpload), FileSource.DEFAULT);
  return addressOfUpload(files);
}

export async function fetchOwnProfile(id: string) {
  const { profile_anonymous_list } = await socialApi.fetchProfileAnonymousList();
  return profile_anonymous_list.find(profile => profile.id === id);
}

/** Resolves to whether the profile was saved. It shows a failure. */
const updateAnonymousProfile = ({ id, name, avatarLocal = [] }: ProfileRequest & { id: string }) =>
  underOverlay(async isWanted => {
    const avatar = await uploadAvatar(avatarLocal);
    // Asked after the upload, during which the person may have given up; the profile then stays
    // unchanged.
    if (isWanted()) await socialApi.updateProfileAnonymous({ id, name, avatar });
  });

export const useUpdateAnonymousProfile = () => ({ updateAnonymousProfile });
