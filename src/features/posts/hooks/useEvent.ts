/*
 * Reads one post from the local database as a live query and fetches it from the server on
 * request. A fetch yields only whether it succeeded; the post itself reaches the caller through
 * the stored row. The failure is remembered together with the id it belongs to.
 */
import { eq } from 'drizzle-orm';
import { useEffect, useEffectEvent, useState } from 'react';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { fetchPost } from '../data/fetchPosts';

/** One stored post, kept current. It may be stored only later, as when it is opened from a notification. */
export function useEvent(id: string | null | undefined, refreshOnOpen = false) {
  const rows = useLiveQuery(id ? database.query(eventGroupSchema, eq(eventGroupSchema.id, id)) : undefined);
  const isInFront = useIsInFront();
  const [failedId, setFailedId] = useState<string>();
  // Reset while rendering, so that a failure of the previous post is not shown for the new id.
  if (failedId && failedId !== id) setFailedId(undefined);

  const fetchAnswer = (wantedId: string) =>
    fetchPost(wantedId, isInFront)
      .catch(() => false)
      .then(isFetched => setFailedId(isFetched ? undefined : wantedId));
  const fetchEventDetail = async (needLoading = false) => {
    if (!id) return;
    if (needLoading) showLoading();
    setFailedId(undefined);
    await fetchAnswer(id);
    if (needLoading) hideLoading();
  };
  const onRefresh = () => fetchEventDetail();

  const fetchOpened = useEffectEvent((openedId: string) => refreshOnOpen && void fetchAnswer(openedId));
  useEffect(() => {
    if (id) fetchOpened(id);
  }, [id]);

  // `rows` is undefined until the database has answered, so `isMissing` is true only after a read
  // that found nothing.
  return {
    event: rows?.[0],
    isMissing: rows?.length === 0,
    hasFailed: !!failedId,
    fetchEventDetail,
    onRefresh,
  };
}
