import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const contactsFeature = {
  memberScreens: {
    [ScreenConstant.SHARE_MESSAGE_TO_CONTACT]: async () =>
      (await import('./screens/ShareMessageToContactScreen')).ShareMessageToContactScreen,
    [ScreenConstant.SEND_BUSINESS_CARD_SCREEN]: async () =>
      (await import('./screens/SendBusinessCardScreen')).SendBusinessCardScreen,
    [ScreenConstant.SEND_PROFILE_FRIEND_SCREEN]: async () =>
      (await import('./screens/SendProfileFriendScreen')).SendProfileFriendScreen,
  },
} satisfies Feature;
