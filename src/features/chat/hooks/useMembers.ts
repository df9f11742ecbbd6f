import { useEffect } from 'react';
import { useAppSelector } from '@/core/store/store';
import { hideLoading } from '@/core/utils/feedback';
import { uidSelector } from '@/features/account/data/authSelectors';
import { observeMember, observeMembers, type GroupMember } from '../data/groups/observePeople';
import { isGreaterRole, isMemberManager, isMemberOwner } from '../functions/memberRoles';
import { useAfterInteractions } from './useAfterInteractions';
import { useObservable } from './useObservable';

const NOBODY: readonly GroupMember[] = [];

/** Those who are in the chat, kept current. Members who have not changed stay the same objects. */
export function useMembers(groupId: string | null | undefined): readonly GroupMember[] {
  const isReady = useAfterInteractions();
  const members = useObservable(isReady && groupId ? groupId : undefined, () => observeMembers(groupId!));
  // Screens show the overlay while members load or are being changed.
  useEffect(() => {
    if (members) hideLoading();
  }, [members]);
  return members ?? NOBODY;
}

/** What the person may do with the others in the chat. */
export function useAdmin(groupId: string | null | undefined) {
  const uid = useAppSelector(uidSelector);
  const me = useMembers(groupId).find(({ user }) => !!uid && user?.original_id === uid);
  return {
    isAdmin: isMemberManager(me?.role),
    isOwner: isMemberOwner(me?.role),
    isStaff: me?.is_staff,
    /** Whether the person's role stands above the given one. */
    isRoleGreater: (role: string | null | undefined) => !!role && isGreaterRole(me?.role, role),
  };
}

/** One member, by the id under which the chat knows them. */
export const useGroupMember = (
  groupId: string | null | undefined,
  memberId: string | null | undefined,
): GroupMember | undefined =>
  useObservable(groupId && memberId ? JSON.stringify([groupId, memberId]) : undefined, () =>
    observeMember(groupId!, memberId!),
  );
