import { useState } from 'react';
import { canBeAsked, type AskableMember } from '../functions/canBeAsked';

/** Whether a chat's member is offered a friend request. What `setShowAddFriendIcon` says holds until the member changes. */
export function useCheckRequestFriendById(member: AskableMember | null | undefined) {
  const [state, setState] = useState({ member, isShown: !!member && canBeAsked(member) });
  if (member && member !== state.member) setState({ member, isShown: canBeAsked(member) });
  return {
    showAddFriendIcon: state.isShown,
    setShowAddFriendIcon: (isShown: boolean) => setState({ member, isShown }),
  };
}
