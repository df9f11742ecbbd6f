import { inArray } from 'drizzle-orm';
import { firstValueFrom } from 'rxjs/internal/firstValueFrom';
import { getTargetLanguage } from '@/core/i18n/languages';
import type { ProfileRecord } from '@/core/network/answers/profiles';
import { asFailure } from '@/core/network/failure';
import { goneFrom } from '@/core/network/goneFrom';
import { keepTrying } from '@/core/network/keepTrying';
import { socialApi } from '@/core/network/services/registry';
import { take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { followProfileLanguage, getLanguageMark } from '@/core/storage/languageChoice';
import { setAcceptLocation } from '@/core/storage/settings';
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
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { runWithoutBlock } from '@/core/utils/timing';
import { ProfileType } from '@/features/people/constants/profileType';
import {
  clearHidden,
  forgetFriends,
  noChanges,
  ownOrder,
  relationOrder,
  storeProfiles,
  withoutOldRelation,
} from '@/features/people/data/storeProfiles';
import { FRESH_FOR, listAge } from './listAge';
import { observeProfiles } from './observeProfiles';
import { passOn } from './passOn';
import { getSocialStore } from './socialStore';
import { writeProfiles } from './writePeople';

function keepOwnData({ user, country, dynamic_link, referral_link, refer_code, settings }: ProfileRecord) {
  if (!user || !isMe(user.id)) return;
  setUserName(user.name);
  setUid(user.id);
  saveMyCountry(country);
  setDynamicLink(dynamic_link);
  setReferralLink(referral_link);
  setMyReferCode(refer_code);
  if (typeof settings?.accept_location === 'boolean') setAcceptLocation(settings.accept_location);
}

async function tellLanguage(target_language: string) {
  const [isWanted, askedAt] = [latest(), ownOrder.ask()];
  const profile = await socialApi.updateTargetLanguage({ target_language });
  if (isWanted() && !ownOrder.isOutdated(profile.id, askedAt)) void writeProfiles([profile]);
}

/** Brings a person's profile up to date, the own one without an id. Gives nothing when that fails. */
export async function fetchProfile(
  uid = getUid(),
  tell: (text: string) => void = showError,
): Promise<ProfileRecord | undefined> {
  if (!isLoggedApp() && !uid) return undefined;
  const [isWanted, askedAt] = [latest(), relationOrder.ask()];
  const languageMark = getLanguageMark();
  try {
    const profile = await socialApi.fetchUserProfile({ uid });
    if (!isWanted()) return undefined;
    // The person has changed something meanwhile, which this response may not know yet.
    if (isMe(profile.id) && ownOrder.isOutdated(profile.id, askedAt)) return await fetchProfile(uid, tell);
    keepOwnData(profile);
    void writeProfiles([withoutOldRelation(clearHidden(profile), askedAt)]);
    // A server that doesn't hear the language now is told again with the next profile.
    if (isMe(uid)) await followProfileLanguage(getTargetLanguage(profile), languageMark, tellLanguage).catch(() => {});
    return profile;
  } catch (error) {
    if (isWanted()) tell(asFailure(error).message);
    return undefined;
  }
}

const { FRIEND, INVITATIONS, MY_REQUESTS, BLOCK } = ProfileType;
/** Those with whom something is under way or settled; suggestions aren't. */
export const isRelated = inArray(profileSchema.type, [FRIEND, INVITATIONS, MY_REQUESTS, BLOCK]);

/** For news that these people have asked for a friendship or begun one: fetches whoever the lists here lack. */
export async function fetchUnlisted(people: ReadonlySet<string>) {
  const { id, type } = profileSchema;
  const isListed = [inArray(id, [...people]), inArray(type, [FRIEND, INVITATIONS])];
  const listed = await database.query(profileSchema, isListed).fetch();
  for (const uid of people) if (!listed.some(profile => profile.id === uid)) void fetchProfile(uid, () => {});
}

const age = listAge();

async function pullRelations() {
  if (!isLoggedApp()) return;
  const [isWanted, askedAt] = [latest('friends and requests'), relationOrder.ask()];
  const before = await database.query(profileSchema, isRelated).fetch();
  const { friends, invitations, requests, blocks } = await socialApi.fetchFriendAndRequestList();
  if (!isWanted()) return;
  const lists = [friends, invitations, requests, blocks];
  const profiles = lists.flat().map(profile => withoutOldRelation(clearHidden(profile), askedAt));
  // Who is in no list any more has withdrawn a request or ended the friendship.
  const gone = goneFrom(before, lists, relationOrder, askedAt);
  const changes = noChanges();
  await database.write(
    ...storeProfiles(profiles, changes),
    ...forgetFriends(gone, changes),
    update(profileSchema, gone, profile => void (profile.type = null)),
  );
  passOn(changes);
  age.noteFetch();
}

export async function fetchRelations(): Promise<void> {
  const isWanted = latest();
  await keepTrying('friends and requests', pullRelations);
  // The lists on the screen were told of the new rows first, so they have read theirs when this one has.
  const list = observeProfiles(database.query(profileSchema, isRelated, take(1)));
  await firstValueFrom(list).catch(() => {});
  if (isWanted() && isLoggedApp()) runWithoutBlock(getSocialStore().noteRelationsKnown);
}

/** Brings the lists of friends, requests and blocked people up to date, once the screen leaves room for it. */
export const fetchProfileAndRequestList = () => runWithoutBlock(() => void fetchRelations());

/** For a list that comes into view: no event tells what friends have changed about themselves, such as their number. */
export function refreshRelations() {
  if (age.isOld()) fetchProfileAndRequestList();
}

let later: ReturnType<typeof setTimeout> | undefined;

/** For what happened while the connection was lost. On a line that breaks again and again, it isn't asked for each time. */
export function catchUpRelations() {
  refreshRelations();
  clearTimeout(later);
  later = setTimeout(refreshRelations, FRESH_FOR);
}
