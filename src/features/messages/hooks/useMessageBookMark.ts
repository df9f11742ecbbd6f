import { useStore } from 'zustand';
import { chatStore } from '@/features/chat/data/store/chatStore';
import { useChatStore } from '@/features/chat/hooks/useChatStore';
import {
  createBookMark,
  deleteBookMark,
  fetchBookMark,
  getBookmarkedNumber,
  selectBookmarkOfMessage,
  selectBookmarks,
  updaterBookMark,
} from '../data/bookmarks';

type GroupId = string | null | undefined;

/** The bookmark operations. The component re-renders when any bookmark changes. */
export function useMessageBookMark() {
  const { bookmarks } = useChatStore();
  const of = (groupId: GroupId) => selectBookmarks({ bookmarks }, groupId) ?? {};
  return {
    createBookMark,
    fetchBookMark,
    updaterBookMark,
    deleteBookMark,
    /** The ids of the chat's bookmarks. */
    bookMarks: (groupId: GroupId) => Object.keys(of(groupId)),
    /** The numbers of the chat's bookmarked messages. */
    bookMarkMessages: (groupId: GroupId) => Object.values(of(groupId)).map(getBookmarkedNumber),
  };
}

/** Re-renders only when the answer for this message changes. */
export const useIsBookmarked = (groupId: GroupId, messageId: number): boolean =>
  useStore(chatStore, state => !!selectBookmarkOfMessage(state, groupId, messageId));
