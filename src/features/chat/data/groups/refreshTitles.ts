import { eq, inArray, isNull, or, sql } from 'drizzle-orm';
import { keepTrying, mayPass } from '@/core/network/keepTrying';
import { database } from '@/core/storage/database/database';
import { getRenamedPeople, setRenamedPeople } from '@/core/storage/settings';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { latest } from '@/core/utils/generation';
import { pullGroup } from './fetchGroups';

const { group_id, member_id } = groupMemberSchema;
const { id, name } = groupSchema;

/** The chats of these people that have no name of their own, and are titled with those of their members. */
function queryNameless(memberIds: Iterable<string>) {
  const theirs = sql`select ${group_id} from ${groupMemberSchema} where ${inArray(member_id, [...memberIds])}`;
  return database.query(groupSchema, [sql`${id} in (${theirs})`, or(isNull(name), eq(name, ''))]);
}

/** Whether a call since the app's start, or since a sign-out, sees to what was left. */
let isSeenTo = () => false;

/**
 * Gives chats their new titles after some people have got new names, which no list of changed chats need mention. What
 * was left when the app ended is done with the next call.
 */
export async function refreshTitles(renamed: ReadonlySet<string>): Promise<void> {
  if (renamed.size === 0 && isSeenTo()) return;
  const people = new Set([...(getRenamedPeople() ?? []), ...renamed]);
  if (people.size === 0) return;
  setRenamedPeople([...people]);
  const isWanted = latest('titles');
  isSeenTo = isWanted;
  await keepTrying('titles', async () => {
    let failure: unknown;
    for (const chat of await queryNameless(people).fetch()) {
      // One that is gone needs no title.
      await pullGroup(chat.id).catch(error => (failure = mayPass(error) ? error : failure));
      if (!isWanted()) return;
    }
    if (failure) throw failure;
    if (isWanted()) setRenamedPeople();
  });
}
