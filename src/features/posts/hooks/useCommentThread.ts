/*
 * Joins a comment list to its input bar for one post or vote. Replying announces the chosen
 * comment through the emitter and then brings up the bar through the ref returned here. Sending
 * turns the bar's arguments into a request and hands it to `commentEvent` with the known comments,
 * the fetch and an ownership test.
 */
import { useRef } from 'react';
import type { CommentRecord } from '@/core/network/answers/posts';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import { useMembers } from '@/features/chat/hooks/useMembers';
import type { CommentInputHandle, CommentInputProps } from '../components/CommentInputComponent';
import type { CommentThread } from '../data/changeComments';
import { getCommentAuthor } from '../functions/commentDraft';
import { useCreateCommentEvent } from './useEventOperations';

interface ThreadOptions extends Omit<CommentThread, 'isMine'> {
  groupId?: string;
  /** Called after a comment was sent. */
  onSent?: () => unknown;
}

/** Connects the comment list of a post or vote with its bar. */
export function useCommentThread(id: string, { groupId, comments, fetch, onSent }: ThreadOptions) {
  const members = useMembers(groupId);
  const barRef = useRef<CommentInputHandle>(null);
  const { commentEvent } = useCreateCommentEvent();

  const onReply = (comment: CommentRecord) => {
    myEmitter.emit(EmitEventConstant.REPLY_COMMENT, comment);
    // The ref is null while no bar is mounted, as in a closed group, and then nothing is shown.
    barRef.current?.show();
  };
  const onCommentPress: CommentInputProps['onCommentPress'] = async (content, quote_id, tag_user_ids, replyId) => {
    const request = { id, content: { content }, quote_id, tag_user_ids, comment_reply_id: replyId };
    const isMine = (comment: CommentRecord) => getCommentAuthor(comment, members).isMine;
    const isSent = await commentEvent(request, { comments, fetch, isMine });
    // `onSent` runs only after a success, but the bar learns the result either way.
    if (isSent) onSent?.();
    return isSent;
  };
  return { barRef, onReply, onCommentPress };
}
