import { FolderTabType } from '../constants/folders';
import { GroupType } from '../constants/groupTypes';

interface TabbedGroup {
  is_hidden?: boolean | null;
  group_type?: string | null;
  parent_id?: string | null;
  is_staff?: boolean | null;
}

export interface TabFilter {
  /** A tab of the chat list or a folder's id. */
  folderId?: string;
  isStaff?: boolean;
  /** Includes open chats whether or not the person is their staff. */
  ignoresStaff?: boolean;
}

const DEFAULT_TAB = new Set<string | null | undefined>([
  GroupType.PERSONAL,
  GroupType.NORMAL,
  GroupType.CALENDAR_EVENT,
  GroupType.OPEN_CHAT,
]);

/**
 * Whether a chat belongs in a tab. The main list uses `queryGroupsFiltered` instead, whose default tab leaves out open
 * chats in which the person is staff.
 */
export function isInTab(group: TabbedGroup, { folderId, isStaff = true, ignoresStaff = false }: TabFilter): boolean {
  const { group_type, is_staff, parent_id } = group;
  if (group.is_hidden !== false) return false;
  switch (folderId) {
    case FolderTabType.CHANNEL_DEFAULT:
      return DEFAULT_TAB.has(group_type) || (group_type === GroupType.SUPPORT_FOLDER && is_staff === false);
    case FolderTabType.CHANNEL_INDEX:
      return group_type === GroupType.MYSELF_FOLDER;
    case FolderTabType.OPEN_CHAT:
      return group_type === GroupType.OPEN_CHAT && (ignoresStaff || is_staff === isStaff);
    default:
      return group_type === GroupType.SUPPORT_FOLDER && parent_id === folderId && is_staff === isStaff;
  }
}
