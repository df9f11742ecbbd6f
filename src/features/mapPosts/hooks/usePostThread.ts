import { useRef } from 'react';
import type { MapPostComment } from '@/core/network/answers/map';
import { asFailure, isGone } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { usePages } from '@/core/ui/lists/usePages';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { forgetPost } from '@/features/map/data/changePost';
import { askForPosts, hasChangedSince, storePosts } from '@/features/map/data/postAnswers';
import { requestComments, storeComments } from '../data/comments';
import { loadWithoutGaps } from '../functions/loadWithoutGaps';

/** Loads a post with its first comments into the map store, and further pages of comments as the person reads on. */
export function usePostThread(postId: string) {
  const known = useRef(new Set<string>());

  async function loadPost(count: number): Promise<{ items: readonly MapPostComment[]; isLast: boolean }> {
    const [askedAt, isSamePerson] = [askForPosts(), latest()];
    const { post } = await mapApi.fetchPostDetail({ post_id: postId });
    // Who likes a post or comments on it before it has come still wants to see its comments.
    if (isSamePerson() && !storePosts([post], askedAt)) return loadPost(count);
    const comments = post.comments ?? [];
    known.current = new Set(comments.map(({ id }) => id));
    return { items: comments, isLast: comments.length < count };
  }

  async function loadComments(page: number, count: number) {
    const [askedAt, isSamePerson] = [askForPosts(), latest()];
    let total: number | undefined;
    const load = async (nth: number, size: number) => {
      const answer = await requestComments(postId, nth, size);
      total = answer.total ?? total;
      return answer.comments;
    };
    const answer = await loadWithoutGaps(load, known.current, page, count);
    if (isSamePerson()) {
      storeComments(postId, answer.items, hasChangedSince(postId, askedAt) ? undefined : total);
    }
    return answer;
  }

  return usePages<{ id: string }>({
    getId: ({ id }) => id,
    watched: [postId],
    async load(page, count) {
      const isFirst = page === DEFAULT_PAGE_NUMBER;
      try {
        return await (isFirst ? loadPost(count) : loadComments(page, count));
      } catch (failure) {
        if (isGone(failure)) forgetPost(postId);
        else if (!isFirst) showError(asFailure(failure).message);
        throw failure;
      }
    },
  });
}
