/*
 * Opens a chat from its route params and decides between the room, a loading view and a reason why
 * it can't be shown. The provider wraps the room because the room reads its group from that
 * context.
 */
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import { EmptyScreen } from '@/core/ui/empty/EmptyScreen';
import { EmptyScreenType } from '@/core/ui/empty/emptyTypes';
import { FocusTitleOnMount } from '@/core/ui/focus/ScreenFocus';
import { MyHeader } from '@/core/ui/headers/MyHeader';
import { MySafeAreaView } from '@/core/ui/layout/containers';
import { HomeLoading } from '@/core/ui/lists/screenStates';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { ChatProvider } from '@/features/chat/components/ChatProvider';
import type { ChatParams } from '@/features/chat/data/opening/openChat';
import { getGroupNameDisplay } from '@/features/chat/functions/names';
import { useChatGroup } from '@/features/chat/hooks/useChatContext';
import { ChatMainComponent } from '../components/ChatMainComponent';
import { useLateLock } from '../hooks/useLateLock';
import { useRoomOpening } from '../hooks/useRoomOpening';

function ChatRoom({ params }: { params: ChatParams }) {
  const { color } = useTheme();
  const { group } = useChatGroup();
  // The key of a text, or an empty string while nothing stands in the way. Called before any
  // return, so the opening work also runs while the room still loads.
  const problem = useRoomOpening(params);
  const needsPin = useLateLock(params);
  // All three conditions must hold: a stored group alone isn't enough if the person has left it or
  // a PIN is still due.
  if (group && !problem && !needsPin) {
    return (
      <>
        <ChatMainComponent />
        <FocusTitleOnMount />
      </>
    );
  }
  // A problem wins over loading. A pending PIN without a problem shows the loading view, with the
  // group's name in the header once the group is known.
  return (
    <MySafeAreaView style={{ backgroundColor: color.background.primary }}>
      <MyHeader title={group && getGroupNameDisplay(group)} showTitleIcon={false} />
      {problem ? <EmptyScreen type={EmptyScreenType.NOT_PERMISSION} title={problem} /> : <HomeLoading />}
    </MySafeAreaView>
  );
}

declare module '@/core/navigation/routeParams' {
  interface RouteParams {
    [ScreenConstant.CHAT]: ChatParams;
  }
}

/** A chat: its messages, the newest at the bottom, and the input for the next one. */
export function ChatScreen() {
  const params = useRouteParams(ScreenConstant.CHAT, 'groupId');
  if (!params) return null;
  return (
    <ChatProvider>
      <ChatRoom params={params} />
    </ChatProvider>
  );
}
