import { eq, inArray, isNull, or, sql } from 'drizzle-orm';
import { keepTrying } from '@/core/network/keepTrying';
import { database } from '@/core/storage/database/database';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { groupSchema } from '@/core/storage/tables/groups';
import { latest } from '@/core/utils/generation';
import { logFailure } from '../pulls';
import { pullGroup } from './fetchGroups';

const { group_id, member_id } = groupMemberSchema;
const { id, name } = groupSchema;

/** The chats of these people that have no name of their own, and are titled with those of their members. */
function queryNameless(memberIds: Iterable<string>) {
  const theirs = sql`select ${group_id} from ${groupMemberSchema} where ${inArray(member_id, [...memberIds])}`;
  return database.query(groupSchema, [sql`${id} in (${theirs})`, or(isNull(name), eq(name, ''))]);
}

/** Gives chats their new titles after some people have got new names, which no list of changed chats need mention. */
export async function refreshTitles(renamed: ReadonlySet<string>): Promise<void> {
  if (renamed.size === 0) return;
  const isWanted = latest();
  try {
    for (const chat of await queryNameless(renamed).fetch()) {
      if (isWanted()) await keepTrying(`title of ${chat.id}`, () => pullGroup(chat.id));
    }
  } catch (error) {
    logFailure('the chats of renamed people', error);
  }
}
