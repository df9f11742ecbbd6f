import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StyleProp, TextStyle } from 'react-native';
import type { MarkupText } from '@/core/i18n/format';
import { useTranslation } from '@/core/i18n/useTranslation';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { tryDecode } from '@/core/network/shapes';
import { MyAvatar } from '@/core/ui/images/MyAvatar';
import { normalize, Spacing } from '@/core/ui/sizes';
import { MyTextXs } from '@/core/ui/text/textVariants';
import { formatDateHHmm } from '@/core/utils/dates';
import { getImageUrl } from '@/core/utils/files/mediaRecords';
import { markup, plainText } from '@/core/utils/markup';
import { MessageType } from '@/features/chat/constants/messageTypes';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { getHighlightActorMessage } from '@/features/chat/data/messages/messageNames';
import { getHistoryTitle, getMessageDateDisplay, isCorrection } from '@/features/chat/functions/messageTexts';
import { getHighlightCreatorMessage } from '@/features/chat/functions/names';
import { LineData } from '../../functions/contentShapes';
import { isOpeningLine } from '../../functions/rowRules';
import { useJumpToMessage } from '../../hooks/useJumpToMessage';
import { useRoomTraits } from '../../hooks/useRoomTraits';
import { BubblePressable } from '../BubblePressable';
import type { RowProps } from '../rowProps';

export const HistoryText = ({ title, style }: { title: MarkupText; style?: StyleProp<TextStyle> }) => (
  <MyTextXs markup={title} style={[styles.text, style]} />
);

/** The names of those whom a line is about. Other members than its creator are read from the database first. */
function useActorText(message: ChatMessage, hasMembers: boolean) {
  const [read, setRead] = useState<{ id: string; names: MarkupText }>();
  useEffect(() => {
    if (!hasMembers) return undefined;
    let isWanted = true;
    getHighlightActorMessage(message).then(
      names => isWanted && setRead({ id: message.id, names }),
      (error: unknown) => console.debug('CheckChat: nobody can be named', error),
    );
    return () => void (isWanted = false);
  }, [message, hasMembers]);
  if (!hasMembers) return getHighlightCreatorMessage(message);
  return read?.id === message.id ? read.names : markup``;
}

/** A line between the messages that tells of a change to the group, or of a new post. */
export function MessageHistory({ message, isGroupMessages }: RowProps) {
  // The sentence is in the language of the app.
  useTranslation();
  const { groupType, isMemo } = useRoomTraits();
  const jump = useJumpToMessage();
  const data = tryDecode(LineData, message.content.data);
  const actors = useActorText(message, !!data?.members?.length);

  const title = getHistoryTitle(message);
  if (!title || isMemo || isOpeningLine(message, groupType)) return null;

  const sentence = title.format(markup`[${actors}]`, markup`[${getHighlightCreatorMessage(message)}]`);
  const content = (
    <>
      <MyAvatar source={getImageUrl(message.creator?.avatar)} size={normalize(24)} rounded />
      <HistoryText title={markup`${plainText(formatDateHHmm(getMessageDateDisplay(message)))}  ${sentence}`} />
    </>
  );

  const isPost = message.type === MessageType.EVENT;
  if (!isPost && !isCorrection(message.content)) return <View style={styles.pill}>{content}</View>;

  const open = () => {
    if (isPost && data?.id) {
      navigate(ScreenConstant.EVENT_DETAIL_SCREEN, { eventId: data.id, groupId: message.group_id ?? '' });
    } else if (!isPost && data?.message_id) {
      jump({ from: message.message_id, to: data.message_id, isGroupMessages });
    }
  };
  return (
    <BubblePressable message={message} onPress={open} style={styles.pill}>
      {content}
    </BubblePressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    gap: Spacing.xs,
    maxWidth: '90%',
    marginVertical: Spacing.xls,
    padding: Spacing.xxs,
    paddingRight: Spacing.sm,
    borderRadius: normalize(20),
    backgroundColor: 'white',
  },
  text: { flexShrink: 1, textAlign: 'center' },
});
