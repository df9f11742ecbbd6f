import { inArray } from 'drizzle-orm';
import i18n from '@/core/i18n/i18n';
import { getCorrectLanguage, getTargetLanguage } from '@/core/i18n/languages';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { asFailure, reasonOf } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { saveLanguage } from '@/core/storage/settings';
import {
  getUid,
  isLoggedApp,
  isMe,
  saveMyCountry,
  setDynamicLink,
  setMyReferCode,
  setReferralLink,
  setUid,
  setUserName,
} from '@/core/storage/signInKeys';
import { profileSchema } from '@/core/storage/tables/profiles';
import { showError } from '@/core/ui/feedback';
import { latest } from '@/core/utils/generation';
import { runWithoutBlock } from '@/core/utils/timing';
import { ProfileType } from '../constants/profileType';
import { SocialStoreImpl } from './databaseSocialStore';
import { storeProfiles } from './storeProfiles';

function keepOwnData({ user, country, dynamic_link, referral_link, refer_code }: ProfileRecord) {
  setUserName(user.name);
  setUid(user.id);
  saveMyCountry(country);
  setDynamicLink(dynamic_link);
  setReferralLink(referral_link);
  setMyReferCode(refer_code);
}

/** The app speaks the language of the person's account. An account without one takes over the app's. */
async function followLanguage(profile: ProfileRecord, languageBefore: string, isWanted: () => boolean) {
  const target = getTargetLanguage(profile);
  if (!target) {
    const answer = await socialApi.updateTargetLanguage({ target_language: languageBefore });
    if (isWanted()) void SocialStoreImpl.insertOrUpdateProfiles([answer]);
    return;
  }
  // Whoever has chosen another language meanwhile must not lose it to an answer from before.
  const isChosenSince = getCorrectLanguage() !== languageBefore;
  if (isChosenSince || getCorrectLanguage(target) === languageBefore) return;
  await i18n.changeLanguage(target);
  saveLanguage(target);
}

/** Brings a person's profile up to date, the own one without an id. Gives nothing when that fails. */
export async function fetchProfile(uid = getUid()): Promise<ProfileRecord | undefined> {
  if (!isLoggedApp() && !uid) return undefined;
  const isWanted = latest();
  const language = getCorrectLanguage();
  try {
    const profile = await socialApi.fetchUserProfile({ uid });
    if (!isWanted()) return undefined;
    if (isMe(profile.user.id)) keepOwnData(profile);
    void SocialStoreImpl.insertOrUpdateProfiles([profile]);
    if (isMe(uid)) await followLanguage(profile, language, isWanted);
    return profile;
  } catch (error) {
    if (isWanted()) showError(asFailure(error).message);
    return undefined;
  }
}

const { FRIEND, INVITATIONS, MY_REQUESTS, BLOCK } = ProfileType;
const isRelated = inArray(profileSchema.type, [FRIEND, INVITATIONS, MY_REQUESTS, BLOCK]);

async function fetchRelations() {
  if (!isLoggedApp()) return;
  const isWanted = latest('friends and requests');
  try {
    const before = await database.query(profileSchema, isRelated).fetch();
    const { friends = [], invitations = [], requests = [], blocks = [] } = await socialApi.fetchFriendAndRequestList();
    if (!isWanted()) return;
    const profiles = [...friends, ...invitations, ...requests, ...blocks];
    // Who is in no list any more has withdrawn a request or ended the friendship, unless it only began meanwhile.
    const listed = new Set(profiles.map(({ id }) => id));
    const gone = before.flatMap(({ id }) => (listed.has(id) ? [] : [id]));
    await database.write(
      ...storeProfiles(profiles),
      update(profileSchema, gone, profile => void (profile.type = null)),
    );
  } catch (error) {
    console.debug('CheckSocial: the lists of friends stay as they were', reasonOf(error));
  }
}

/** Brings the lists of friends, requests and blocked people up to date, once the screen leaves room for it. */
export const fetchProfileAndRequestList = () => runWithoutBlock(() => void fetchRelations());
