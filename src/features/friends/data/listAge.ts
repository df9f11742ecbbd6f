import { onLocalDataCleared } from '@/core/storage/personal';

/** Thousands of friends are a long answer, so lists aren't asked for at every look. */
export const FRESH_FOR = 5 * 60_000;

/** For a list of which no event tells. It isn't old before its first fetch, which is left to the start of the app. */
export function listAge() {
  // By a clock that nobody sets.
  let fetchedAt: number | undefined;
  onLocalDataCleared(() => (fetchedAt = undefined));
  return {
    noteFetch: () => void (fetchedAt = performance.now()),
    isOld: () => fetchedAt !== undefined && performance.now() - fetchedAt > FRESH_FOR,
  };
}
