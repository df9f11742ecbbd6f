import { useEffect, useState } from 'react';
import { ScreenConstant, screenNeedRemoveWhenChatOpened } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { isNetworkConnected } from '@/core/network/reachability';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { globalStyles } from '@/core/ui/globalStyles';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { KeyboardAvoidingView } from '@/core/ui/layout/keyboardViews';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useClearScreen } from '@/core/utils/actions/useClearScreen';
import { ChatProvider } from '@/features/chat/components/ChatProvider';
import { fetchGroupDetail } from '@/features/chat/data/groups/fetchGroups';
import { listenerMyAppSupportGroup, removeListenerMyAppSupportGroup } from '@/features/chat/data/live/socketEvents';
import type { ChatParams } from '@/features/chat/data/opening/openChat';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { isAppSupportGroup } from '@/features/chat/functions/supportChats';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';
import { useGroup } from '@/features/chat/hooks/useGroup';
import { MessageInput } from '../components/MessageInput';
import { MessageList } from '../components/MessageList';

/** Why there is no chat to show, as the key of a text; empty while it may still come. */
function useProblem({ groupId, draftGroup, needFetchGroupDetail = true }: ChatParams) {
  const [problem, setProblem] = useState('');
  useEffect(() => {
    if (!needFetchGroupDetail) return;
    void fetchGroupDetail(groupId).then(found => {
      if (!found) setProblem(isNetworkConnected() ? 'error_group_non_exist' : 'error_app_network_error');
    });
  }, [groupId, needFetchGroupDetail]);

  // The row that was shown last stays when the person is removed from the chat, or the chat is deleted.
  const [lastRow, setLastRow] = useState<object>();
  const row = useGroup(groupId, undefined, () => setLastRow(row));
  if (row) return row === lastRow ? 'error_group_non_exist' : '';
  return draftGroup ? '' : problem;
}

function ChatRoom({ params }: { params: ChatParams }) {
  const { groupId } = params;
  const { color } = useTheme();
  const { group } = useChatGroup();
  const problem = useProblem(params);
  useClearScreen(screenNeedRemoveWhenChatOpened);

  useEffect(() => {
    if (!isAppSupportGroup(groupId)) return undefined;
    listenerMyAppSupportGroup();
    return removeListenerMyAppSupportGroup;
  }, [groupId]);

  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={group && getGroupNameDisplay(group)} showTitleIcon={false} />
      <KeyboardAvoidingView behavior="padding" style={globalStyles.fill}>
        {problem ? (
          <EmptyScreen type={EmptyScreenType.NOT_PERMISSION} title={problem} />
        ) : group ? (
          <>
            <MessageList />
            <MessageInput groupId={groupId} />
          </>
        ) : (
          <HomeLoading />
        )}
      </KeyboardAvoidingView>
    </MySafeAreaView>
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHAT]: ChatParams;
  }
}

/** A chat: its messages, the newest at the bottom, and the field to write the next one. */
export function ChatScreen() {
  const params = useRouteParams(ScreenConstant.CHAT, 'groupId');
  if (!params) return null;
  // A notification may lead from one chat to another on the same screen. What was typed for the first must not come along.
  return (
    <ChatProvider key={params.groupId}>
      <ChatRoom params={params} />
    </ChatProvider>
  );
}
