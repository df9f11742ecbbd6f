/*
 * Maps the routes of the open chats to functions that import a screen's module when called, so
 * listing a screen here doesn't load its code.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

/**
 * `satisfies` checks the object against Feature but keeps its own narrower type, with the exact
 * routes. Each entry names its module and its export, so renaming either has to be followed here.
 */
export const openChatFeature = {
  screens: {
    [ScreenConstant.OPEN_CHAT_TAB_SCREEN]: async () =>
      (await import('./components/PagerViewOpenChat')).OpenChatTabScreen,
    [ScreenConstant.SEARCH_OPEN_CHAT_GROUP_SCREEN]: async () =>
      (await import('./screens/SearchOpenChatGroupScreen')).SearchOpenChatGroupScreen,
    [ScreenConstant.SEARCH_OPEN_CHAT_FILTER_SCREEN]: async () =>
      (await import('./screens/SearchOpenChatFilterScreen')).SearchOpenChatFilterScreen,
    [ScreenConstant.OVERVIEW_OPEN_CHAT]: async () =>
      (await import('./screens/OverviewOpenChatScreen')).OverviewOpenChatScreen,
  },
  memberScreens: {
    [ScreenConstant.OPEN_CHAT_LIST_SCREEN]: async () =>
      (await import('./screens/OpenChatListGroupScreen')).OpenChatListGroupScreen,
    [ScreenConstant.CONFIRM_PASSWORD_OPEN_GROUP_SCREEN]: async () =>
      (await import('./screens/ConfirmPasswordOpenGroupScreen')).ConfirmPasswordOpenGroupScreen,
  },
} satisfies Feature;
