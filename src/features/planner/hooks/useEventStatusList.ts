/*
 * Fetches a person's statuses and picks the list to show. One's own list is read from the planner
 * store, another person's from the fetch's answer, and an empty or unknown list gives way to the
 * fallback.
 */
import { useEffect, useEffectEvent, useState } from 'react';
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
  // An answer counts only for the user it was fetched for, so after a change of `userId` the old
  // one is ignored and loading shows again.
  const answer = fetched?.userId === userId ? fetched : undefined;

  const fetch = () => fetchEventStatusList(userId).then(statuses => setFetched({ userId, statuses }));
  const fetchShown = useEffectEvent(fetch);
  useEffect(() => {
    if (needsFetch) void fetchShown();
  }, [userId, needsFetch]);

  const known = isOwnList(userId) ? own : answer?.statuses;
  return {
    eventStatusList: sortByPosition(known?.length ? known : (firstFallback ?? [])),
    isLoading: !answer,
    hasFailed: !!answer && !answer.statuses,
    fetchAgain() {
      // Dropping the answer first turns `hasFailed` off and `isLoading` on during the retry.
      setFetched(undefined);
      void fetch();
    },
  };
}
