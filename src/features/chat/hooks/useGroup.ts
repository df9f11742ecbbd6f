import { useLayoutEffect, useRef, useState } from 'react';
import { map } from 'rxjs/internal/operators/map';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import type { GroupModel } from '@/core/storage/tables/groups';
import { getChatStore2 } from '../data/store/databaseChatStore';

/** Shown for a chat that isn't stored yet. */
export type DraftGroup = Partial<GroupModel> & { id: string };

type OnMissing = (last: DraftGroup | undefined) => void;

const withoutMe = (group: GroupModel): GroupModel => ({
  ...group,
  total_members: Math.max((group.total_members ?? 0) - 1, 0),
});

/**
 * Emits the chat's row. After the row is deleted it emits the last one again, so that a closing screen doesn't go blank.
 * The person is no longer counted in it: a chat is deleted here when they are out of it.
 */
function observeLastKnown(groupId: string, onMissing: OnMissing) {
  let last: GroupModel | undefined;
  return getChatStore2()
    .getGroup(groupId)
    .pipe(
      map(([row]) => {
        last = row ?? (last && withoutMe(last));
        if (!row) onMissing(last);
        return last;
      }),
    );
}

/**
 * One chat, kept current; the draft until its row is read. Without a draft, `onMissing` is called when there is no row,
 * with what is then returned instead.
 */
export function useGroup(
  groupId: string | null | undefined,
  draftGroup?: DraftGroup,
  onMissing?: OnMissing,
): DraftGroup | undefined {
  // Set after the first render, which only looks for what has been read already.
  const reportMissing = useRef<OnMissing>(undefined);
  useLayoutEffect(() => {
    reportMissing.current = draftGroup ? undefined : onMissing;
  });
  const group = useLiveQuery(
    groupId
      ? { key: groupId, observe: () => observeLastKnown(groupId, last => reportMissing.current?.(last)) }
      : undefined,
  );
  return group ?? draftGroup;
}

/** For screens that are of no use once the person was removed from the chat, or the chat was deleted: then `isGone`. */
export function useGroupOrGone(groupId: string | null | undefined) {
  const [gone, setGone] = useState<DraftGroup>();
  const group = useGroup(groupId, undefined, setGone);
  return { group, isGone: !!group && group === gone };
}
