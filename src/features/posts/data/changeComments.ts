/*
 * Creates, edits and deletes comments under the overlay, and stores the reactions that come back.
 * Creation also hands `createOnce` the ids known so far and a search for a new comment of the
 * person's own with the same outline, so that a comment can be recognised on the server.
 */
import type { CommentRecord, PostRecord } from '@/core/network/answers/posts';
import { createOnce } from '@/core/network/createOnce';
import { unlessGone } from '@/core/network/failure';
import type { CommentKey, CreateCommentRequest, UpdateCommentRequest } from '@/core/network/services/postRequests';
import { chatApi } from '@/core/network/services/registry';
import type { StoredList } from '@/core/storage/tables/posts';
import { underOverlay } from '@/core/utils/actions/underOverlay';
import { asList } from '../functions/postDisplay';
import { storeReactions } from './postAnswers';

// Each operation resolves to whether it succeeded, so that the caller can keep what was typed.

/** The post or vote that is commented on. */
export interface CommentThread {
  comments?: StoredList<CommentRecord> | null;
  fetch: () => Promise<Pick<PostRecord, 'id' | 'comment_count' | 'comments'> | undefined>;
  isMine: (comment: CommentRecord) => boolean;
}

/**
 * Puts each comment's replies right after it, one level deep, so that a reply can be found like
 * any other comment.
 */
const withReplies = (comments: CommentThread['comments']) =>
  asList(comments).flatMap(comment => [comment].concat(comment.replies ?? []));

/**
 * Outer spaces don't count, and a missing `quote_id` equals an empty one: ' Hi ' without a quote
 * gives '["Hi",""]'. Request and stored comment must both pass through here to be comparable.
 */
const outlineOf = ({ content, quote_id }: Pick<CommentRecord, 'content' | 'quote_id'>) =>
  JSON.stringify([content?.content?.trim(), quote_id || '']);

export function commentEvent(request: CreateCommentRequest, { comments, fetch, isMine }: CommentThread) {
  const outline = outlineOf(request);
  const create = () =>
    createOnce({
      what: `comment on ${request.id}: ${outline}`,
      readKnown: () => withReplies(comments).map(({ id }) => id),
      // An empty answer still counts as created. Only the id is then known, and the count and
      // comments are passed on as undefined.
      create: async () => (await chatApi.createCommentEvent(request)) ?? { id: request.id },
      async find(isNew) {
        const thread = await fetch();
        const isCopy = (comment: CommentRecord) => isNew(comment) && isMine(comment) && outlineOf(comment) === outline;
        // Resolves to the whole thread rather than the comment found, since `store` needs the
        // count and the list.
        return withReplies(thread?.comments).some(isCopy) ? thread : undefined;
      },
    });
  const store = (post: Awaited<ReturnType<typeof create>>) =>
    post && storeReactions({ id: post.id, comment_count: post.comment_count, comments: post.comments });
  return underOverlay(create, store);
}

export const updateComment = (request: UpdateCommentRequest) =>
  underOverlay(() => chatApi.updateCommentEvent(request), storeReactions);

/** The caller fetches the post or vote again, which also takes away a comment that was gone already. */
export const deleteComment = (request: CommentKey) =>
  underOverlay(() => unlessGone(chatApi.deleteCommentEvent(request)), storeReactions);
