/*
 * Asks the server for planner entries that match a keyword, and keeps the answer beside the
 * keyword it was asked with. The result and the loading flag are both derived by comparing that
 * keyword with the current one.
 */
import { useEffect, useId, useState } from 'react';
import type { PlannerSearchAnswer } from '@/core/network/answers/planner';
import { asFailure } from '@/core/network/failure';
import { vereriziApi } from '@/core/network/services/registry';
import { showError } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

/** The server's search in the planner. `eventData` is undefined until it answers, and when it fails. */
export function useEventList(keyword: string) {
  const asker = useId();
  const [answer, setAnswer] = useState<{ keyword: string; found?: PlannerSearchAnswer }>();

  useEffect(() => {
    if (!keyword) return;
    const isWanted = latest(`planner search of ${asker}`);
    vereriziApi.searchEventList({ keyword }).then(
      found => isWanted() && setAnswer({ keyword, found }),
      (error: unknown) => {
        if (!isWanted()) return;
        setAnswer({ keyword });
        showError(asFailure(error).message);
      },
    );
  }, [asker, keyword]);

  // Once "ab" is answered and the keyword becomes "abc", the stored answer no longer matches, so
  // eventData is undefined and isLoading true.
  const isAnswered = answer?.keyword === keyword;
  return { eventData: isAnswered ? answer.found : undefined, isLoading: !!keyword && !isAnswered };
}
