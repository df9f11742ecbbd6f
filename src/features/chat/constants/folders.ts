import type { TextKey } from '@/core/i18n/tables';
import type { FolderListAnswer } from '@/core/network/answers/folders';

/** The fixed tabs of the chat list. Every other tab is a folder and has its id. */
export const FolderTabType = {
  CHANNEL_DEFAULT: 'DEFAULT',
  FRIEND: 'FRIEND',
  /** Notes to oneself. */
  CHANNEL_INDEX: 'INDEX',
  OPEN_CHAT: 'OPEN_CHAT',
  CREATE_CHANNEL: 'CREATE_CHANNEL',
} as const;

/** The folders of somebody who isn't signed in. */
export const defaultFolderListResponse: FolderListAnswer = {
  groups: [
    { id: FolderTabType.CHANNEL_DEFAULT, pinned: 1 },
    { id: FolderTabType.CHANNEL_INDEX, pinned: 2 },
  ],
};

export const GroupFolderStatus = {
  PENDING: 'PENDING',
  ACTIVE: 'ACTIVE',
  EXPIRED: 'EXPIRED',
  DELETED: 'DELETED',
} as const;

export const GroupFolderMemberRole = { OWNER: 'OWNER', ADMIN: 'ADMIN', MEMBER: 'MEMBER' } as const;

export const GroupFolderType = { NORMAL: 'NORMAL' } as const;

/** The entries of a folder's menu, as the keys of their labels. */
export const FolderOptionType = {
  leaveFolder: 'title_leave_folder',
  editFolder: 'title_edit_folder',
  copyLink: 'title_copy_link',
  shareFolder: 'title_share_folder',
  deleteFolder: 'title_delete_folder',
} as const satisfies Record<string, TextKey>;
