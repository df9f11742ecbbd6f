import type { AnonymousProfileAnswer } from '@/core/network/answers/anonymousProfiles';
import { socialApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { uploadPicture } from '@/features/groups/data/uploadPicture';

export interface ProfileRequest {
  name: string;
  /** The picked picture, if any. */
  avatarLocal?: readonly UploadFile[];
}

/** Resolves to the response, or to undefined after a failure, which it shows. */
async function createAnonymousProfile({ name, avatarLocal }: ProfileRequest) {
  let created: AnonymousProfileAnswer | undefined;
  await underOverlay(
    async isWanted => {
      const avatar = await uploadPicture(avatarLocal);
      return isWanted() ? socialApi.createProfileAnonymous({ name, avatar }) : undefined;
    },
    answer => (created = answer),
    showFormError,
  );
  return created;
}

export const useCreateAnonymousProfile = () => ({ createAnonymousProfile });
