import { usePages } from '@/core/ui/lists/usePages';
import { EmitEventConstant } from '@/core/utils/emitter';
import { useEmitter } from '@/core/utils/hooks/useEmitter';
import { insertAt } from '@/core/utils/objects';
import { fetchCardPage } from '../data/fetchCards';

export const idOf = (cardId: string) => cardId;

/** The ids of somebody's cards, page by page; one's own without a `user_id`. The cards themselves lie in the store. */
export function useFetchBusinessCardList(user_id?: string) {
  const pages = usePages({
    load: (page_number, page_count) => fetchCardPage({ page_number, page_count, user_id }),
    getId: idOf,
    watched: [user_id],
  });

  useEmitter(EmitEventConstant.BUSINESS_CARD_CHANGED, ({ action, businessCardId, creatorId }) => {
    if (!businessCardId) return;
    // Only one's own cards are created here, even if the server doesn't say whose they are.
    const isListed = !user_id || creatorId === user_id;
    if (action === 'DELETED') pages.changeItems(ids => ids.filter(id => id !== businessCardId));
    // After the first card, which is the free one.
    if (action === 'CREATED' && isListed)
      pages.changeItems(ids =>
        insertAt(
          ids.filter(id => id !== businessCardId),
          Math.min(1, ids.length),
          businessCardId,
        ),
      );
  });
  return pages;
}
