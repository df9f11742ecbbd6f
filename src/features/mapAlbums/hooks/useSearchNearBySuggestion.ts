/*
 * Searches by keyword through one of two services, chosen by nearByType, and merges the groups of
 * the answer into one list. Each call takes the next number from asked, and its outcome is used
 * only while that number is still the highest.
 */
import { useRef, useState } from 'react';
import { asFailure } from '@/core/network/failure';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import { useAnnouncedResults } from '@/core/ui/inputs/useAnnouncedResults';
import { SearchNearByType } from '@/features/mapView/constants/markers';
import { suggestionsOf, type Suggestion } from '../functions/nearbySuggestions';

/** Businesses, places or business cards for a keyword. Only the newest search counts; a failed one leaves the list. */
export function useSearchNearBySuggestion(nearByType?: string) {
  const [found, setFound] = useState<{ keyword: string; suggestions: readonly Suggestion[] }>({
    keyword: '',
    suggestions: [],
  });
  useAnnouncedResults(found.keyword, found.suggestions.length);
  /** Why the newest search has failed. */
  const [error, setError] = useState<string>();
  const asked = useRef(0);

  async function searchNearBySuggestion(keyword: string) {
    // Counted before the check for a keyword, so clearing the field also cancels the effect of a
    // search under way. The former hits stay in that case.
    const question = ++asked.current;
    if (!keyword) {
      setError(undefined);
      return;
    }
    try {
      const search =
        nearByType === SearchNearByType.BUSINESS_CARD
          ? businessCardApis.searchBusinessCardOnMap
          : mapApi.searchNearBySuggestion;
      const answer = await search({ keyword });
      if (question !== asked.current) return;
      // Keyword and hits are stored together, so the announcement above never pairs a new word
      // with an old count.
      setFound({ keyword, suggestions: suggestionsOf(answer) });
      setError(undefined);
    } catch (failure) {
      if (question === asked.current) setError(asFailure(failure).message);
    }
  }
  return { suggestions: found.suggestions, error, searchNearBySuggestion };
}
