import { and, eq, or, sql } from 'drizzle-orm';
import { socialApi } from '@/core/network/services/registry';
import { take } from '@/core/storage/database/clauses';
import { database } from '@/core/storage/database/database';
import { getUid, isLoggedApp } from '@/core/storage/signInKeys';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { userSchema } from '@/core/storage/tables/profiles';

/** Whether the person takes part under another name in a chat to which this other person belongs. */
async function isDisguisedBefore(userId: string): Promise<boolean> {
  const { group_id, member_id } = groupMemberSchema;
  const { id, original_id, is_default } = userSchema;
  const disguises = sql`select ${id} from ${userSchema} where ${and(eq(original_id, getUid() ?? ''), eq(is_default, false))}`;
  const rooms = sql`select ${group_id} from ${groupMemberSchema} where ${member_id} in (${disguises})`;
  const theirIds = sql`select ${id} from ${userSchema} where ${eq(original_id, userId)}`;
  const isThem = or(eq(member_id, userId), sql`${member_id} in (${theirIds})`);
  const met = await database.query(groupMemberSchema, [isThem, sql`${group_id} in (${rooms})`, take(1)]).fetch();
  return met.length > 0;
}

/**
 * Puts the person on the list of this profile's visitors. The list shows the account's name, so a visit right after a
 * word in a chat could tell who is behind an anonymous member: whoever is one before this person isn't listed.
 * Never fails, and resolves to whether the visit was recorded.
 */
export async function visitProfile(userId: string): Promise<boolean> {
  if (!isLoggedApp()) return false;
  try {
    if (await isDisguisedBefore(userId)) return false;
    await socialApi.visitProfile({ profile_owner_user_id: userId });
    return true;
  } catch {
    return false;
  }
}
