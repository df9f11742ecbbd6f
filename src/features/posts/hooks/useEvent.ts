import { eq } from 'drizzle-orm';
import { useState } from 'react';
import { database } from '@/core/storage/database/database';
import { useLiveQuery } from '@/core/storage/database/useLiveQuery';
import { eventGroupSchema } from '@/core/storage/tables/posts';
import { useIsInFront } from '@/core/ui/useIsInFront';
import { hideLoading, showLoading } from '@/core/utils/feedback';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';
import { fetchPost } from '../data/fetchPosts';

/** One stored post, kept current. It may be stored only later, as when it is opened from a notification. */
export function useEvent(id: string | null | undefined, refreshOnOpen = false) {
  const rows = useLiveQuery(id ? database.query(eventGroupSchema, eq(eventGroupSchema.id, id)) : undefined);
  const isInFront = useIsInFront();
  const [hasFailed, setHasFailed] = useState(false);

  const fetchEventDetail = async (needLoading = false) => {
    if (!id) return;
    if (needLoading) showLoading();
    setHasFailed(false);
    setHasFailed(!(await fetchPost(id, isInFront).catch(() => false)));
    if (needLoading) hideLoading();
  };
  const onRefresh = () => fetchEventDetail();

  useWatchedEffect(() => refreshOnOpen && onRefresh(), [id]);

  return { event: rows?.[0], isMissing: rows?.length === 0, hasFailed, fetchEventDetail, onRefresh };
}
