import { useState } from 'react';
import { readSuggestions, type PlannerItem } from '@/core/network/answers/planner';
import { reasonOf } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { latest } from '@/core/utils/generation';

const QUESTION = 'planner suggestions';

/** Looks for earlier items with a similar title. A failed search changes nothing. */
export function useSearchEventByTitle() {
  const [eventSearchList, setList] = useState<readonly PlannerItem[]>([]);
  return {
    eventSearchList,
    setEventSuggestionList(list: readonly PlannerItem[]) {
      // An answer to what was typed before must not bring the list back.
      latest(QUESTION);
      setList(shown => (shown.length + list.length > 0 ? list : shown));
    },
    async searchEventByTitle(request: { keyword: string; event_type?: string | null }) {
      const isWanted = latest(QUESTION);
      try {
        const found = readSuggestions(await vereriziApi.vereriziEventSuggestion(request));
        if (isWanted()) setList(found);
      } catch (error) {
        console.debug('CheckPlanner: no suggestions', reasonOf(error));
      }
    },
  };
}
