/*
 * Sorts chats by date and, on request, moves the pinned ones to their fixed positions.
 */
import { getMilliseconds } from '@/core/utils/dates';
import { insertAtPosition } from '@/core/utils/objects';
import { getInt } from '@/core/utils/values';
import { isGroupShowPin } from './groupMarks';

interface DatedGroup {
  date_sort?: string | null;
  updated_at?: string | number | Date | null;
  pinned?: number | null;
}

const timeOf = ({ date_sort, updated_at }: DatedGroup) => getMilliseconds(date_sort || updated_at);

/** Newest first. */
export const sortByDate = (a: DatedGroup, b: DatedGroup) => timeOf(b) - timeOf(a);

/** Newest first. With `needSortByPinned`, each pinned chat is inserted at its pinned position. */
export function orderGroups<Group extends DatedGroup>(groups: readonly Group[], needSortByPinned = false): Group[] {
  // Each date is read once here rather than in every comparison of the sort.
  const times = new Map(groups.map(group => [group, timeOf(group)]));
  const byDate = [...groups].sort((a, b) => times.get(b)! - times.get(a)!);
  if (!needSortByPinned) return byDate;
  const pinned = byDate.filter(isGroupShowPin).sort((a, b) => getInt(a.pinned) - getInt(b.pinned));
  // Inserting from the lowest position up matters: a later insertion at a lower place would push
  // an earlier one off its position.
  return pinned.reduce(
    (list, group) => insertAtPosition(list, getInt(group.pinned), group),
    byDate.filter(group => !isGroupShowPin(group)),
  );
}
