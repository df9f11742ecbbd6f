import type { AccountSettings } from '@/core/network/answers/profiles';
import { database } from '@/core/storage/database/database';
import { remove, update } from '@/core/storage/database/operations';
import { getUid, isMe } from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import type { ProfileType } from '@/features/people/constants/profileType';
import { getUserByIds } from '@/features/people/data/getUserByIds';
import {
  forgetFriends,
  noChanges,
  ownOrder,
  relationOrder,
  storeProfiles,
  storeUsers,
  withoutOldFacts,
  type ProfileInput,
  type UserInput,
} from '@/features/people/data/storeProfiles';
import { fetchProfile } from './fetchProfiles';
import { passOn } from './passOn';
import { writePeople, writeProfiles } from './writePeople';

function changeOwnProfile(change: Parameters<typeof update<typeof profileSchema>>[2]) {
  const id = getUid() ?? '';
  ownOrder.noteChange(id);
  return writePeople(update(profileSchema, id, change));
}

const failQuietly = () => {};

/** The people that the person knows, as the database keeps them. */
export const SocialStoreImpl = {
  getUserByIds,

  async deleteProfiles(ids?: readonly string[]): Promise<void> {
    if (ids?.length) await database.write(remove(profileSchema, ids));
  },

  updateSetting: (settings: AccountSettings) => changeOwnProfile(profile => void (profile.settings = settings)),

  updateHasPinCode: () => changeOwnProfile(profile => void (profile.has_set_pincode = true)),

  /** With `askedAt`, from `relationOrder` or `followOrder`, newer relationships and follows stay. */
  async insertOrUpdateProfiles(profiles?: readonly ProfileInput[], askedAt = Infinity): Promise<void> {
    if (!profiles?.length) return;
    for (const { id } of profiles) if (isMe(id)) ownOrder.noteChange(id);
    await writeProfiles(profiles.map(profile => withoutOldFacts(profile, askedAt)));
  },

  /**
   * Nothing and "" both end the relationship. Resolves once that is stored. A new one brings the profile up to date: the
   * person may not be stored yet, a friend's says more than a stranger's, and two who ask each other are friends at once.
   */
  async updateFriendRelationships(id: string, type: ProfileType | '' | null): Promise<void> {
    relationOrder.noteChange(id);
    const changes = noChanges();
    await writePeople(...(type ? [] : forgetFriends([id], changes)), ...storeProfiles([{ id, type }]));
    passOn(changes);
    if (type) void fetchProfile(id, failQuietly);
  },

  async insertOrUpdateUsers(users?: readonly (UserInput | null | undefined)[]): Promise<void> {
    if (users?.length) await writePeople(storeUsers(users));
  },
};

export const getSocialStore2 = () => SocialStoreImpl;
