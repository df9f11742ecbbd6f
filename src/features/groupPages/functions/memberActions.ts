import { GroupMemberRole } from '@/features/chat/constants/groupTypes';
import { MemberAction } from '@/features/chat/constants/roomParts';
import { isMemberManager, isMemberOwner } from '@/features/chat/functions/memberRoles';

type Role = string | null | undefined;

/** The viewer's standing in the group. */
export interface Standing {
  isAdmin: boolean;
  isOwner: boolean;
  isRoleGreater(role: Role): boolean;
}

const { VIEW_PROFILE, CHANGE_ROLE, REMOVE } = MemberAction;

/** The sheet for a row of the member list. Undefined where a tap opens the profile at once. */
export function getListActions({ isAdmin, isOwner, isRoleGreater }: Standing, role: Role): MemberAction[] | undefined {
  if (!isRoleGreater(role)) return undefined;
  const canManage = isOwner || (isAdmin && role === GroupMemberRole.MEMBER);
  return canManage ? [VIEW_PROFILE, CHANGE_ROLE, REMOVE] : [VIEW_PROFILE];
}

/** The sheet of a member's page; undefined without a button for it. Here admins also manage isolated members. */
export function getPageActions({ isAdmin, isOwner }: Standing, role: Role): MemberAction[] | undefined {
  if (!isOwner && (!isAdmin || isMemberManager(role))) return undefined;
  return isMemberOwner(role) ? [] : [CHANGE_ROLE, REMOVE];
}

/** The members table has no column for the mark, so there the role stands for it. */
export const isIsolated = (member: { role?: Role; is_isolated?: boolean | null }) =>
  !!member.is_isolated || member.role === GroupMemberRole.ISOLATED;
