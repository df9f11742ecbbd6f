import { createContext, use, type RefObject } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import type { StoredFolder } from '../data/store/chatStoreState';
import type { DraftGroup } from './useGroup';
import type { useMessagesByGroupId } from './useMessagesByGroupId';

/*
 * A room's shared state is split into five contexts, so that a new message re-renders the list but not the header. Use
 * the hook of the one you need: `useChatContext` re-renders on every change. Outside a `ChatProvider` they are empty.
 */

interface ChatList {
  scrollToEnd(options: { animated?: boolean }): void;
  /** The number of the message that is looked at: the newest at the list's end, otherwise where a jump led, or the middle one. */
  getNumberInView(): number;
}

/** What stays the same as long as the room shows one chat. */
export interface ChatStatic {
  groupId: string;
  fromOpenChat: boolean;
  scrollToBottom(isAnimated?: boolean): void;
  /** The list scrolls to a message when it gets the event "SCROLL_TO_MESSAGE". */
  scrollToMessage(messageId?: number | string): void;
  openProfile(userId?: string | null): void;
  chatListRef: RefObject<ChatList | null>;
  /** The button that leads back to where the person was reading. */
  previousReadingButtonRef: RefObject<{ show(): void; hide(): void } | null>;
}

export interface ChatGroup {
  group: DraftGroup | undefined;
  isOpenChat: boolean;
  groupFolder: StoredFolder | undefined;
  canChat: boolean;
  groupType: string | null | undefined;
  isStaff: boolean | null | undefined;
}

/** The room's view state. The refs and shared values can be changed without causing a render. */
export interface ChatUI {
  isFocused: boolean;
  /** Translations under messages are shown in full. */
  isExpandTranslate: boolean;
  onExpandTranslateToggle(): void;
  /** The person's font scale. */
  scaleValue: SharedValue<number>;
  scrollY: SharedValue<number>;
  isFirstScroll: RefObject<boolean>;
  isHaveTouchDownButton: RefObject<boolean>;
  /** How far the person had read when the room opened. */
  previousLastSeen: RefObject<number>;
  /** There were unread messages when the room opened, so the list marks where they begin. */
  needCheckUnreadSection: RefObject<boolean>;
  showLastRead: RefObject<boolean>;
  previousReadingId: RefObject<number | string>;
}

export type ChatMessages = ReturnType<typeof useMessagesByGroupId>;

export interface ChatSearch {
  searchKey: string;
  setSearchKey(searchKey: string): void;
}

const emptyContext = <T extends object>() => createContext({} as T);

export const ChatStaticContext = emptyContext<ChatStatic>();
export const ChatGroupContext = emptyContext<ChatGroup>();
export const ChatUIContext = emptyContext<ChatUI>();
export const ChatMessageContext = emptyContext<ChatMessages>();
export const ChatSearchContext = emptyContext<ChatSearch>();

export const useChatStatic = () => use(ChatStaticContext);
export const useChatGroup = () => use(ChatGroupContext);
export const useChatUI = () => use(ChatUIContext);
export const useChatMessage = () => use(ChatMessageContext);
export const useChatSearch = () => use(ChatSearchContext);

export const useChatContext = () => ({
  ...useChatStatic(),
  ...useChatGroup(),
  ...useChatUI(),
  ...useChatMessage(),
  ...useChatSearch(),
});
