import { isCurrentFolderDeleted, isCurrentFolderExpired } from '@/features/chat/functions/folderRules';
import type { DraftGroup } from '@/features/chat/hooks/useGroup';
import { useGroupFolder } from '@/features/chat/hooks/useGroupFolders';

/** Nothing is posted, liked or commented on in a group whose folder has expired or been deleted. */
export function useIsGroupClosed(group: DraftGroup | undefined) {
  const folder = useGroupFolder(group?.parent_id);
  return isCurrentFolderDeleted(group) || isCurrentFolderExpired(folder);
}
