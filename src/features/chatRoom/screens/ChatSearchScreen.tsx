/*
 * Shows a message list on a titled page, with the route choosing whose messages appear. Without a
 * `userId` the list is in group mode, and with one it is not.
 */
import { useTranslation } from '@/core/i18n/useTranslation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { TitledScreen } from '@/core/ui/layout/TitledScreen';
import { ChatPage } from '@/features/chat/components/ChatPage';
import { ChatProvider, type RoomParams } from '@/features/chat/components/ChatProvider';
import { MessageList } from '../components/MessageList';

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHAT_SEARCH_MESSAGE]: Pick<RoomParams, 'groupId' | 'userId' | 'isFocus'>;
  }
}

/** A chat's messages, or one member's, on a page of their own. */
export function ChatSearchScreen() {
  const { t } = useTranslation();
  const params = useRouteParams(ScreenConstant.CHAT_SEARCH_MESSAGE, 'groupId');
  if (!params) return null;
  // The key follows the group alone, so another group gets a fresh provider and list, while a
  // change of only `userId` keeps the mounted ones and just changes the props.
  return (
    <ChatPage groupId={params.groupId}>
      <TitledScreen title={t('title_chat_option_screen_search')}>
        <ChatProvider key={params.groupId}>
          <MessageList isGroupMessages={!params.userId} />
        </ChatProvider>
      </TitledScreen>
    </ChatPage>
  );
}
