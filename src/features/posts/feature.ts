/*
 * Ties the names of the post screens to functions that load them. Each screen's module is imported
 * when its function is called, not when this object is built, so importing the feature stays
 * cheap. `satisfies` checks the shape but keeps the exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const postsFeature = {
  memberScreens: {
    [ScreenConstant.EVENT_LIST_SCREEN]: async () => (await import('./screens/EventListScreen')).EventListScreen,
    [ScreenConstant.EVENT_SEARCH_SCREEN]: async () => (await import('./screens/EventSearchScreen')).EventSearchScreen,
    [ScreenConstant.EVENT_DETAIL_SCREEN]: async () => (await import('./screens/DetailEventScreen')).DetailEventScreen,
    [ScreenConstant.CREATE_EVENT_SCREEN]: async () => (await import('./screens/CreateEventScreen')).CreateEventScreen,
    [ScreenConstant.POST_LIKER_LIST_SCREEN]: async () =>
      (await import('./screens/PostLikerListScreen')).PostLikerListScreen,
    [ScreenConstant.CATEGORIES_LIST_SCREEN]: async () =>
      (await import('./screens/CategoriesListScreen')).CategoriesListScreen,
    [ScreenConstant.CREATE_EVENT_CATEGORY_SCREEN]: async () =>
      (await import('./screens/CreatEventCategoryScreen')).CreatEventCategoryScreen,
  },
} satisfies Feature;
