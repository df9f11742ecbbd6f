import { useState } from 'react';
import { useDatabaseLifecycle } from '@/core/storage/database/useDatabaseLifecycle';
import type { GroupModel } from '@/core/storage/tables/groups';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { getChatStore2 } from '../data/store/databaseChatStore';

/** Shown for a chat that isn't stored yet. */
export type DraftGroup = Partial<GroupModel> & { id: string };

/**
 * One chat, kept current: the draft until its row is read, and the last row also when that is deleted. Without a draft,
 * `onMissing` is called when there is no row.
 */
export function useGroup(
  groupId: string | null | undefined,
  draftGroup?: DraftGroup,
  onMissing?: () => void,
): DraftGroup | undefined {
  const { refreshKey } = useDatabaseLifecycle();
  const [group, setGroup] = useState<GroupModel>();
  const latest = useShadowValue({ draftGroup, onMissing });

  useEmitter(EmitEventConstant.CLEAR_DATA_BASE, () => setGroup(undefined));

  useWatchedEffect(() => {
    if (!groupId) return undefined;
    const reading = getChatStore2()
      .getGroup(groupId)
      .subscribe({
        next([row]) {
          if (row) setGroup(row);
          else if (!latest.current.draftGroup) latest.current.onMissing?.();
        },
        error: (error: unknown) => console.debug('CheckChat: a chat is not followed', error),
      });
    return () => reading.unsubscribe();
  }, [groupId, refreshKey]);

  return group && group.id === groupId ? group : draftGroup;
}
