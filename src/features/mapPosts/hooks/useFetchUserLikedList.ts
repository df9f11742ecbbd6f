import type { UserRecord } from '@/core/network/answers/profiles';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { usePagedList } from '@/core/utils/hooks/usePagedList';

/** Who likes a map post, page by page. */
export const useFetchUserLikedList = (post_id: string) =>
  usePagedList<UserRecord>({
    getId: ({ id }) => id,
    watched: [post_id],
    async load(page_number, page_count) {
      try {
        return (await mapApi.fetchMapPostUserLikedList({ post_id, page_count, page_number })).creators;
      } catch (error) {
        showError(asFailure(error).message);
        throw error;
      }
    },
  });
