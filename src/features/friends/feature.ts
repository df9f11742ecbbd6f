import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { fetchProfileAndRequestList } from './data/fetchProfiles';
import { registerFriendSocket } from './data/friendEvents';

export const friendsFeature = {
  screens: {
    [ScreenConstant.FRIEND_SEARCH_SCREEN]: async () =>
      (await import('./screens/FriendSearchScreen')).FriendSearchScreen,
  },
  atStart: { socketListeners: registerFriendSocket, catchUp: fetchProfileAndRequestList },
} satisfies Feature;
