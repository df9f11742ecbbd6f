import type { CommentKey, CreateCommentRequest, UpdateCommentRequest } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import { showFormError, underOverlay } from '@/core/utils/actions/underOverlay';
import { storeReactions } from './postAnswers';

// Each operation resolves to whether it succeeded, so that the caller can keep what was typed.

export const commentEvent = (request: CreateCommentRequest) =>
  underOverlay(
    () => chatApi.createCommentEvent(request),
    post => storeReactions(post && { id: post.id, comment_count: post.comment_count, comments: post.comments }),
    showFormError,
  );

export const updateComment = (request: UpdateCommentRequest) =>
  underOverlay(() => chatApi.updateCommentEvent(request), storeReactions, showFormError);

export const deleteComment = (request: CommentKey) =>
  underOverlay(() => chatApi.deleteCommentEvent(request), storeReactions);
