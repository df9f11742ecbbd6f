/*
 * Ties screen and modal names to loaders that import a component's module only when called, so
 * reading this table loads none of them. `satisfies` checks it against `Feature` and still keeps
 * its exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const mapFeature = {
  screens: {
    [ScreenConstant.MAP_NEAR_BY_SCREEN]: async () => (await import('./screens/MapNearByScreen')).MapNearByScreen,
  },
  memberScreens: {
    [ScreenConstant.SEND_LOCATION_SCREEN]: async () =>
      (await import('./screens/SendLocationScreen')).SendLocationScreen,
  },
  modals: {
    [ModalName.MAP_EVENT_LIST_MODAL]: async () => (await import('./modals/MapEventListModal')).MapEventListModal,
    [ModalName.MAP_GUIDELINE_CREATE_POST_MODAL]: async () =>
      (await import('./modals/MapGuidelineCreatePostModal')).MapGuidelineCreatePostModal,
  },
} satisfies Feature;
