/*
 * Maps screen and modal names to loaders that import a component's module only when called, which
 * keeps these modules from being loaded along with this table. A loader resolves to the component
 * itself, not to its module.
 */
import type { Feature } from '@/core/feature';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { ModalName } from '@/core/ui/modals/modalNames';

/**
 * `satisfies` checks the table against `Feature` but keeps its exact keys in the type, which an
 * annotation would widen.
 */
export const chatRoomFeature = {
  screens: {
    [ScreenConstant.SETTING_FONT_SIZE_SCREEN]: async () =>
      (await import('./screens/SettingFontSizeScreen')).SettingFontSizeScreen,
  },
  memberScreens: {
    [ScreenConstant.CHAT]: async () => (await import('./screens/ChatScreen')).ChatScreen,
    [ScreenConstant.CHAT_MEMBER_OPTION_SCREEN]: async () =>
      (await import('./screens/ChatMemberOptionScreen')).ChatMemberOptionScreen,
    [ScreenConstant.CHAT_SEARCH_MESSAGE]: async () => (await import('./screens/ChatSearchScreen')).ChatSearchScreen,
    [ScreenConstant.BOOK_MARK_SCREEN]: async () => (await import('./screens/BookMarkScreen')).BookMarkScreen,
  },
  modals: {
    [ModalName.EDIT_BOOK_MARK_NAME]: async () =>
      (await import('./components/bookmarks/EditBookMarkName')).EditBookMarkName,
    [ModalName.SEND_CONTACT_MODAL]: async () => (await import('./components/input/SendContactModal')).SendContactModal,
    [ModalName.SEND_LOCATION_MODAL]: async () =>
      (await import('./components/input/SendLocationModal')).SendLocationModal,
  },
} satisfies Feature;
