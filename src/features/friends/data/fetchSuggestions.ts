import { and, inArray } from 'drizzle-orm';
import { socialApi } from '@/core/network/services/registry';
import { database } from '@/core/storage/database/database';
import { profileSchema } from '@/core/storage/tables/profiles';
import { latest } from '@/core/utils/generation';
import { relationOrder, storeProfiles, withoutOldRelation } from '@/features/people/data/storeProfiles';
import { isRelated } from './fetchProfiles';
import { writePeople } from './writePeople';

/**
 * Stores a page of people whom the person may know, and resolves to how many there are in all. Somebody who has been
 * asked in the meantime, or is a friend already, isn't made a suggestion again.
 */
export async function fetchSuggestions(page_number: number, page_count: number): Promise<number | undefined> {
  const [isWanted, askedAt] = [latest(), relationOrder.ask()];
  const { suggestions, total } = await socialApi.fetchFriendSuggestion({ page_number, page_count });
  const ids = suggestions.map(({ id }) => id);
  const related = await database.query(profileSchema, and(isRelated, inArray(profileSchema.id, ids))).fetch();
  if (!isWanted()) return undefined;
  const relatedIds = new Set(related.map(({ id }) => id));
  const strangers = suggestions.filter(({ id }) => !relatedIds.has(id));
  await writePeople(...storeProfiles(strangers.map(profile => withoutOldRelation(profile, askedAt))));
  return total ?? undefined;
}
