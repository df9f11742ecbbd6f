/*
 * Supplies the entries of the chat and album menus and the icon for a kind of chat. Each entry
 * pairs an action code with a translated label, so whoever shows a menu can act on the code and
 * never on the text. The album menus are built anew on each call, so they take the language of
 * that moment, and a flag decides which actions they offer.
 */
import i18n from '@/core/i18n/i18n';
import { AlbumAction } from '../constants/albumAction';
import type { ChatIconName } from '../constants/chatIconNames';
import { GroupType } from '../constants/groupTypes';

export enum GroupMoreMenuType {
  MARK_AS_READ = 1,
  PIN_TO_TOP = 2,
  MUTE = 3,
  HIDE_CONVERSATION = 4,
  DELETE = 5,
}

/** A chat's "more" menu. The labels are translated once, when this module loads. */
export const groupMoreMenus = [
  { id: GroupMoreMenuType.MARK_AS_READ, name: i18n.t('btn_group_mark_as_read') },
  { id: GroupMoreMenuType.PIN_TO_TOP, name: i18n.t('btn_group_event_pin_top') },
  { id: GroupMoreMenuType.MUTE, name: i18n.t('btn_call_mute') },
  { id: GroupMoreMenuType.HIDE_CONVERSATION, name: i18n.t('title_popup_group_hide') },
  { id: GroupMoreMenuType.DELETE, name: i18n.t('btn_app_delete') },
];

export function getGroupIcon(type: string | null | undefined): ChatIconName {
  switch (type) {
    case GroupType.CALENDAR_EVENT:
      return 'calendar';
    case GroupType.SUPPORT_FOLDER:
      return 'support';
    case GroupType.OPEN_CHAT:
      return 'openChat';
    // Also reached by null, an unknown type and kinds without an icon of their own, such as
    // personal chats.
    default:
      return 'group';
  }
}

export interface AlbumMenuEntry {
  type: AlbumAction;
  name: string;
  icon: ChatIconName;
  /** Shown in the warning colour, because it can't be undone. */
  isDestructive?: boolean;
}

/** The menu of a group's album. */
export function albumOptions(canEdit: boolean): AlbumMenuEntry[] {
  // Made before the check because both menus contain it; it is the only entry that needs no right
  // to edit.
  const download: AlbumMenuEntry = {
    type: AlbumAction.DOWNLOAD,
    name: i18n.t('title_chat_option_group_album_download'),
    icon: 'download',
  };
  if (!canEdit) return [download];
  return [
    { type: AlbumAction.EDIT, name: i18n.t('title_chat_option_group_album_edit_name'), icon: 'edit' },
    download,
    {
      type: AlbumAction.DELETE,
      name: i18n.t('title_chat_option_group_album_delete'),
      icon: 'delete',
      isDestructive: true,
    },
  ];
}

/** The menu of one photo in an album. */
export function imageInAlbumOptions(canDelete: boolean): AlbumMenuEntry[] {
  const options: AlbumMenuEntry[] = [
    { type: AlbumAction.EDIT, name: i18n.t('title_album_image_action_edit'), icon: 'edit' },
    { type: AlbumAction.DOWNLOAD, name: i18n.t('title_album_image_action_download'), icon: 'download' },
  ];
  // Unlike in the album's own menu, the flag governs deletion alone: editing and saving are
  // offered either way.
  if (canDelete) {
    const name = i18n.t('title_album_image_action_delete');
    options.push({ type: AlbumAction.DELETE, name, icon: 'delete', isDestructive: true });
  }
  return options;
}
