/*
 * Maps route names to loaders that import a screen's module only when they are called, in two
 * groups, screens and memberScreens; "satisfies" checks the shape against Feature yet keeps the
 * exact keys.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const searchFeature = {
  screens: {
    [ScreenConstant.CONTACT_SCREEN]: async () => (await import('./screens/ContactScreen')).ContactScreen,
    [ScreenConstant.ADD_MEMBER_FROM_CONTACT]: async () =>
      (await import('./screens/AddMemberFromContactScreen')).AddMemberFromContactScreen,
    [ScreenConstant.COMBINE_SEARCH_SCREEN]: async () =>
      (await import('./screens/CombineSearchScreen')).CombineSearchScreen,
  },
  memberScreens: {
    [ScreenConstant.SEARCH_FRIEND_SCREEN]: async () =>
      (await import('./screens/SearchFriendScreen')).SearchFriendScreen,
  },
} satisfies Feature;
