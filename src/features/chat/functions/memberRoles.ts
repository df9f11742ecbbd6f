/*
 * Compares the roles of a chat's members, gives their labels and builds the ids of member rows.
 * Ranking rests on the order of `rolePriority`, where an earlier place means a higher rank, so
 * reordering that list changes the comparisons here.
 */
import i18n from '@/core/i18n/i18n';
import { getUid } from '@/core/storage/signInKeys';
import { ProfileType } from '@/features/people/constants/profileType';
import { GroupMemberRole, rolePriority } from '../constants/groupTypes';

type Role = string | null | undefined;

/** Whether `role` ranks above `other`. False if either is unknown. */
export function isGreaterRole(role: Role, other: Role): boolean {
  // `indexOf` gives -1 for an unknown role. The check for `place >= 0` keeps such a role from
  // outranking everybody, and an unknown `other` fails because no valid place is below -1.
  const [place, otherPlace] = [rolePriority.indexOf(role ?? ''), rolePriority.indexOf(other ?? '')];
  return place >= 0 && place < otherPlace;
}

export const isMemberOwner = (role: Role) => role === GroupMemberRole.OWNER;
export const isMemberManager = (role: Role) => isMemberOwner(role) || role === GroupMemberRole.ADMIN;

export const filterActiveMemberInGroup = <Member extends { is_active?: boolean | null }>(members: readonly Member[]) =>
  members.filter(member => member.is_active);

/**
 * An owner gets an empty label, but an unknown role gets undefined, so callers can tell the two
 * apart only by a strict comparison.
 */
export function getMemberTypeDisplay(role: Role): string | undefined {
  switch (role) {
    case GroupMemberRole.OWNER:
      return '';
    case GroupMemberRole.ADMIN:
      return i18n.t('title_member_permission_role_admin');
    case GroupMemberRole.MEMBER:
      return i18n.t('title_member_permission_role_member');
    case GroupMemberRole.ISOLATED:
      return i18n.t('title_member_permission_role_isolated');
  }
  return undefined;
}

export function getMemberDescriptionTypeDisplay(role: Role): string | undefined {
  switch (role) {
    case GroupMemberRole.OWNER:
      return '';
    case GroupMemberRole.ADMIN:
      return i18n.t('title_member_permission_role_admin_des');
    case GroupMemberRole.MEMBER:
      return i18n.t('title_member_permission_role_member_des');
    case GroupMemberRole.ISOLATED:
      return i18n.t('title_member_permission_role_isolated_des');
  }
  return undefined;
}

/** The id of a member row in an open chat. In other chats members are found by their user id. */
export const getGroupMemberId = (groupId: string, userId: string | undefined) => `${groupId}_${userId}`;
/**
 * Reads the user id at the time of the call, so the result follows whoever is signed in then.
 */
export const getMyGroupMemberId = (groupId: string) => getGroupMemberId(groupId, getUid());

export const isProfileBlocked = (profile: { type?: string | null } | null | undefined) =>
  profile?.type === ProfileType.BLOCK;
