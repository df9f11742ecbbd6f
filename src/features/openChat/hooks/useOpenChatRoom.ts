import { useAuth } from '@/core/store/useAuth';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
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
  const fetchRooms = () => fetchMyOpenChatRoom(showsLoading);
  useWatchedEffect(fetchRooms, [useAuth()]);
  return { listOpenChatRoom: groups, isLoading, setGroupList, fetchMyOpenChatRoom: fetchRooms };
}
