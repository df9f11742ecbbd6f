import type { AnonymousProfileAnswer } from '@/core/network/answers/anonymousProfiles';
import { createOnce } from '@/core/network/createOnce';
import { socialApi } from '@/core/network/services/registry';
import type { UploadFile } from '@/core/network/upload/vocabulary';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { uploadPicture } from '@/features/groups/data/uploadPicture';

export interface ProfileRequest {
  name: string;
  /** The picked picture, if any. */
  avatarLocal?: readonly UploadFile[];
}

const fetchProfiles = async () => (await socialApi.fetchProfileAnonymousList()).profile_anonymous_list;

/** Nobody can delete a profile, so a lost response must not lead to a second one. */
const postOnce = (name: string, avatar: string | undefined) =>
  createOnce<AnonymousProfileAnswer>({
    what: `anonymous profile: ${name}`,
    readKnown: async () => (await fetchProfiles()).map(({ id }) => id),
    create: () => socialApi.createProfileAnonymous({ name, avatar }),
    async find(isNew) {
      const found = (await fetchProfiles()).find(profile => isNew(profile) && profile.name?.trim() === name.trim());
      return found && { profile_anonymous: found };
    },
  });

/** Resolves to the response, or to undefined after a failure, which it shows. */
export async function createAnonymousProfile({ name, avatarLocal }: ProfileRequest) {
  let created: AnonymousProfileAnswer | undefined;
  await underOverlay(
    async isWanted => {
      const avatar = await uploadPicture(avatarLocal);
      return isWanted() ? postOnce(name, avatar) : undefined;
    },
    answer => (created = answer),
  );
  return created;
}

export const useCreateAnonymousProfile = () => ({ createAnonymousProfile });
