/*
 * Maps the screen names of this feature to functions that load their components. Each `import()`
 * runs when its loader is called, so importing this module pulls in none of the screens. A static
 * import of a screen here would undo that. `satisfies` checks the shape against `Feature` while
 * keeping the exact keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';

export const openChatFormsFeature = {
  memberScreens: {
    [ScreenConstant.CREATE_OPEN_GROUP_SCREEN]: async () =>
      (await import('./screens/CreateOpenGroupScreen')).CreateOpenGroupScreen,
    [ScreenConstant.SETTING_OPEN_CHAT_SCREEN]: async () =>
      (await import('./screens/SettingOpenChatScreen')).SettingOpenChatScreen,
    [ScreenConstant.SETTING_PASSWORD_OPEN_CHAT_SCREEN]: async () =>
      (await import('./screens/SettingPasswordOpenChatScreen')).SettingPasswordOpenChatScreen,
    [ScreenConstant.ANONYMOUS_PROFILE_SCREEN]: async () =>
      (await import('./screens/AnonymousProfileScreen')).AnonymousProfileScreen,
    [ScreenConstant.CREATE_ANONYMOUS_PROFILE_SCREEN]: async () =>
      (await import('./screens/CreateAnonymousProfileScreen')).CreateAnonymousProfileScreen,
    [ScreenConstant.ANONYMOUS_PROFILE_DEFAULT_SECREEN]: async () =>
      (await import('./screens/AnonymousProfileDefault')).AnonymousProfileDefault,
  },
} satisfies Feature;
