import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const nearbyFeature = {
  screens: {
    [ScreenConstant.FILTER_SEARCHING_FRIEND_SCREEN]: async () =>
      (await import('./screens/FilterSearchingFriendScreen')).FilterSearchingFriendScreen,
  },
  memberScreens: {
    [ScreenConstant.FIND_MEMBER_NEAR_ME_SCREEN]: async () =>
      (await import('./screens/FindMemberNearMeScreen')).FindMemberNearMeScreen,
  },
} satisfies Feature;
