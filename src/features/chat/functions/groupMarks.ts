import { isMe } from '@/core/storage/signInKeys';
import { getInt, isEmpty } from '@/core/utils/values';
import { MessageType } from '../constants/messageTypes';
import { traitsOf, type MessageTraits } from './messageTraits';

interface Group {
  id?: string;
  settings?: { mute_until?: number | string | null } | null;
  pinned?: number | string | null;
  latest_seen?: number | null;
}

const NOT_PINNED = -1;

/** Any `mute_until` but 0 counts as muted, even a time in the past: resetting it is the server's job. */
export const isGroupShowNoti = (group: Group | null | undefined) => getInt(group?.settings?.mute_until) === 0;

/** A missing `pinned` is read as 0, which means pinned at the top. */
export const isGroupShowPin = (group: Group | null | undefined) => getInt(group?.pinned) !== NOT_PINNED;

export const getPinnedGroups = (groups: readonly Group[] | null | undefined) =>
  (groups ?? []).filter(isGroupShowPin).map(({ id, pinned }) => ({ group_id: id, position: pinned }));

interface Message {
  group_id?: string | null;
  message_id?: number | null;
  creator_id?: string | null;
}

/** Whether showing the message should send a read receipt. */
export function isNeedUpdateSeenMessage(
  message: Message | null | undefined,
  group: Group | null | undefined,
  checksMark = true,
): boolean {
  if (!message?.group_id || !group || isMe(message.creator_id)) return false;
  return !checksMark || (message.message_id ?? 0) > (group.latest_seen ?? 0);
}

/** Takes a message in the legacy shape. */
export const isNeedAddUnreadMessage = (
  message: { mid?: number | null; fromUserId?: string | null },
  group: Group | null | undefined,
  counts: boolean,
) => !!group && counts && !isMe(message.fromUserId) && (message.mid ?? 0) > (group.latest_seen ?? 0);

export const isNeedSilentMessage = (message: { isEdited?: boolean }) => !!message.isEdited;

/** Does nothing: use `sendSeenMessage`. */
export function markAsReadMessage(_message?: unknown) {}

/** Raises `latest_seen` in the given record; never lowers it. */
export function updateGroupLastSeen(group: Group | null | undefined, messageId: number | null | undefined) {
  if (group && messageId && (group.latest_seen ?? 0) < messageId) group.latest_seen = messageId;
}

/** Always false: the server's `date_sort` is used as it is. */
export const needUpdateDateSort = (_group?: unknown) => false;

const HAS_FILES: Record<MessageTraits['holds'], boolean> = {
  text: false,
  media: true,
  documents: true,
  note: true,
  person: false,
  data: false,
};

/** Whether the message has files that must be on the server before it goes out. */
export function needWaitUploadFile({ type, content }: { type?: string | null; content?: { files?: unknown } | null }) {
  const traits = traitsOf(type);
  const hasFiles = traits ? HAS_FILES[traits.holds] : type === MessageType.AUDIO;
  return hasFiles && !isEmpty(content?.files);
}
