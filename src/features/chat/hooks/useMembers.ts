import { useEffect } from 'react';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { useUid } from '@/core/storage/useUid';
import { hideLoading } from '@/core/utils/feedback';
import { observeMember, observeMembers, type GroupMember } from '../data/members/observePeople';
import { isOpenChatGroup } from '../functions/groupKind';
import { isGreaterRole, isMemberManager, isMemberOwner } from '../functions/memberRoles';
import { useAfterInteractions } from './useAfterInteractions';
import { useGroup } from './useGroup';

const NOBODY: readonly GroupMember[] = [];

const membersOf = (groupId: string) => ({ key: groupId, observe: () => observeMembers(groupId) });

const findMe = (members: readonly GroupMember[], uid: string | undefined) =>
  members.find(({ user }) => !!uid && user?.original_id === uid);

/** The chat's active members, kept current. Unchanged members stay the same objects. */
export function useMembers(groupId: string | null | undefined): readonly GroupMember[] {
  const isReady = useAfterInteractions();
  const members = useLiveQuery(isReady && groupId ? membersOf(groupId) : undefined);
  // Screens show the loading overlay while members load or change, and rely on this to hide it.
  useEffect(() => {
    if (members) hideLoading();
  }, [members]);
  return members ?? NOBODY;
}

/** The signed-in person's rights in the chat. */
export function useAdmin(groupId: string | null | undefined) {
  const uid = useUid();
  const me = findMe(useMembers(groupId), uid);
  return {
    isMember: !!me,
    isAdmin: isMemberManager(me?.role),
    isOwner: isMemberOwner(me?.role),
    isStaff: me?.is_staff,
    /** Whether the person's role ranks above the given one. */
    isRoleGreater: (role: string | null | undefined) => !!role && isGreaterRole(me?.role, role),
  };
}

/** What is pinned stands above the whole chat. In an open chat only those who run it choose it. */
export function useMayPin(groupId: string | null | undefined): boolean {
  const uid = useUid();
  const group = useGroup(groupId);
  const isOpenChat = isOpenChatGroup(group);
  const isReady = useAfterInteractions();
  const members = useLiveQuery(isReady && isOpenChat && groupId ? membersOf(groupId) : undefined);
  return isOpenChat ? isMemberManager(findMe(members ?? NOBODY, uid)?.role) : !!group;
}

/** One member, by `member_id`. Undefined until it is read, and null if nobody is stored under it. */
export const useGroupMember = (
  groupId: string | null | undefined,
  memberId: string | null | undefined,
): GroupMember | null | undefined =>
  useLiveQuery(
    groupId && memberId
      ? { key: `${groupId} ${memberId}`, observe: () => observeMember(groupId, memberId) }
      : undefined,
  );
