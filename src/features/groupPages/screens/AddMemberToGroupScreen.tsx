/*
 * Lets the person choose friends who aren't in the group yet and adds them. The friends and the
 * members come from separate hooks and are compared on each render, so somebody who joins
 * meanwhile disappears from the choice. The hook that adds them also leaves the screen.
 */
import { useState } from 'react';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { isCurrentFolderDeleted } from '@/features/chat/functions/folderRules';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { useMembers } from '@/features/chat/hooks/useMembers';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { FriendChoice } from '../components/FriendChoice';
import { useAddMembers } from '../hooks/useAddMembers';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN]: { groupId: string };
  }
}

export function AddMemberToGroupScreen() {
  const groupId = useRouteParams(ScreenConstant.ADD_MEMBER_TO_GROUP_SCREEN, 'groupId')?.groupId;
  const group = useGroup(groupId);
  const memberIds = new Set(useMembers(groupId).map(({ member_id }) => member_id));
  const { friends, isRead, fetchFriendList } = useFriendList(false);
  const { addMembers } = useAddMembers();
  const [selection, setSelection] = useState<readonly ProfileItem[]>([]);

  function submit() {
    // Without a group id, or when the group's folder is deleted, submitting does nothing and the
    // screen stays open.
    if (!groupId || isCurrentFolderDeleted(group)) return;
    void addMembers({ group_id: groupId, members: selection.map(({ user_id }) => user_id) }, group);
  }

  // Until the friends have been read, the list is undefined and not empty, which keeps "not known
  // yet" apart from "nobody left to add".
  return (
    <FriendChoice
      friends={isRead ? friends.filter(({ id }) => !memberIds.has(id)) : undefined}
      selection={selection}
      onChange={setSelection}
      onRefresh={fetchFriendList}
      onSubmit={submit}
    />
  );
}
