import { useRef } from 'react';
import type { CommentRecord } from '@/core/network/answers/posts';
import { EmitEventConstant, myEmitter } from '@/core/utils/emitter';
import type { CommentInputHandle, CommentInputProps } from '../components/CommentInputComponent';
import { useCreateCommentEvent } from './useEventOperations';

/** Connects the comment list of a post or vote with its bar. `onSent` runs after a comment was sent. */
export function useCommentThread(id: string, onSent?: () => unknown) {
  const barRef = useRef<CommentInputHandle>(null);
  const { commentEvent } = useCreateCommentEvent();

  const onReply = (comment: CommentRecord) => {
    myEmitter.emit(EmitEventConstant.REPLY_COMMENT, comment);
    barRef.current?.show();
  };
  const onCommentPress: CommentInputProps['onCommentPress'] = async (content, quote_id, tag_user_ids, replyId) => {
    const isSent = await commentEvent({ id, content: { content }, quote_id, tag_user_ids, comment_reply_id: replyId });
    if (isSent) onSent?.();
    return isSent;
  };
  return { barRef, onReply, onCommentPress };
}
