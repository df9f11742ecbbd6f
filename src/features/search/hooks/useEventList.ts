import { useId, useState } from 'react';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { asFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';
import { useWatchedEffect } from '@/core/utils/hooks/useWatchedEffect';

/** The server's search in the planner. `eventData` is undefined until it answers, and when it fails. */
export function useEventList(keyword: string) {
  const asker = useId();
  const [answer, setAnswer] = useState<{ keyword: string; found?: PlannerSearchAnswer }>();

  async function search() {
    const isWanted = latest(`planner search of ${asker}`);
    try {
      const found = await vereriziApi.searchEventList({ keyword });
      if (isWanted()) setAnswer({ keyword, found });
    } catch (error) {
      if (!isWanted()) return;
      setAnswer({ keyword });
      showError(asFailure(error).message);
    }
  }
  useWatchedEffect(() => keyword && void search(), [keyword]);

  const isAnswered = answer?.keyword === keyword;
  return { eventData: isAnswered ? answer.found : undefined, isLoading: !!keyword && !isAnswered };
}
