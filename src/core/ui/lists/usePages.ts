/*
 * Wraps the loader given to `usePagedList` to note a failure's message on its way through.
 */
import { useState } from 'react';
import { asFailure } from '@/core/network/failure';
import { usePagedList } from '@/core/utils/hooks/usePagedList';

type Options<T> = Parameters<typeof usePagedList<T>>[0];

/** `usePagedList`, with the words for a failure, which `FailedRequest` shows. */
export function usePages<T>({ load, ...options }: Options<T>) {
  const [error, setError] = useState<string>();
  const pages = usePagedList({
    ...options,
    async load(page, count) {
      try {
        return await load(page, count);
      } catch (failure) {
        setError(asFailure(failure).message);
        // Rethrown so that `usePagedList` still learns of the failure.
        throw failure;
      }
    },
  });
  // The last message stays in state, so `hasFailed` decides whether it is handed out.
  return { ...pages, error: pages.hasFailed ? error : undefined };
}

export type Pages<T> = ReturnType<typeof usePages<T>>;
