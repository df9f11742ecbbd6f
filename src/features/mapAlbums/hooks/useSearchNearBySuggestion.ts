import { useRef, useState } from 'react';
import { reasonOf } from '@/core/network/failure';
import { businessCardApis } from '@/core/network/services/laterRegistry';
import { mapApi } from '@/core/network/services/registry';
import { SearchNearByType } from '@/features/mapView/constants/markers';
import { suggestionsOf, type Suggestion } from '../functions/nearbySuggestions';

/** Businesses, places or business cards for a keyword. Only the newest search counts; a failed one changes nothing. */
export function useSearchNearBySuggestion(nearByType?: string) {
  const [suggestions, setSuggestions] = useState<readonly Suggestion[]>([]);
  const asked = useRef(0);

  async function searchNearBySuggestion(keyword: string) {
    const question = ++asked.current;
    if (!keyword) return;
    try {
      const search =
        nearByType === SearchNearByType.BUSINESS_CARD
          ? businessCardApis.searchBusinessCardOnMap
          : mapApi.searchNearBySuggestion;
      const answer = await search({ keyword });
      if (question === asked.current) setSuggestions(suggestionsOf(answer));
    } catch (error) {
      console.debug('CheckMap: the suggestions stay as they were', reasonOf(error));
    }
  }
  return { suggestions, setSuggestions, searchNearBySuggestion };
}
