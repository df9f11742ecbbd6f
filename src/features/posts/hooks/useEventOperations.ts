/*
 * Offers the post and comment operations of the data modules to components as hooks, which hold no
 * React state. Several pass a function straight through, while others choose between two
 * operations or add navigation after a success.
 */
import { goBack } from '@/core/navigation/navigation';
import type { PinPostRequest } from '@/core/network/services/postRequests';
import { commentEvent, deleteComment, updateComment } from '../data/changeComments';
import {
  createEvent,
  createMultipleGroupEvent,
  editEvent,
  likeEvent,
  pinEvent,
  removeEvent,
  unLikeEvent,
} from '../data/changePosts';
import { seenEvent } from '../data/fetchPosts';
import type { PostDraft } from '../functions/postForm';

export const useCreateEvent = () => ({ createEvent, createMultipleGroupEvent });

export const useUpdateEvent = () => ({
  // The flag decides the request's type: `updateEvent(draft)` edits the whole post,
  // `updateEvent(request, true)` only pins.
  updateEvent: (...[request, isPinOnly]: [PostDraft, false?] | [PinPostRequest, true]) =>
    isPinOnly ? pinEvent(request) : editEvent(request as PostDraft),
});

export const useDeleteEvent = (goesBack = false) => ({
  async deleteEvent(request: { id: string; groupId: string }) {
    const isDeleted = await removeEvent(request);
    // Waits for the deletion, so a failed one leaves the screen open.
    if (isDeleted && goesBack) goBack();
    return isDeleted;
  },
});

export const useLikeEvent = () => ({ likeEvent });
export const useUnLikeEvent = () => ({ unLikeEvent });
export const useSeenEvent = () => ({ seenEvent });

/** Likes a post or a vote, or takes the like back. */
export function useToggleLike() {
  const { likeEvent } = useLikeEvent();
  const { unLikeEvent } = useUnLikeEvent();
  // A null or absent `is_liked` counts as not liked, so the call likes the post.
  return ({ id, is_liked }: { id: string; is_liked?: boolean | null }) => (is_liked ? unLikeEvent : likeEvent)({ id });
}

export const useCreateCommentEvent = () => ({ commentEvent });
export const useUpdateCommentEvent = () => ({ updateComment });
export const useDeleteCommentEvent = () => ({ deleteComment });
