import { map } from 'rxjs/internal/operators/map';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import type { GroupModel } from '@/core/storage/tables/groups';
import { useShadowValue } from '@/core/utils/hooks/useShadowValue';
import { getChatStore2 } from '../data/store/databaseChatStore';

/** Shown for a chat that isn't stored yet. */
export type DraftGroup = Partial<GroupModel> & { id: string };

/** Emits the chat's row. After the row is deleted it emits the last one again, so that a closing screen doesn't go blank. */
function observeLastKnown(groupId: string, onMissing: () => void) {
  let last: GroupModel | undefined;
  return getChatStore2()
    .getGroup(groupId)
    .pipe(
      map(([row]) => {
        if (!row) onMissing();
        return (last = row ?? last);
      }),
    );
}

/** One chat, kept current; the draft until its row is read. Without a draft, `onMissing` is called when there is no row. */
export function useGroup(
  groupId: string | null | undefined,
  draftGroup?: DraftGroup,
  onMissing?: () => void,
): DraftGroup | undefined {
  const reportMissing = useShadowValue(draftGroup ? undefined : onMissing);
  const group = useLiveQuery(
    groupId ? { key: groupId, observe: () => observeLastKnown(groupId, () => reportMissing.current?.()) } : undefined,
  );
  return group ?? draftGroup;
}
