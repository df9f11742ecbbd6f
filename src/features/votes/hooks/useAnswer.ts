import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { asFailure, type RequestFailure } from '@/core/network/failure';
import { hideLoading, showError, showLoading } from '@/core/utils/feedback';
import { latest } from '@/core/utils/generation';

interface AnswerOptions {
  needLoading?: boolean;
  /** True for a failure that the screen deals with itself. */
  isExpected?: (failure: RequestFailure) => boolean;
}

/**
 * Fetches a screen's data when `key` is set or changes, and on `fetchAgain`. After a failure the earlier answer stays,
 * and an answer that a later request has overtaken is dropped.
 */
export function useAnswer<Answer>(
  key: string | undefined,
  ask: (key: string) => Promise<Answer>,
  { needLoading, isExpected }: AnswerOptions = {},
) {
  const [state, setState] = useState<{ key?: string; answer?: Answer; failure?: RequestFailure }>({});
  const newest = useRef(0);
  const followed = useRef(0);
  const latestFollowed = useRef<object>(undefined);

  const fetchAgain = async () => {
    if (!key) return;
    const isSameUser = latest();
    newest.current += 1;
    const turn = newest.current;
    const known = latestFollowed.current;
    if (needLoading) showLoading();
    const settle = (result: Pick<typeof state, 'answer' | 'failure'>) => {
      if (turn !== newest.current) return;
      if (needLoading) hideLoading();
      // What was taken over meanwhile is newer.
      if (!isSameUser() || known !== latestFollowed.current) return;
      if (result.failure && !isExpected?.(result.failure)) showError(result.failure.message);
      setState(before => ({ ...(before.key === key && before), key, ...result }));
    };
    await ask(key).then(
      answer => settle({ answer, failure: undefined }),
      (error: unknown) => settle({ failure: asFailure(error) }),
    );
  };
  /** Takes over what has changed, without the overlay. If that fails unexpectedly, what is shown stays, and it rejects. */
  const follow = async () => {
    if (!key) return;
    const [isSameUser, turn] = [latest(), newest.current];
    followed.current += 1;
    const place = followed.current;
    const result = await ask(key).then(
      answer => ({ answer, failure: undefined }),
      (error: unknown) => ({ failure: asFailure(error) }),
    );
    const isNewest = turn === newest.current && place === followed.current;
    if (!isNewest || !isSameUser()) return;
    if (result.failure && !isExpected?.(result.failure)) throw result.failure;
    latestFollowed.current = result;
    setState(before => ({ ...(before.key === key && before), key, ...result }));
  };
  const fetchFirst = useEffectEvent(fetchAgain);
  useEffect(() => void fetchFirst(), [key]);

  const { answer, failure } = state.key === key ? state : ({} as typeof state);
  return { answer, failure, fetchAgain, follow, setAnswer: (given: Answer) => setState({ key, answer: given }) };
}
