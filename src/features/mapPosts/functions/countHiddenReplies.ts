import type { MapPostComment } from '@/core/network/answers/map';

/** How many replies of a comment can still be loaded. */
export const countHiddenReplies = (
  { total_replies, remaining_replies }: Pick<MapPostComment, 'total_replies' | 'remaining_replies'>,
  shown: number,
) => Math.max(Math.min((total_replies ?? 0) - shown, remaining_replies ?? 0), 0);
