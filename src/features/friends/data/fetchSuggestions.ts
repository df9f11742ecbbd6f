import { and, eq, inArray } from 'drizzle-orm';
import { goneFrom } from '@/core/network/goneFrom';
import { socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { update } from '@/core/storage/database/operations';
import { profileSchema } from '@/core/storage/tables/profiles';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_COUNT, DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { ProfileType } from '@/features/people/constants/profileType';
import { relationOrder, withoutOldRelation } from '@/features/people/data/storeProfiles';
import { isRelated } from './fetchProfiles';
import { listAge } from './listAge';
import { writeProfiles } from './writePeople';

const age = listAge();

const isSuggested = eq(profileSchema.type, ProfileType.SUGGEST);

/**
 * Stores a page of people whom the person may know, and resolves to how many there are in all. The first page begins the
 * list anew, since nobody else tells which suggestions another device has removed. Somebody who has been asked in the
 * meantime, or is a friend already, isn't made a suggestion again.
 */
export async function fetchSuggestions(page_number: number, page_count: number): Promise<number | undefined> {
  const [isWanted, askedAt] = [latest(), relationOrder.ask()];
  const isFirst = page_number === DEFAULT_PAGE_NUMBER;
  const before = isFirst ? await database.query(profileSchema, isSuggested).fetch() : [];
  const { suggestions, total } = await socialApi.fetchFriendSuggestion({ page_number, page_count });
  const ids = suggestions.map(({ id }) => id);
  const related = await database.query(profileSchema, and(isRelated, inArray(profileSchema.id, ids))).fetch();
  if (!isWanted()) return undefined;
  const relatedIds = new Set(related.map(({ id }) => id));
  const strangers = suggestions.filter(({ id }) => !relatedIds.has(id));
  const gone = goneFrom(before, [suggestions], relationOrder, askedAt);
  await writeProfiles(
    strangers.map(profile => withoutOldRelation(profile, askedAt)),
    update(profileSchema, gone, profile => void (profile.type = null)),
  );
  if (isFirst) age.noteFetch();
  return total ?? undefined;
}

/** For a list that comes into view: no event tells which suggestions have been removed on another device. */
export async function refreshSuggestions() {
  if (age.isOld()) await fetchSuggestions(DEFAULT_PAGE_NUMBER, DEFAULT_PAGE_COUNT).catch(() => {});
}
