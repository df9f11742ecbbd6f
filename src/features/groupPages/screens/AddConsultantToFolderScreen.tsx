import { useState } from 'react';
import { goBack } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { ProfileItem } from '@/features/friends/data/observeProfiles';
import { useFriendList } from '@/features/friends/hooks/useFriendList';
import { FriendChoice } from '../components/FriendChoice';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.ADD_CONSULTANT]: {
      /** The user ids that were chosen before. Those who aren't friends are dropped. */
      initMembersData?: readonly string[];
      callback?: (userIds: string[]) => unknown;
    };
  }
}

/** Chooses the consultants of a customer-service folder among the person's friends. */
export function AddConsultantToFolderScreen() {
  const { initMembersData, callback } = useRouteParams(ScreenConstant.ADD_CONSULTANT);
  const { friends, isRead, fetchFriendList } = useFriendList();
  const [selection, setSelection] = useState<readonly ProfileItem[]>();
  // The friends are read after the screen has opened.
  if (!selection && friends.length > 0) setSelection(friends.filter(({ id }) => initMembersData?.includes(id)));

  function submit() {
    callback?.(selection?.map(({ id }) => id) ?? []);
    goBack();
  }

  return (
    <FriendChoice
      friends={isRead ? friends : undefined}
      selection={selection ?? []}
      onChange={setSelection}
      onRefresh={fetchFriendList}
      onSubmit={submit}
    />
  );
}
