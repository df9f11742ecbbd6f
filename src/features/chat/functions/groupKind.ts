import type { TextKey } from '@/core/i18n/tables';
import { GroupFolderMemberRole } from '../constants/folders';
import { GroupStatus, GroupType } from '../constants/groupTypes';

type Kind = { group_type?: string | null } | null | undefined;

const isOfType = (type: GroupType) => (group: Kind) => group?.group_type === type;

export const isNormalGroup = isOfType(GroupType.NORMAL);
export const isOpenChatGroup = isOfType(GroupType.OPEN_CHAT);
/** The chat with oneself, not a memo folder: that is `isGroupMySelf`. */
export const isMyselfGroup = isOfType(GroupType.MYSELF);
export const isGroupMySelf = isOfType(GroupType.MYSELF_FOLDER);
export const isVereriziGroup = isOfType(GroupType.CALENDAR_EVENT);
export const isPersonalGroup = isOfType(GroupType.PERSONAL);
export const isSupportFolderGroup = isOfType(GroupType.SUPPORT_FOLDER);

export const isGroupTemporarilyFinished = (group: { status?: string | null } | null | undefined) =>
  group?.status === GroupStatus.TEMPORARILY_FINISHED;

/** Whether the person owns the folder that the chat is in. */
export const isOwnerChannelInGroup = (group: { data?: unknown } | null | undefined) =>
  (group?.data as { group_folder?: { role?: string } } | null | undefined)?.group_folder?.role ===
  GroupFolderMemberRole.OWNER;

/** Recognises a personal chat by its id, which joins two user ids. The chat need not exist on the server yet. */
export const isPersonGroup = (groupId: string | null | undefined) =>
  !!groupId && groupId.length > 40 && groupId.includes('&');

/** Why there is no chat to show. Only a group's member can add somebody. A chat that was never here has only its id. */
export const getGoneText = (groupId: string | null | undefined, group: Kind): TextKey =>
  (group?.group_type ? isNormalGroup(group) : !isPersonGroup(groupId))
    ? 'error_group_not_added'
    : 'error_group_non_exist';

/** The `parent_id` of a person's own memos. */
export const getMemoFolderId = (uid: string) => `${uid}_${GroupType.MYSELF_FOLDER}`;
