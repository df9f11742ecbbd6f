import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import type { PlannerStatus } from '@/core/network/answers/planner';
import { fetchEventStatusList, isOwnList } from '../data/statusRequests';
import { selectStatuses, vereriziStore } from '../data/vereriziStore';
import { sortByPosition } from '../functions/statusList';

/** A person's statuses in their order. `fallback` stands in until their list is known; only its first value counts. */
export function useEventStatusList(
  fallback: readonly PlannerStatus[] | null | undefined,
  userId: string | null | undefined,
  needsFetch = true,
) {
  const own = useStore(vereriziStore, selectStatuses);
  const [firstFallback] = useState(fallback);
  const [fetched, setFetched] = useState<{ userId: typeof userId; statuses?: PlannerStatus[] }>();

  useEffect(() => {
    if (needsFetch) void fetchEventStatusList(userId).then(statuses => setFetched({ userId, statuses }));
  }, [userId, needsFetch]);

  const others = fetched && fetched.userId === userId ? fetched.statuses : undefined;
  const known = isOwnList(userId) ? own : others;
  return { eventStatusList: sortByPosition(known?.length ? known : (firstFallback ?? [])) };
}
