import { useState } from 'react';
import { asFailure, isRefusal } from '@/core/network/failure';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';
import { getBusinessCardStore } from '../data/businessCardStore';
import { fetchCard } from '../data/fetchCards';

/** Offline, the card is shown as it was seen last. */
const isExcused = (error: unknown, cardId: string) => !isRefusal(error) && !!getBusinessCardStore().getCardItem(cardId);

/** Fetches a card into the store. Without an id there is nothing to do. */
export function useFetchBusinessCardDetail(cardId: string | undefined) {
  const [state, setState] = useState<{ isLoading: boolean; error?: string }>({ isLoading: !!cardId });

  async function fetchDetail() {
    if (!cardId) return;
    const error = await fetchCard(cardId).then(
      () => undefined,
      (failure: unknown) => (isExcused(failure, cardId) ? undefined : asFailure(failure).message),
    );
    setState({ isLoading: false, error });
  }
  useEffectFetchApi(fetchDetail, [cardId]);

  function refetch() {
    setState({ isLoading: true });
    void fetchDetail();
  }
  return { ...state, refetch };
}
