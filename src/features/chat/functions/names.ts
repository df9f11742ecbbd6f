import type { MarkupText } from '@/core/i18n/format';
import i18n from '@/core/i18n/i18n';
import { isMe } from '@/core/storage/signInKeys';
import { markup, plainText } from '@/core/utils/markup';
import { getTaskTitle } from '@/core/utils/taskTitle';
import { getUserDisplayName } from '@/features/people/functions/userDisplayName';
import { GroupMemberRole, GroupType } from '../constants/groupTypes';
import { isAppSupportGroup } from './supportChats';

export interface NamedUser {
  /**
   * In a server's record: the account's id. In a stored row: the id used in chats, which may be an anonymous profile's.
   */
  id?: string | null;
  /** Always the account's id. Only stored rows have it. */
  original_id?: string | null;
  name?: string | null;
  avatar?: string | null;
  /** False for an anonymous profile. */
  is_default?: boolean | null;
}

export interface NamedMember {
  member_id?: string | null;
  role?: string | null;
  is_active?: boolean | null;
  user?: NamedUser | null;
  friend_ship?: { nickname?: string | null } | null;
}

export interface NamedGroup {
  group_type?: string | null;
  display_name?: string | null;
  name?: string | null;
  is_staff?: boolean | null;
  members?: readonly NamedMember[] | null;
  data?: unknown;
}

interface GroupData {
  group_folder?: { name?: string | null; role?: string | null } | null;
  calendar_event?: object | null;
}

/** A group without a name is titled with this many members' names. */
const NAMES_IN_TITLE = 3;

const isMyself = ({ member_id, user }: NamedMember) => isMe(user?.original_id ?? member_id ?? user?.id);

/** Pass `replies` for the label above a reply to this member. */
export function getNameDisplay(member: NamedMember, replies = false): string {
  if (isMyself(member)) return i18n.t(replies ? 'title_chat_reply_myself' : 'title_chat_my_name');
  if (member.user?.is_default === false) return member.user.name || i18n.t('Anonymous');
  return getUserDisplayName(member.user ?? (member as NamedUser), member.friend_ship?.nickname);
}

/** Everybody's name, in the order of the members. */
export const getMemberNameDisplay = (group: NamedGroup) => (group.members ?? []).map(member => getNameDisplay(member));

function supportName({ is_staff, members }: NamedGroup, folder: GroupData['group_folder']): string {
  if (!is_staff) return folder?.name ?? '';
  const customer = members?.find(
    member => member.is_active && member.role === GroupMemberRole.OWNER && !isMe(member.user?.id),
  );
  return customer ? getNameDisplay(customer) : i18n.t('title_chat_group_name_support');
}

/** The title of a chat, as this person sees it. */
export function getGroupNameDisplay(group: NamedGroup, name?: string | null): string {
  const given = name || group.display_name;
  if (given) return given;

  const data = (group.data ?? {}) as GroupData;
  const active = (group.members ?? []).filter(member => member.is_active);
  const myName = i18n.t('title_chat_my_name');
  switch (group.group_type) {
    case GroupType.SUPPORT_FOLDER:
      return supportName(group, data.group_folder);
    case GroupType.PERSONAL: {
      const other = active.find(member => !isMe(member.member_id));
      return other ? getNameDisplay(other) : myName;
    }
    case GroupType.MYSELF:
      return myName;
    case GroupType.CALENDAR_EVENT:
      return (data.calendar_event && getTaskTitle(data.calendar_event, i18n.t)) || group.name || '';
    case GroupType.OPEN_CHAT:
      return '';
  }
  if (isAppSupportGroup(group.group_type)) return i18n.t('title_chat_group_name_support');
  if (group.name) return group.name;
  const names = active.slice(0, NAMES_IN_TITLE).map(member => getNameDisplay(member));
  return names.join(', ') || myName;
}

const BRACKETS: Record<string, string> = { '[': '［', ']': '］' };

/** Mention markup for a history line. Brackets in the name are replaced, since they would end the markup early. */
export function makeChatNameHighlight(user: NamedUser | null | undefined): MarkupText {
  if (!user) return markup``;
  const name = getUserDisplayName(user).replace(/[[\]]/g, bracket => BRACKETS[bracket]!);
  return markup`@[${plainText(name)}](${plainText(user.id)})`;
}

export const getHighlightCreatorMessage = (message: { creator?: NamedUser | null }) =>
  makeChatNameHighlight(message.creator);
