import { and, eq, notInArray } from 'drizzle-orm';
import type { GroupRecord } from '@/core/network/answers/groups';
import { update, type Operation } from '@/core/storage/database/operations';
import { groupMemberSchema } from '@/core/storage/tables/groupMembers';
import { isOpenChatGroup } from '../../functions/groupKind';
import { filterActiveMemberInGroup } from '../../functions/memberRoles';

const { id, group_id, is_active } = groupMemberSchema;

/**
 * A member of an open chat who changes their profile may come back under a new id, with no word about the old one. So
 * when a record lists every member, the stored members that it doesn't list become inactive.
 */
export function retireUnlisted(group: GroupRecord): Operation[] {
  const listed = filterActiveMemberInGroup(group.members ?? []).map(member => member.id);
  if (!isOpenChatGroup(group) || listed.length === 0 || listed.length !== group.total_members) return [];
  const unlisted = and(eq(group_id, group.id), eq(is_active, true), notInArray(id, listed))!;
  return [update(groupMemberSchema, unlisted, member => void (member.is_active = false))];
}
