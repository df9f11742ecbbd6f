import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';
import { catchUpRelations } from './data/fetchProfiles';
import { registerFriendSocket } from './data/friendEvents';

export const friendsFeature = {
  screens: {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: async () =>
      (await import('./screens/FriendSearchScreen')).FriendSearchScreen,
  },
  modals: {
    [ModalName.FRIEND_ADD_MEMBER_MODAL]: async () =>
      (await import('./components/FriendAddMemberBottomSheet')).FriendAddMemberBottomSheet,
  },
  atStart: { socketListeners: registerFriendSocket, catchUp: catchUpRelations },
} satisfies Feature;
