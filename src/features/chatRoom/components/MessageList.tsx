import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/core/i18n/useTranslation';
import { MyContainerCenter } from '@/core/ui/layout/containers';
import { MyList } from '@/core/ui/lists/MyList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { Spacing } from '@/core/ui/sizes';
import { MyTextSmGray, MyTextXsGray } from '@/core/ui/text/textVariants';
import { getDayChatDisplay, isSameDay } from '@/core/utils/dates';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import type { ChatMessage } from '@/features/chat/data/members/observePeople';
import { fetchGroupMessage } from '@/features/chat/data/messages/fetchMessages';
import { sendSeenMessage } from '@/features/chat/data/messages/receipts';
import { isNeedUpdateSeenMessage } from '@/features/chat/functions/groupMarks';
import { useChatGroup, useChatMessage, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { MessageRow } from './MessageRow';

/** Whoever looks at the newest message has seen it, and all before it. */
function useSeenMark(newest: ChatMessage | undefined) {
  const { groupId } = useChatStatic();
  const { group } = useChatGroup();
  const number = isNeedUpdateSeenMessage(newest, group) ? newest?.message_id : undefined;
  useEffect(() => {
    if (number) void sendSeenMessage(groupId, number);
  }, [groupId, number]);
}

/** After a break in the connection only the room that is looked at catches up. Any other does when the person is back. */
function useCatchUp(isLooking: boolean) {
  const { groupId } = useChatStatic();
  const wasAway = useRef(false);
  useEffect(() => {
    if (isLooking && wasAway.current) void fetchGroupMessage(groupId);
    wasAway.current = !isLooking;
  }, [groupId, isLooking]);
}

function NoMessages() {
  const { t } = useTranslation();
  return (
    <MyContainerCenter>
      <MyTextSmGray style={styles.centred}>{t('title_chat_room_empty')}</MyTextSmGray>
    </MyContainerCenter>
  );
}

const DayLine = ({ message }: { message: ChatMessage }) => (
  <MyTextXsGray autolink={false} style={styles.centred}>
    {getDayChatDisplay(message.delivered_at)}
  </MyTextXsGray>
);

/** The messages of the room, the newest at the bottom. */
export function MessageList() {
  const { chatListRef } = useChatStatic();
  const { messages, isRead, hasMore, loadMore } = useChatMessage();
  const [isFocused, appState] = [useIsFocused(), useAppState()];
  const isLooking = isFocused && appState === AppStateType.ACTIVE;
  useSeenMark(isLooking ? messages.findLast(({ message_id }) => message_id > 0) : undefined);
  useCatchUp(isLooking);

  // Whoever writes wants to see it, also from further up.
  const justWritten = messages.findLast(({ message_id }) => message_id === 0)?.id;
  useWatchedEffect(() => {
    if (justWritten) chatListRef.current?.scrollToEnd({ animated: false });
  }, [justWritten]);

  if (!isRead) return <HomeLoading />;
  if (messages.length === 0) return <NoMessages />;
  return (
    <MyList
      ref={chatListRef}
      // Plain bubbles take no focus, so without this the keyboard couldn't scroll the room.
      tabIndex={0}
      data={messages}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => (
        <View>
          {!isSameDay(item.delivered_at, messages[index - 1]?.delivered_at) && <DayLine message={item} />}
          <MessageRow message={item} />
        </View>
      )}
      ListFooterComponent={<View style={styles.end} />}
      maintainVisibleContentPosition={{
        startRenderingFromBottom: true,
        autoscrollToBottomThreshold: 0.2,
        animateAutoScrollToBottom: false,
      }}
      onStartReached={hasMore ? loadMore : undefined}
      onStartReachedThreshold={1}
    />
  );
}

const styles = StyleSheet.create({
  centred: { textAlign: 'center', paddingHorizontal: Spacing.xl, paddingVertical: Spacing.sm },
  end: { height: Spacing.xs },
});
