import i18n from '@/core/i18n/i18n';
import type { ServerTime } from '@/core/network/answers/envelope';
import { getMilliseconds } from '@/core/utils/dates';
import type { ChatIconName } from '../constants/chatIconNames';
import { FolderTabType } from '../constants/folders';

export interface Folder {
  id: string;
  name?: string | null;
  /** Its position among the pinned tabs; below 0 it isn't pinned. */
  pinned?: number | null;
  created_at?: ServerTime | null;
}

export interface FolderTab {
  /** One of the fixed tabs, or a folder's id. */
  type: string;
  name: string;
  icon: ChatIconName;
}

/** The tab that the chat list opens on, signed in or not. */
export const getDefaultFolderTab = (_isLoggedIn?: boolean): string => FolderTabType.CHANNEL_DEFAULT;

/** Sorts the given list: oldest first, those without a date before all others. */
export const sortGroupFoldersByCreateDate = <F extends Folder>(folders: F[]): F[] =>
  folders.sort((a, b) => getMilliseconds(a.created_at) - getMilliseconds(b.created_at));

const friendsTab = (): FolderTab => ({
  type: FolderTabType.FRIEND,
  name: i18n.t('title_share_message_friend_tab'),
  icon: 'friends',
});

function tabOf({ id, name }: Folder): FolderTab {
  switch (id) {
    case FolderTabType.CHANNEL_DEFAULT:
      return { type: id, name: i18n.t('title_folder_chat_default'), icon: 'chat' };
    case FolderTabType.CHANNEL_INDEX:
      return { type: id, name: i18n.t('title_folder_chat_myself'), icon: 'memo' };
    case FolderTabType.OPEN_CHAT:
      return { type: id, name: name ?? '', icon: 'openChat' };
    default:
      return { type: id, name: name ?? '', icon: 'folder' };
  }
}

/** The tab bar of the chat list. A folder that doesn't say whether it is pinned gets no tab. */
export function getAllFolderTab(folders: readonly Folder[], hasFriendsTab = false): FolderTab[] {
  const placed = folders.filter(({ pinned }) => pinned !== undefined && pinned !== null);
  const pinned = placed.filter(folder => folder.pinned! >= 0).sort((a, b) => a.pinned! - b.pinned!);
  const others = sortGroupFoldersByCreateDate(placed.filter(folder => folder.pinned! < 0));
  return [...(hasFriendsTab ? [friendsTab()] : []), ...[...pinned, ...others].map(tabOf)];
}

/** The tabs of the screen that forwards a message. */
export const getShareMessageTab = (folders: readonly Folder[]): FolderTab[] => [
  friendsTab(),
  ...folders.map(({ id, name }): FolderTab => ({ type: id, name: name ?? '', icon: 'folder' })),
];
