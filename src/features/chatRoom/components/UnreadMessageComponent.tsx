/*
 * Shows under which count a message is still unread, by comparing its number with the last number
 * seen by the room's other members.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { isMe } from '@/core/storage/signInKeys';
import { MyTextXxsGray } from '@/core/ui/text/textVariants';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { MessageState, MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { useMembers } from '@/features/chat/hooks/useMembers';

/** How many of the others have yet to see the message. */
export function UnreadMessageComponent({ message }: { message: ChatMessage }) {
  const { t } = useTranslation();
  const { color } = useTheme();
  const { group_id, message_id, state, type } = message;
  const members = useMembers(group_id);

  const isAlbumOnItsWay = type === MessageType.ALBUM && state === MessageState.STATE_SENDING;
  // A message without a number can't be compared with what people have seen. The return stands
  // after the hooks, which React needs in the same order on every render.
  if (!message_id || isAlbumOnItsWay) return null;
  const others = members.filter(({ user, member_id }) => !isMe(user?.original_id ?? member_id));
  // Somebody who has seen nothing counts as 0. For message 12, members at 12, 9 and nothing give a
  // count of 2.
  const count = others.filter(({ latest_seen }) => (latest_seen ?? 0) < message_id).length;
  if (count === 0) return null;
  return (
    <MyTextXxsGray autolink={false} style={{ color: color.primary }}>
      {t('title_message_unread_message').format(count)}
    </MyTextXxsGray>
  );
}
