import { isMe } from '@/core/storage/signInKeys';
import { isCurrentFolderDeleted, isCurrentFolderExpired } from '@/features/chat/functions/folderRules';
import {
  isGroupTemporarilyFinished,
  isMyselfGroup,
  isNormalGroup,
  isOpenChatGroup,
  isOwnerChannelInGroup,
  isPersonalGroup,
  isPersonGroup,
  isSupportFolderGroup,
  isVereriziGroup,
} from '@/features/chat/functions/groupKind';
import { isProfileBlocked } from '@/features/chat/functions/memberRoles';

interface Group {
  group_type?: string | null;
  status?: string | null;
  data?: unknown;
}

interface PageFacts {
  group?: Group;
  folder?: { status?: string | null };
  /** The other person of a personal chat. */
  profile?: { type?: string | null };
  isMember: boolean;
  isAdmin: boolean;
  isOwner: boolean;
}

/** What decides which parts of a group's option page show. `isAdmin` is true for the owner too. */
export const getPageFlags = ({ group, folder, profile, isMember, isAdmin, isOwner }: PageFacts) => ({
  isMember,
  isAdmin,
  isOwnerGroup: isOwner,
  isFolderOwner: isOwnerChannelInGroup(group),
  isGroupSupport: isSupportFolderGroup(group),
  isGroupPersonal: isPersonalGroup(group),
  isGroupVererizi: isVereriziGroup(group),
  isOpenChat: isOpenChatGroup(group),
  isNormalChat: isNormalGroup(group),
  isOwnChat: isMyselfGroup(group),
  isGroupDeleted: isCurrentFolderDeleted(group),
  isGroupFinished: isGroupTemporarilyFinished(group),
  isGroupExpired: isCurrentFolderExpired(folder),
  hasProfile: !!profile,
  isProfileBlock: isProfileBlocked(profile),
});
export type PageFlags = ReturnType<typeof getPageFlags>;

/** In the order in which they are listed. */
const settingRows = {
  workingTime: () => true,
  advertise: is => is.isOwnerGroup,
  report: is => !is.isFolderOwner && (!is.isGroupSupport || is.isOwnerGroup),
  isolation: is => is.isOpenChat && is.isOwnerGroup,
  leave: is => !is.isFolderOwner && !(is.isGroupVererizi && is.isOwnerGroup),
  block: is => is.isGroupPersonal && is.hasProfile && !is.isProfileBlock,
  endChat: is => is.isFolderOwner,
  delete: is => is.isOwnerGroup && !is.isGroupPersonal && !is.isGroupDeleted && !is.isGroupExpired && !is.isFolderOwner,
} satisfies Record<string, (flags: PageFlags) => boolean>;
export type SettingRow = keyof typeof settingRows;

export const getSettingRows = (flags: PageFlags): SettingRow[] =>
  flags.isOwnChat ? [] : (Object.keys(settingRows) as SettingRow[]).filter(row => settingRows[row](flags));

/** The add button of the member preview. In a personal chat it starts a new group. */
export const canAddFromPreview = (is: PageFlags) =>
  (is.isMember || is.isGroupPersonal) &&
  !is.isGroupDeleted &&
  !is.isOpenChat &&
  (!is.isGroupVererizi || is.isOwnerGroup);

/** The add button in the member list's header. */
export const canAddFromList = (is: PageFlags) =>
  is.isAdmin && !is.isGroupDeleted && !is.isGroupPersonal && !is.isGroupVererizi && !is.isOpenChat;

export const canEditGroupInfo = (is: PageFlags) => is.isAdmin && (is.isNormalChat || is.isOpenChat);

/** The account of the other person in a personal chat. */
export function getOtherUserId(
  groupId: string,
  members: readonly { user: { original_id: string | null } | null }[],
): string | undefined {
  const ids = isPersonGroup(groupId) ? groupId.split('&') : members.map(({ user }) => user?.original_id);
  return ids.find(id => id && !isMe(id)) ?? undefined;
}
