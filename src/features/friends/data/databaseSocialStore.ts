import { inArray } from 'drizzle-orm';
import type { AccountSettings } from '@/core/network/answers/profiles';
import { database } from '@/core/storage/database/database';
import { remove, update, type Operation } from '@/core/storage/database/operations';
import { getUid } from '@/core/storage/signInKeys';
import { profileSchema, userSchema, type UserModel } from '@/core/storage/tables/profiles';
import type { ProfileType } from '../constants/profileType';
import { relationOrder, storeProfiles, storeUsers, type ProfileInput, type UserInput } from './storeProfiles';

/** Whoever shows people sees what is in the database, so a write that fails has nobody to be told to. */
async function write(...operations: Operation[]): Promise<void> {
  try {
    await database.write(...operations);
  } catch (error) {
    console.error('CheckSocial: people were not stored', error);
  }
}

const changeOwnProfile = (change: Parameters<typeof update<typeof profileSchema>>[2]) =>
  write(update(profileSchema, getUid() ?? '', change));

/** The people that the person knows, as the database keeps them. */
export const SocialStoreImpl = {
  async getUserByIds(ids?: readonly string[]): Promise<UserModel[]> {
    return ids?.length ? database.query(userSchema, inArray(userSchema.id, [...ids])).fetch() : [];
  },

  async deleteProfiles(ids?: readonly string[]): Promise<void> {
    if (ids?.length) await database.write(remove(profileSchema, ids));
  },

  updateSetting: (settings: AccountSettings) => changeOwnProfile(profile => void (profile.settings = settings)),

  updateHasPinCode: () => changeOwnProfile(profile => void (profile.has_set_pincode = true)),

  async insertOrUpdateProfiles(profiles?: readonly ProfileInput[]): Promise<void> {
    if (profiles?.length) await write(...storeProfiles(profiles));
  },

  /** Of somebody who isn't stored yet, this is all that is known. Nothing and "" both end the relationship. */
  updateFriendRelationships(id: string, type: ProfileType | '' | null): Promise<void> {
    relationOrder.noteChange(id);
    return write(...storeProfiles([{ id, type }]));
  },

  async insertOrUpdateUsers(users?: readonly (UserInput | null | undefined)[]): Promise<void> {
    if (users?.length) await write(storeUsers(users));
  },
};

export const getSocialStore2 = () => SocialStoreImpl;
