import i18n from '@/core/i18n/i18n';
import { asFailure } from '@/core/network/failure';
import { chatSocket } from '@/core/network/services/registry';
import { isActionToMe } from '../../functions/isActionToMe';
import { fetchGroupDetail } from '../groups/fetchGroups';
import { logFailure } from '../pulls';

/**
 * Requests the members' details. Resolves to false if that fails, or if the person is among them: the whole chat is
 * refetched then.
 */
export async function fetchMembersGroupInfo(
  groupId: string | null | undefined,
  userIds: readonly string[],
  needsWholeGroup = false,
): Promise<boolean> {
  if (!groupId || userIds.length === 0) return false;
  if (isActionToMe(userIds)) {
    await fetchGroupDetail(groupId);
    return false;
  }
  if (needsWholeGroup) return !!(await fetchGroupDetail(groupId));
  try {
    await chatSocket.fetchMembersGroupInfo({ gid: groupId, members: userIds });
    return true;
  } catch (error) {
    logFailure('members', error);
    return false;
  }
}

/** Calls `onDone` without an argument on success, else with an error text. */
export async function addMemberToGroup(
  groupId: string | null | undefined,
  userIds: readonly string[],
  onDone: (problem?: string) => void,
): Promise<void> {
  if (!groupId) return onDone(i18n.t('error_group_non_exist'));
  try {
    await chatSocket.addMemberToGroup({ gid: groupId, members: userIds, share_messages: true });
  } catch (error) {
    return onDone(asFailure(error).message);
  }
  onDone();
}
