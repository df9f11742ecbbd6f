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

const whatOf = ({ name }: { name?: string | null }) => `anonymous profile: ${name?.trim()}`;

/** Nobody can delete a profile, so a lost response must not lead to a second one of that name. */
const postOnce = (fields: { name: string; avatar?: string }, keptAs: string | undefined) =>
  createOnce<AnonymousProfileAnswer>({
    what: whatOf(fields),
    keptAs,
    readKnown: async () => (await fetchProfiles()).map(({ id }) => id),
    create: () => socialApi.createProfileAnonymous(fields),
    async find(isNew) {
      const found = (await fetchProfiles()).find(profile => isNew(profile, whatOf(profile)));
      return found && { profile_anonymous: found };
    },
    async update({ profile_anonymous }) {
      await socialApi.updateProfileAnonymous({ ...fields, id: profile_anonymous.id });
      return { profile_anonymous: { ...profile_anonymous, ...fields } };
    },
  });

/**
 * Resolves to the response, or to undefined after a failure, which it shows. `keptAs` is the name of the form's draft.
 */
export async function createAnonymousProfile({ name, avatarLocal }: ProfileRequest, keptAs?: string) {
  let created: AnonymousProfileAnswer | undefined;
  await underOverlay(
    async isWanted => {
      const avatar = await uploadPicture(avatarLocal);
      return isWanted() ? postOnce({ name, avatar }, keptAs) : undefined;
    },
    answer => (created = answer),
  );
  return created;
}

export const useCreateAnonymousProfile = () => ({ createAnonymousProfile });
