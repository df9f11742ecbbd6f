import { useAppSelector } from '@/core/store/store';
import { useNews } from '@/core/ui/useNews';
import { notificationsSelector } from '@/features/chat/hooks/useMainBadge';
import { getRecordId, isAboutMapPost } from '@/features/notifications/functions/destination';
import { fetchNewComments } from '../data/comments';

/** Each notification about an open post brings the comments that are new, so that a tap on it finds them there. */
export function useNewComments(postId: string) {
  const newest = useAppSelector(notificationsSelector).find(
    ({ message }) => isAboutMapPost(message) && getRecordId(message.post) === postId,
  );
  useNews([newest?.id ?? ''], () => fetchNewComments(postId));
}
