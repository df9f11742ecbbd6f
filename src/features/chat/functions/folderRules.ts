import { getMilliseconds, type DateInput } from '@/core/utils/dates';
import { GroupFolderStatus } from '../constants/folders';
import { GroupType } from '../constants/groupTypes';

type Folder = { status?: string | null; expired_at?: DateInput } | null | undefined;

const DAY = 24 * 60 * 60 * 1000;

export const isCurrentFolderExpired = (folder: Folder) => folder?.status === GroupFolderStatus.EXPIRED;

/** Also true once the end has passed, until the server calls the folder expired. */
export const willExpiredTomorrow = (folder: Folder) =>
  !!folder?.expired_at &&
  folder.status === GroupFolderStatus.ACTIVE &&
  getMilliseconds(folder.expired_at) <= Date.now() + DAY;

/** Takes a chat, not a folder. */
export const isCurrentFolderDeleted = (group: { data?: unknown } | null | undefined) =>
  (group?.data as { group_folder?: Folder } | null | undefined)?.group_folder?.status === GroupFolderStatus.DELETED;

export const isGroupFolderIndex = (groupType: string | null | undefined) => groupType === GroupType.MYSELF_FOLDER;
