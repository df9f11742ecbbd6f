import { useRef, useState } from 'react';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { DEFAULT_PAGE_NUMBER } from '@/core/utils/globalVariable';
import { usePagedList } from '@/core/utils/hooks/usePagedList';
import { askForPosts, storePosts } from '@/features/map/data/postAnswers';
import { requestComments, storeComments } from '../data/comments';
import { loadWithoutGaps } from '../functions/loadWithoutGaps';

/** Loads a post with its first comments into the map store, and further pages of comments as the person reads on. */
export function usePostThread(postId: string) {
  const [error, setError] = useState<string>();
  const known = useRef(new Set<string>());

  async function loadPost(count: number) {
    const [askedAt, isSamePerson] = [askForPosts(), latest()];
    const { post } = await mapApi.fetchPostDetail({ post_id: postId });
    if (isSamePerson()) storePosts([post], askedAt);
    const comments = post.comments ?? [];
    known.current = new Set(comments.map(({ id }) => id));
    return { items: comments, isLast: comments.length < count };
  }

  async function loadComments(page: number, count: number) {
    const isSamePerson = latest();
    let total: number | undefined;
    const load = async (nth: number, size: number) => {
      const answer = await requestComments(postId, nth, size);
      total = answer.total ?? total;
      return answer.comments;
    };
    const answer = await loadWithoutGaps(load, known.current, page, count);
    if (isSamePerson()) storeComments(postId, answer.items, total);
    return answer;
  }

  const pages = usePagedList<{ id: string }>({
    getId: ({ id }) => id,
    watched: [postId],
    async load(page, count) {
      const isFirst = page === DEFAULT_PAGE_NUMBER;
      try {
        return await (isFirst ? loadPost(count) : loadComments(page, count));
      } catch (failure) {
        const { message } = asFailure(failure);
        if (isFirst) setError(message);
        else showError(message);
        throw failure;
      }
    },
  });
  return { ...pages, error: pages.hasFailed ? error : undefined };
}
