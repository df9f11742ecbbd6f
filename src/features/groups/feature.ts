/*
 * Maps the names of screens and modals to functions that import their components when called, so
 * loading this map loads none of them. `satisfies` checks it against `Feature` but keeps its exact
 * keys in the type.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

export const groupsFeature = {
  screens: {
    [ScreenConstant.CHAT_TAB_SCREEN]: async () => (await import('./screens/ChatListScreen')).ChatListScreen,
  },
  memberScreens: {
    [ScreenConstant.CREATE_GROUP_SCREEN]: async () => (await import('./screens/CreateGroupScreen')).CreateGroupScreen,
    [ScreenConstant.CREATE_FOLDER]: async () => (await import('./screens/CreateFolderScreen')).CreateFolderScreen,
  },
  modals: {
    [ModalName.PASS_ADMIN_MODAL]: async () => (await import('./components/PassAdminModal')).PassAdminModal,
  },
} satisfies Feature;
