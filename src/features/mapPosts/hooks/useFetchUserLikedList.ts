import type { UserRecord } from '@/core/network/answers/profiles';
import { asFailure } from '@/core/network/failure';
import { mapApi } from '@/core/network/services/registry';
import { usePages } from '@/core/ui/lists/usePages';
import { showError } from '@/core/utils/feedback';

/** Who likes a map post, page by page. */
export const useFetchUserLikedList = (post_id: string) =>
  usePages<UserRecord>({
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
