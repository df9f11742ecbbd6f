/*
 * Loads the businesses when the effect runs and hands out the same function for a retry. List and
 * error are separate states, so a failed reload leaves an earlier list in place.
 */
import { useState } from 'react';
import type { BusinessSummary } from '@/core/network/answers/shoppingMall';
import { asFailure } from '@/core/network/failure';
import { socialApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useEffectFetchApi } from '@/core/utils/hooks/useEffectFetchApi';

/** The person's own businesses on the Tovik platform; undefined until they are known. */
export function useMyBusinessList() {
  const [businessList, setBusinessList] = useState<readonly BusinessSummary[]>();
  const [error, setError] = useState<string>();

  async function fetchBusinesses() {
    // Checked after the request: an answer or failure that is no longer wanted changes neither
    // state.
    const isWanted = latest();
    // Cleared first, so a retry removes the old failure while it runs.
    setError(undefined);
    try {
      const { businesses } = await socialApi.fetchBusinessesByUser();
      if (isWanted()) setBusinessList(businesses);
    } catch (failure) {
      if (!isWanted()) return;
      const { message } = asFailure(failure);
      setError(message);
      showError(message);
    }
  }
  useEffectFetchApi(fetchBusinesses);
  return { businessList, error, fetchBusinesses };
}
