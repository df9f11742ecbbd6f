/*
 * Provides the state of one chat room to the components below it, split into five contexts so that
 * a reader renders only for the part it uses. The route's parameters enter at the outermost
 * component and go down as props, while the group and its messages come from hooks. A socket
 * listener writes how far members have read into the chat store. The nesting order matters: the UI
 * provider reads the group context and must stay inside the group provider.
 */
import { useFocusEffect } from '@react-navigation/native';
import { createRef, useCallback, useEffect, useRef, useState, type ReactNode } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { navigate } from '@/core/navigation/navigation';
import { ScreenConstant } from '@/core/navigation/screenConstant';
import { useRouteParams } from '@/core/navigation/useRouteParams';
import type { MemberSeenPush } from '@/core/network/answers/socket';
import { onSocket } from '@/core/network/socket/connection';
import { MessageKey } from '@/core/network/socket/eventNames';
import { getFontScale, getLastMessageOpen, saveLastMessageOpen } from '@/core/storage/settings';
import { getInt } from '@/core/utils/values';
import { getBadgeCountOfGroup } from '../data/groups/unread';
import { getChatStore2 } from '../data/store/databaseChatStore';
import { isOpenChatGroup } from '../functions/groupKind';
import {
  ChatGroupContext,
  ChatMessageContext,
  ChatSearchContext,
  ChatStaticContext,
  ChatUIContext,
  useChatGroup,
  type ChatStatic,
} from '../hooks/useChatContext';
import { useGroup, type DraftGroup } from '../hooks/useGroup';
import { useGroupFolder } from '../hooks/useGroupFolders';
import { useMessagesByGroupId } from '../hooks/useMessagesByGroupId';

interface Inside {
  children: ReactNode;
}

/**
 * Built outside the components, so its functions hold on to nothing but the group's id and the
 * list's ref and stay the same from render to render.
 */
function makeStatic(groupId: string, fromOpenChat: boolean): ChatStatic {
  const chatListRef: ChatStatic['chatListRef'] = createRef();
  return {
    groupId,
    fromOpenChat,
    chatListRef,
    previousReadingButtonRef: createRef(),
    scrollToBottom(isAnimated) {
      // Wait until a message that was just added has been laid out.
      setTimeout(() => chatListRef.current?.scrollToEnd({ animated: isAnimated }), 10);
    },
    scrollToMessage() {},
    openProfile(userId) {
      // Without a user id, nothing is opened.
      if (userId) navigate(ScreenConstant.CHAT_MEMBER_OPTION_SCREEN, { userId, groupId });
    },
  };
}

export function ChatStaticProvider({
  groupId,
  fromOpenChat,
  children,
}: Inside & { groupId: string; fromOpenChat: boolean }) {
  const [context, setContext] = useState(() => makeStatic(groupId, fromOpenChat));
  // Setting state while rendering makes React start this component again before its children
  // render, so none of them sees the refs of the previous group.
  if (context.groupId !== groupId) setContext(makeStatic(groupId, fromOpenChat));
  return <ChatStaticContext value={context}>{children}</ChatStaticContext>;
}

export function ChatGroupProvider({
  groupId,
  draftGroup,
  children,
}: Inside & { groupId: string; draftGroup?: DraftGroup }) {
  const group = useGroup(groupId, draftGroup);
  // While the group is unknown, this hook gets undefined, but it still has to be called on every
  // render.
  const groupFolder = useGroupFolder(group?.parent_id);
  const context = {
    group,
    isOpenChat: isOpenChatGroup(group),
    groupFolder,
    canChat: true,
    groupType: group?.group_type,
    isStaff: group?.is_staff,
  };
  return <ChatGroupContext value={context}>{children}</ChatGroupContext>;
}

/**
 * One shared object rather than a new one per render, so its two refs keep their identity while
 * the chat isn't loaded.
 */
const UNKNOWN_START = { previousLastSeen: { current: 0 }, needCheckUnreadSection: { current: false } };

/** Captures how far the person had read, as soon as the chat is loaded. */
function useReadingStart() {
  const { group } = useChatGroup();
  const [start, setStart] = useState<typeof UNKNOWN_START>();
  // Runs once: after `start` is set, later changes are ignored. If `latest_seen` is 7 on loading
  // and becomes 9 as the person reads, the captured value stays 7, which still marks where reading
  // had stopped. A draft without `latest_seen` doesn't count as loaded.
  if (!start && group?.latest_seen !== undefined) {
    setStart({
      previousLastSeen: { current: getInt(group.latest_seen) },
      needCheckUnreadSection: { current: getBadgeCountOfGroup(group) > 0 },
    });
  }
  return start ?? UNKNOWN_START;
}

export function ChatUIProvider({ isFocus, children }: Inside & { isFocus: boolean }) {
  const [isExpandTranslate, setIsExpandTranslate] = useState(() => getLastMessageOpen() ?? false);
  // A shared value, so animated styles can follow the font scale without a React render.
  const scaleValue = useSharedValue(getFontScale());
  const { previousLastSeen, needCheckUnreadSection } = useReadingStart();
  // The compiler can't memoise an object that calls hooks, and rows that read this context would render with each message.
  const scrollY = useSharedValue(0);
  // These refs are scroll bookkeeping shared by the room's components. Changing one renders
  // nothing, so don't read them where the display has to follow.
  const isFirstScroll = useRef(true);
  const isHaveTouchDownButton = useRef(false);
  const showLastRead = useRef(false);
  const previousReadingId = useRef<number | string>('');

  // The font size may have been changed in the settings.
  useFocusEffect(
    useCallback(() => {
      // Read on every focus, because a room stays mounted under the settings screen and would
      // otherwise keep its old scale. The comparison avoids a needless write.
      const scale = getFontScale();
      if (scaleValue.get() !== scale) scaleValue.set(scale);
    }, [scaleValue]),
  );

  const context = {
    isFocused: isFocus,
    isExpandTranslate,
    onExpandTranslateToggle() {
      // Stored as well as set, so the next room to be mounted starts with the same choice.
      saveLastMessageOpen(!isExpandTranslate);
      setIsExpandTranslate(!isExpandTranslate);
    },
    scaleValue,
    scrollY,
    isFirstScroll,
    isHaveTouchDownButton,
    showLastRead,
    previousReadingId,
    previousLastSeen,
    needCheckUnreadSection,
  };
  return <ChatUIContext value={context}>{children}</ChatUIContext>;
}

export function ChatMessageProvider({ groupId, userId, children }: Inside & { groupId: string; userId?: string }) {
  // An empty user id becomes undefined, which means messages by everybody rather than by one
  // creator.
  const messages = useMessagesByGroupId({ groupId, creator: userId || undefined });
  // The event's name ends in the group's id, so another group needs a new subscription. The effect
  // returns what onSocket returns, which serves as the cleanup that removes this listener alone.
  useEffect(
    () =>
      onSocket(`${MessageKey.TYPE_USER_SEEN_MESSAGE}${groupId}`, ({ uid, message_id }: MemberSeenPush) =>
        getChatStore2().updateMemberSeenMessage(groupId, uid, message_id),
      ),
    [groupId],
  );
  return <ChatMessageContext value={messages}>{children}</ChatMessageContext>;
}

export function ChatSearchProvider({ children }: Inside) {
  // Held in the innermost provider, so typing a search doesn't render the providers around it.
  const [searchKey, setSearchKey] = useState('');
  return <ChatSearchContext value={{ searchKey, setSearchKey }}>{children}</ChatSearchContext>;
}

/** What every screen that shows a chat takes. */
export interface RoomParams {
  groupId: string;
  /** Shown until the chat itself is stored. */
  draftGroup?: DraftGroup;
  /** Only this member's messages are shown. */
  userId?: string;
  isFocus?: boolean;
  fromOpenChat?: boolean;
}

/** Wraps a screen that shows a chat, and provides the room's contexts from the route's parameters. */
export function ChatProvider({ children }: Inside) {
  // The defaults let the providers below work with plain strings and booleans when the route
  // leaves a parameter out.
  const {
    groupId = '',
    draftGroup,
    userId = '',
    isFocus = false,
    fromOpenChat = false,
  } = useRouteParams(ScreenConstant.CHAT);
  return (
    <ChatStaticProvider groupId={groupId} fromOpenChat={fromOpenChat}>
      <ChatGroupProvider groupId={groupId} draftGroup={draftGroup}>
        <ChatUIProvider isFocus={isFocus}>
          <ChatMessageProvider groupId={groupId} userId={userId}>
            <ChatSearchProvider>{children}</ChatSearchProvider>
          </ChatMessageProvider>
        </ChatUIProvider>
      </ChatGroupProvider>
    </ChatStaticProvider>
  );
}
