/*
 * Reads the joined rooms from `useGroups` and sends the request beside it, whose own result is
 * discarded.
 */
import { useEffect } from 'react';
import { useAuth } from '@/core/store/useAuth';
import { FolderTabType } from '@/features/chat/constants/folders';
import { useGroups } from '@/features/chat/hooks/useGroups';
import { fetchMyOpenChatRoom } from '../data/fetchOpenChats';

/** The open chats that the person has joined, kept current and fetched once. */
export function useOpenChatRoom(showsLoading = false) {
  const { groups, isLoading, setGroupList } = useGroups({
    folderId: FolderTabType.OPEN_CHAT,
    isStaff: true,
    needSortByPinned: true,
  });
  const isSignedIn = useAuth();
  // `isSignedIn` isn't read in the effect; it is a dependency so that signing in or out fetches
  // again.
  useEffect(() => void fetchMyOpenChatRoom(showsLoading), [isSignedIn, showsLoading]);
  return {
    listOpenChatRoom: groups,
    isLoading,
    setGroupList,
    fetchMyOpenChatRoom: () => fetchMyOpenChatRoom(showsLoading),
  };
}
