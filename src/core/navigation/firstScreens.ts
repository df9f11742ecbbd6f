import { ScreenConstant, type ScreenName } from './screenConstant';

/**
 * The screens that a start can end on, with the name of the file that is imported for each. In a browser each gets a
 * script of its own (`scripts/arrangeScripts.ts`), so a start downloads neither the others nor the later script.
 */
export const firstScreenFiles: Partial<Record<ScreenName | 'guestLogin', string>> = {
  [ScreenConstant.ON_BOARDING]: 'OnBoardingScreen',
  [ScreenConstant.FRIEND_SEARCH_SCREEN]: 'FriendSearchScreen',
  [ScreenConstant.CHAT_TAB_SCREEN]: 'ChatListScreen',
  [ScreenConstant.MAP_NEAR_BY_SCREEN]: 'MapNearByScreen',
  [ScreenConstant.OPEN_CHAT_TAB_SCREEN]: 'PagerViewOpenChat',
  [ScreenConstant.MORE_SCREEN]: 'PersonalHub',
  guestLogin: 'GuestLogin',
  [ScreenConstant.SYSTEM_MAINTENANCE]: 'SystemMaintenanceScreen',
  [ScreenConstant.SYSTEM_REQUIRED_UPDATE]: 'SystemRequiredUpdateScreen',
};
