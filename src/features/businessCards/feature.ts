/*
 * Maps each business card screen to a function that imports its module only when called, so none
 * is loaded at start; the screen that writes cards is listed apart, under `memberScreens`.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const businessCardsFeature = {
  screens: {
    [ScreenConstant.BUSINESS_CARD_LIST_SCREEN]: async () =>
      (await import('./screens/BusinessCardListScreen')).BusinessCardListScreen,
    [ScreenConstant.BUSINESS_CARD_DETAIL_SCREEN]: async () =>
      (await import('./screens/BusinessCardDetailScreen')).BusinessCardDetailScreen,
  },
  memberScreens: {
    [ScreenConstant.CREATE_BUSINESS_CARD_SCREEN]: async () =>
      (await import('./screens/CreateBusinessCardScreen')).CreateBusinessCardScreen,
  },
} satisfies Feature;
