/*
 * Registers the screens for map posts and the work to be loaded later. Each is a function around a
 * dynamic import, so its module is loaded only when that function is called.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const mapPostsFeature = {
  screens: {
    [ScreenConstant.MAP_POST_DETAIL_SCREEN]: async () =>
      (await import('./screens/MapPostDetailScreen')).MapPostDetailScreen,
    [ScreenConstant.MAP_POST_USER_LIKED_LIST_SCREEN]: async () =>
      (await import('./screens/MapPostUserLikedListScreen')).MapPostUserLikedListScreen,
  },
  memberScreens: {
    // Listed apart from the screens above, which guests can be given too.
    [ScreenConstant.CREATE_MAP_POST_SCREEN]: async () =>
      (await import('./screens/CreateMapPostScreen')).CreateMapPostScreen,
  },
  later: async () => (await import('@/features/map/data/mapWork')).mapWork,
} satisfies Feature;
