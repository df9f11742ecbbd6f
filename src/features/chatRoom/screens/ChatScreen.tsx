import { useIsFocused, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { isNetworkConnected } from '@/core/network/reachability';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyList } from '@/core/ui/lists/MyList';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { AppStateType, useAppState } from '@/core/utils/hooks/useAppState';
import { ChatProvider } from '@/features/chat/components/ChatProvider';
import { fetchGroupDetail } from '@/features/chat/data/fetchGroups';
import { sendSeenMessage } from '@/features/chat/data/receipts';
import { isNeedUpdateSeenMessage } from '@/features/chat/functions/groupMarks';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { useGroup, type DraftGroup } from '@/features/chat/hooks/useGroup';
import { useMessagesByGroupId } from '@/features/chat/hooks/useMessagesByGroupId';
import { MessageInput } from '../components/MessageInput';
import { MessageRow } from '../components/MessageRow';

interface ChatRoute {
  groupId: string;
  draftGroup?: DraftGroup;
  /** False where the chat was stored just before. */
  needFetchGroupDetail?: boolean;
}

/** Whoever looks at the newest message has seen it, and all before it. */
function useSeenMark(group: DraftGroup | undefined, newest: Parameters<typeof isNeedUpdateSeenMessage>[0]) {
  const isFocused = useIsFocused();
  const appState = useAppState();
  const isLooking = isFocused && appState === AppStateType.ACTIVE;
  const groupId = group?.id;
  const number = isLooking && isNeedUpdateSeenMessage(newest, group) ? newest?.message_id : undefined;
  useEffect(() => {
    if (groupId && number) void sendSeenMessage(groupId, number);
  }, [groupId, number]);
}

const Messages = ({ groupId, group }: { groupId: string; group?: DraftGroup }) => {
  const { messages, isRead, hasMore, loadMore } = useMessagesByGroupId({ groupId });
  useSeenMark(
    group,
    messages.findLast(({ message_id }) => message_id > 0),
  );
  if (!isRead) return <HomeLoading />;
  return (
    <MyList
      data={messages}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <MessageRow message={item} />}
      maintainVisibleContentPosition={{
        startRenderingFromBottom: true,
        autoscrollToBottomThreshold: 0.2,
        animateAutoScrollToBottom: false,
      }}
      onStartReached={hasMore ? loadMore : undefined}
      onStartReachedThreshold={1}
    />
  );
};

const MissingChat = ({ problem }: { problem: string }) => (problem ? <EmptyScreen title={problem} /> : <HomeLoading />);

function ChatRoom() {
  const { params } = useRoute<RouteProp<{ Chat: ChatRoute }, 'Chat'>>();
  const { groupId, draftGroup, needFetchGroupDetail = true } = params;
  const { color } = useTheme();
  const group = useGroup(groupId, draftGroup);

  const [problem, setProblem] = useState('');

  useEffect(() => {
    if (!needFetchGroupDetail) return;
    void fetchGroupDetail(groupId).then(found => {
      if (!found) setProblem(isNetworkConnected() ? 'error_group_non_exist' : 'error_app_network_error');
    });
  }, [groupId, needFetchGroupDetail]);

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={group && getGroupNameDisplay(group)} showTitleIcon={false} />
      <KeyboardAvoidingView behavior="padding" style={globalStyles.fill}>
        {group ? (
          <>
            <Messages key={groupId} groupId={groupId} group={group} />
            <MessageInput groupId={groupId} />
          </>
        ) : (
          // A link may lead to a chat that is gone, or that the person doesn't belong to.
          <MissingChat problem={problem} />
        )}
      </KeyboardAvoidingView>
    </MySafeAreaView>
  );
}

/** A chat: its messages, the newest at the bottom, and the field to write the next one. */
export const ChatScreen = () => (
  <ChatProvider>
    <ChatRoom />
  </ChatProvider>
);
