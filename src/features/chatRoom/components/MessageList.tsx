/*
 * Around the message rows this puts what depends on them: the swipe area, the spoken announcements
 * and three floating buttons. The rows report through `onAwayChange` whether the reader has left
 * the bottom, and that state lifts the bookmark button and shows the down button.
 * `useReturnButton` supplies both a button and the space it needs, so the rows can leave room
 * below the last message.
 */
import { useState } from 'react';
import { View, type GestureResponderEvent } from 'react-native';
import { ErrorBoundary } from '@/core/ui/errors/ErrorBoundary';
import { globalStyles } from '@/core/ui/globalStyles';
import { useTheme } from '@/core/ui/theme/ThemeProvider';
import { useIsLooking } from '@/core/ui/useIsInFront';
import { isCurrentFolderExpired } from '@/features/chat/functions/folderRules';
import { useCatchUp } from '@/features/chat/hooks/useCatchUp';
import { useChatGroup, useChatMessage, useChatStatic } from '@/features/chat/hooks/useChatContext';
import { MessageRowsProvider } from '@/features/messages/components/MessageRowsProvider';
import { isOpeningLine } from '@/features/messages/functions/rowRules';
import { useMessageBookMark } from '@/features/messages/hooks/useMessageBookMark';
import { useReturnButton } from '../hooks/useReturnButton';
import { Announcements } from './Announcements';
import { BookMarkButtonComponent } from './bookmarks/BookMarkButtonComponent';
import { DownButtonComponent } from './list/DownButtonComponent';
import { EmptyRoom } from './list/EmptyRoom';
import { FLOATING_SPACE } from './list/floatingButton';
import { MessageRows } from './list/MessageRows';
import { PreviousReadingButtonComponent } from './list/PreviousReadingButtonComponent';
import { SwipeArea } from './list/SwipeArea';

/**
 * All are optional: without them the list shows a whole group's messages and reports no touches.
 */
interface MessageListProps {
  /** False where the list shows one member's messages. */
  isGroupMessages?: boolean;
  onDownPressed?: () => void;
  /** Called on every touch-down on the list. */
  eventHandler?: (event: GestureResponderEvent) => void;
}

/** The messages of the `ChatProvider` around it, the newest at the bottom, with the buttons that float over them. */
export function MessageList({ isGroupMessages = true, onDownPressed, eventHandler }: MessageListProps) {
  const { color } = useTheme();
  const { groupId, scrollToBottom } = useChatStatic();
  const { messages, isRead } = useChatMessage();
  const { groupFolder, groupType } = useChatGroup();
  // An expired folder still shows its messages, but they can't be scrolled.
  const canScroll = !isCurrentFolderExpired(groupFolder);
  const [isAway, setIsAway] = useState(false);
  // Opening lines don't count, so a chat that holds nothing else shows `EmptyRoom` instead of the
  // rows.
  const hasMessages = messages.some(message => !isOpeningLine(message, groupType));
  const isLooking = useIsLooking();
  useCatchUp(groupId);

  // `space` is for the rows, and the rest is passed on to the button as its props.
  const { space, ...returnButton } = useReturnButton();
  const hasBookmarks = useMessageBookMark().bookMarks(groupId).length > 0;

  // The owner hears of the press first, so whatever it notes is in place before the list moves.
  const goDown = () => {
    onDownPressed?.();
    scrollToBottom(false);
  };

  // The larger of the two spaces is enough, since both are measured from the same edge: with
  // bookmarks and a `space` of 0, it is `FLOATING_SPACE`. Another `groupId` as the key mounts the
  // rows anew, so no state of theirs passes from one chat to the next. The empty text waits for
  // `isRead`, or it would flash up while the messages are still being read.
  return (
    <View style={[globalStyles.fill, { backgroundColor: color.chat.background }]}>
      <SwipeArea groupId={groupId} onTouchDown={eventHandler}>
        <MessageRowsProvider>
          {hasMessages && (
            <MessageRows
              key={groupId}
              isGroupMessages={isGroupMessages}
              canScroll={canScroll}
              spaceBelow={Math.max(space, hasBookmarks ? FLOATING_SPACE : 0)}
              onAwayChange={setIsAway}
            />
          )}
        </MessageRowsProvider>
        {isRead && !hasMessages && <EmptyRoom text={isGroupMessages ? 'title_chat_room_empty' : 'title_app_empty'} />}
      </SwipeArea>
      {/* A message that can't be read harms no more than its row. */}
      <ErrorBoundary where="announcement" resetKey={isLooking}>
        <Announcements isLooking={isLooking} />
      </ErrorBoundary>
      <PreviousReadingButtonComponent {...returnButton} />
      <BookMarkButtonComponent isLifted={isAway} />
      {isGroupMessages && <DownButtonComponent isShowButton={isAway} onDownPress={goDown} />}
    </View>
  );
}
