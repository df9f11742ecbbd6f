/*
 * Registers the screens of the map albums under their navigation names. Each entry is a function
 * that imports its screen's module when called and resolves to the component itself, so
 * registering them doesn't load their code. The two groups, screens and memberScreens, are kept
 * apart for whoever reads the feature.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/**
 * With satisfies the object is checked against Feature and still keeps its own exact type.
 */
export const mapAlbumsFeature = {
  screens: {
    [ScreenConstant.MAP_BUSINESS_IMAGE_LIST_SCREEN]: async () =>
      (await import('./screens/MapBusinessImageListScreen')).MapBusinessImageListScreen,
    [ScreenConstant.MAP_IMAGES_NEAR_BY_PERSONAL_SCREEN]: async () =>
      (await import('./screens/MapImagesNearByPersonalScreen')).MapImagesNearByPersonalScreen,
    [ScreenConstant.MAP_POST_BY_PERSONAL_SCREEN]: async () =>
      (await import('./screens/MapPostByPersonalScreen')).MapPostByPersonalScreen,
    [ScreenConstant.MAP_SEARCH_NEAR_BY_SUGGESTION_SCREEN]: async () =>
      (await import('./screens/MapSearchNearBySuggestionScreen')).MapSearchNearBySuggestionScreen,
    [ScreenConstant.MAP_EVENT_DETAIL_SCREEN]: async () =>
      (await import('./screens/MapEventDetailScreen')).MapEventDetailScreen,
    [ScreenConstant.MAP_MEDIA_INFO_SCREEN]: async () =>
      (await import('./screens/MapMediaInfoScreen')).MapMediaInfoScreen,
  },
  memberScreens: {
    [ScreenConstant.MY_ALBUM_DASHBOARD_SCREEN]: async () =>
      (await import('./screens/MyAlbumDashboardScreen')).MyAlbumDashboardScreen,
    [ScreenConstant.MAP_ALBUM_DETAIL_SCREEN]: async () =>
      (await import('./screens/MapAlbumDetailScreen')).MapAlbumDetailScreen,
  },
} satisfies Feature;
