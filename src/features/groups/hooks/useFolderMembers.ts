import type { GroupMember } from '@/features/chat/data/members/observePeople';
import { selectMembers, type ChatState, type StoredMember } from '@/features/chat/data/store/chatStoreState';
import { useChatStore } from '@/features/chat/hooks/useChatStore';
import { useMembers } from '@/features/chat/hooks/useMembers';

/** A folder's active members; undefined while they aren't known. They are kept in the chat store, not the database. */
export function useFolderMembers(folderId: string | undefined): readonly (StoredMember | GroupMember)[] | undefined {
  const { members } = useChatStore();
  const stored = Object.values(selectMembers({ members } as ChatState, folderId) ?? {});
  const rows = useMembers(stored.length > 0 ? undefined : folderId);
  if (stored.length > 0) return stored.filter(member => member.is_active !== false);
  return rows.length > 0 ? rows : undefined;
}
