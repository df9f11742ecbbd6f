import { eq } from 'drizzle-orm';
import { useEffect, useState } from 'react';
import { isGone, type RequestFailure } from '@/core/network/failure';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventsSchema } from '@/core/storage/tables/tasks';
import { sentRows } from '../data/attempts';
import { fetchEventTaskDetailData } from '../data/fetchPlannerEvent';

interface Fetch {
  id: string;
  refreshKey: unknown;
  isLoading: boolean;
  error?: RequestFailure | null;
}

/**
 * Observes one stored item. With `fetchesFirst`, the item is fetched before it is shown, so that an editor isn't filled
 * from an outdated row. `isError` is set only if there is no stored item either.
 */
export function useEvent(
  id: string | null | undefined,
  fetchesFirst = false,
  mayFetch = true,
  refreshKey: unknown = false,
) {
  const [lastFetch, setLastFetch] = useState<Fetch>();
  const [fetchedId, setFetchedId] = useState<string>();
  const needsFetch = fetchesFirst && mayFetch;

  async function fetchEventTaskDetail() {
    if (!id) return;
    setLastFetch({ id, refreshKey, isLoading: true });
    const detail = await fetchEventTaskDetailData(id);
    setLastFetch(last => (last?.id === id ? { id, refreshKey, isLoading: false, error: detail?.error } : last));
  }

  useEffect(() => {
    if (!id || !needsFetch) return undefined;
    let isCurrent = true;
    void fetchEventTaskDetailData(id).then(detail => {
      if (!isCurrent) return;
      setLastFetch({ id, refreshKey, isLoading: false, error: detail?.error });
      setFetchedId(id);
    });
    return () => {
      isCurrent = false;
    };
  }, [id, needsFetch, refreshKey]);

  const isObserved = id && (!needsFetch || fetchedId === id);
  // The row of an item that was made offline gives way to the server's, which has another id.
  const [sent, setSent] = useState<{ id: string; headId: string }>();
  const observedId = sent && sent.id === id ? sent.headId : id;
  const rows = useLiveQuery(isObserved ? database.query(eventsSchema, eq(eventsSchema.id, observedId!)) : undefined);
  const copy = id && rows?.length === 0 ? sentRows.get(id) : undefined;
  if (id && copy && !copy.occurrenceStart && observedId !== copy.headId) setSent({ id, headId: copy.headId });

  const ownFetch = lastFetch?.id === id && lastFetch?.refreshKey === refreshKey ? lastFetch : undefined;
  const isError = ownFetch?.error;
  const isLoading = ownFetch ? ownFetch.isLoading : !!id && needsFetch;
  const hasNoRow = rows?.length === 0 && !isLoading && !isError && !copy;
  return {
    eventDetail: rows?.[0],
    fetchEventTaskDetail,
    isError,
    isLoading,
    /** It has been deleted, here or elsewhere. */
    isMissing: hasNoRow || isGone(isError),
  };
}
